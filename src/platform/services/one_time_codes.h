#pragma once

#include <string>

class BackendApp;

// Codes by which one service vouches for a player to another: who hands one in is `subject` for
// that provider, once. For workers; both take the backend's lock.
std::string IssueCode(const BackendApp& app, const std::string& provider,
                      const std::string& subject);
std::string RedeemCode(const BackendApp& app, const std::string& provider,
                       const std::string& code);  // throws kInvalidCredential
