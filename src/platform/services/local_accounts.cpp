#include "platform/services/local_accounts.h"

#include <algorithm>

#include "base/fields.h"
#include "base/json.h"
#include "platform/services/one_time_codes.h"
#include "platform/services/secrets.h"

namespace {
struct LinkedProvider {
  std::string provider = {};
  std::string subject = {};  // the player's id there

  bool operator==(const LinkedProvider&) const = default;
  static constexpr auto fields = Fields(Field{"provider", &LinkedProvider::provider},
                                        Field{"subject", &LinkedProvider::subject});
};

struct LocalAccount {
  std::string id = {};
  std::string email = {};
  std::string salt = {};
  std::string passwordHash = {};
  std::vector<LinkedProvider> linked = {};

  bool operator==(const LocalAccount&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &LocalAccount::id}, Field{"email", &LocalAccount::email},
             Field{"salt", &LocalAccount::salt}, Field{"passwordHash", &LocalAccount::passwordHash},
             Field{"linked", &LocalAccount::linked});
};

constexpr const char* kAccountsFile = "accounts.json";
using Accounts = std::vector<LocalAccount>;

Accounts ReadAccounts(const BackendApp& app) {
  const auto text = app.Read(kAccountsFile);
  return text ? FromJson<Accounts>(*text) : Accounts();
}

void WriteAccounts(const BackendApp& app, const Accounts& accounts) {
  app.Write(kAccountsFile, ToJson(accounts, JsonForm::Indented));
}

LocalAccount* FindByEmail(Accounts& accounts, const std::string& email) {
  const auto found = std::ranges::find(accounts, email, &LocalAccount::email);
  return found == accounts.end() || email.empty() ? nullptr : &*found;
}

LocalAccount* FindByLink(Accounts& accounts, const LinkedProvider& link) {
  const auto found = std::ranges::find_if(accounts, [&](const LocalAccount& account) {
    return std::ranges::find(account.linked, link) != account.linked.end();
  });
  return found == accounts.end() ? nullptr : &*found;
}

LocalAccount& FindById(Accounts& accounts, const std::string& id) {
  const auto found = std::ranges::find(accounts, id, &LocalAccount::id);
  if (found == accounts.end()) throw BackendError(kUserNotFound, "the account is gone");
  return *found;
}

void SetPassword(LocalAccount& account, const std::string& password) {
  account.salt = RandomSecret(16);
  account.passwordHash = HashPassword(password, account.salt);
}

BackendUser UserOf(const LocalAccount& account) {
  BackendUser user{account.id, "", account.email, {}};
  if (!account.passwordHash.empty()) user.providers.push_back(kEmailProvider);
  for (const LinkedProvider& link : account.linked) {
    user.providers.push_back(link.provider);
    user.playerId = link.subject;
  }
  return user;
}

BackendUser CheckPassword(const BackendApp& app, const AuthCredential& credential) {
  Accounts accounts = ReadAccounts(app);
  const LocalAccount* account = FindByEmail(accounts, credential.email);
  if (!account) throw BackendError(kUserNotFound, "there is no such account");
  if (!IsPasswordRight(credential.secret, account->salt, account->passwordHash)) {
    throw BackendError(kWrongPassword, "the password is wrong");
  }
  return UserOf(*account);
}

// Players whom a provider vouches for get an account when they first come.
BackendUser CheckCode(const BackendApp& app, const std::string& provider, const std::string& code) {
  const LinkedProvider link{provider, RedeemCode(app, provider, code)};
  const BackendApp::Lock lock(app);
  Accounts accounts = ReadAccounts(app);
  if (const LocalAccount* known = FindByLink(accounts, link)) return UserOf(*known);
  accounts.push_back({app.makeId(14), "", "", "", {link}});
  WriteAccounts(app, accounts);
  return UserOf(accounts.back());
}

BackendUser Check(const BackendApp& app, const AuthCredential& credential) {
  if (credential.provider == kEmailProvider) return CheckPassword(app, credential);
  return CheckCode(app, credential.provider, credential.secret);
}
}  // namespace

LocalAccounts::LocalAccounts(BackendApp& app) : app_(app) {
  try {
    ReadAccounts(app);
  } catch (const Error& error) {
    throw BackendError(kInternalError, std::string("damaged accounts: ") + error.what());
  }
}

