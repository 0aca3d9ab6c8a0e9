#pragma once

#include "platform/services/auth_service.h"

// The accounts in accounts.json; of passwords it keeps salted hashes.
class LocalAccounts : public IAuthService {
 public:
  explicit LocalAccounts(BackendApp& app);

  Task<> CreateUser(std::string email, std::string password) override;
  Task<BackendUser> SignIn(AuthCredential credential) override;
  Task<BackendUser> SignInWithCustomToken(std::string token) override;
  void SignOut() override;
  Task<std::vector<std::string>> ProvidersOf(std::string email) override;
  const std::optional<BackendUser>& CurrentUser() const override { return user_; }

  Task<> Link(AuthCredential credential) override;
  Task<> Unlink(std::string provider) override;
  Task<> UpdateLogin(std::string email, std::string password) override;

 private:
  const std::string& CurrentId() const;  // throws when nobody is signed in
  Task<BackendUser> SignInAs(Task<BackendUser> answer);
  template <class Change>
  Task<> ChangeUser(Change change);  // of the signed-in user's account, on a worker

  BackendApp& app_;
  std::optional<BackendUser> user_;
};
