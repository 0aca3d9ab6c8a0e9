#pragma once

#include <string>

// Random bytes as hexadecimal digits, fit for passwords and codes.
std::string RandomSecret(int bytes = 32);

// What is kept of a password. Slow on purpose: call it on workers.
std::string HashPassword(const std::string& password, const std::string& salt);
bool IsPasswordRight(const std::string& password, const std::string& salt, const std::string& hash);