Task<> LocalAccounts::CreateUser(std::string email, std::string password) {
  return app_.Request([&app = app_, email = std::move(email), password = std::move(password)] {
    const BackendApp::Lock lock(app);
    Accounts accounts = ReadAccounts(app);
    if (FindByEmail(accounts, email)) {
      throw BackendError(kEmailAlreadyInUse, "the address is already in use");
    }
    LocalAccount account{app.makeId(14), email, "", "", {}};
    SetPassword(account, password);
    accounts.push_back(std::move(account));
    WriteAccounts(app, accounts);
  });
}

Task<BackendUser> LocalAccounts::SignInAs(Task<BackendUser> answer) {
  const BackendUser user = co_await answer;
  const bool isAnother = !user_ || user_->userId != user.userId;
  user_ = user;
  if (isAnother) OnStateChanged.Raise();
  co_return user;
}

Task<BackendUser> LocalAccounts::SignIn(AuthCredential credential) {
  return SignInAs(app_.Request(
      [&app = app_, credential = std::move(credential)] { return Check(app, credential); }));
}

Task<BackendUser> LocalAccounts::SignInWithCustomToken(std::string token) {
  return SignInAs(app_.Request(
      [&app = app_, token = std::move(token)] { return CheckCode(app, "custom", token); }));
}

void LocalAccounts::SignOut() {
  if (!user_) return;
  user_.reset();
  OnStateChanged.Raise();
}

// Another device of the signed-in user may have given his account its own address meanwhile.
Task<std::vector<std::string>> LocalAccounts::ProvidersOf(std::string email) {
  const std::string ownId = user_ && user_->email == email ? user_->userId : "";
  return app_.Request([&app = app_, email = std::move(email), ownId] {
    Accounts accounts = ReadAccounts(app);
    const auto own = std::ranges::find(accounts, ownId, &LocalAccount::id);
    const LocalAccount* account = own == accounts.end() ? FindByEmail(accounts, email) : &*own;
    return account ? UserOf(*account).providers : std::vector<std::string>();
  });
}

const std::string& LocalAccounts::CurrentId() const {
  if (!user_) throw BackendError(kUserNotFound, "nobody is signed in");
  return user_->userId;
}

template <class Change>
Task<> LocalAccounts::ChangeUser(Change change) {
  const BackendUser changed =
      co_await app_.Request([&app = app_, id = CurrentId(), change = std::move(change)] {
        const BackendApp::Lock lock(app);
        Accounts accounts = ReadAccounts(app);
        LocalAccount& account = FindById(accounts, id);
        change(accounts, account);
        WriteAccounts(app, accounts);
        return UserOf(account);
      });
  if (user_ && user_->userId == changed.userId) user_ = changed;
}

Task<> LocalAccounts::Link(AuthCredential credential) {
  const LinkedProvider link = co_await app_.Request([&app = app_, credential] {
    try {
      return LinkedProvider{credential.provider,
                            RedeemCode(app, credential.provider, credential.secret)};
    } catch (const BackendError& error) {
      throw AccountLinkError(error.code, error.what());
    }
  });
  co_await ChangeUser([link](Accounts& accounts, LocalAccount& account) {
    if (std::ranges::find(account.linked, link.provider, &LinkedProvider::provider) !=
        account.linked.end()) {
      throw AccountLinkError(kProviderAlreadyLinked, "the provider is already linked");
    }
    if (FindByLink(accounts, link)) {
      throw AccountLinkError(kCredentialAlreadyInUse, "the credential has another account");
    }
    account.linked.push_back(link);
  });
}

Task<> LocalAccounts::Unlink(std::string provider) {
  return ChangeUser([provider = std::move(provider)](Accounts&, LocalAccount& account) {
    std::erase_if(account.linked,
                  [&](const LinkedProvider& link) { return link.provider == provider; });
  });
}

Task<> LocalAccounts::UpdateLogin(std::string email, std::string password) {
  return ChangeUser([email = std::move(email), password = std::move(password)](
                        Accounts& accounts, LocalAccount& account) {
    const LocalAccount* owner = FindByEmail(accounts, email);
    if (owner && owner != &account) {
      throw BackendError(kEmailAlreadyInUse, "the address is already in use");
    }
    account.email = email;
    SetPassword(account, password);
  });
}
