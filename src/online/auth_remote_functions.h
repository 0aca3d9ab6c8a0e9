/*
 * Gives the account code a source of custom login tokens that rests on the backend's functions.
 */
#pragma once

#include <string>

#include "online/firebase_functions.h"

class IAuthRemoteFunctions {
 public:
  virtual ~IAuthRemoteFunctions() = default;
  virtual Task<std::string> GetCustomAuthenticationLoginToken(
      std::string uId) = 0;  // "" on failure
};

class AuthRemoteFunctions : public IAuthRemoteFunctions, public IRemoteFunctions {
 public:
  void Initialize(IFirebaseFunctions& functions) override { functions_ = &functions; }
  Task<std::string> GetCustomAuthenticationLoginToken(std::string uId) override;

 private:
  // Not owned. It is null until Initialize, and a request made before then ends as a failure.
  IFirebaseFunctions* functions_ = nullptr;
};
