/*
 * Keeps the codes that are issued but not yet redeemed as a JSON list in the backend's folder.
 * IssueCode appends to it and RedeemCode takes out; both hold the lock from reading to writing, so
 * that neither overwrites the other's change.
 */
#include "platform/services/one_time_codes.h"

#include <algorithm>
#include <vector>

#include "base/fields.h"
#include "base/json.h"
#include "platform/services/auth_service.h"
#include "platform/services/backend_app.h"
#include "platform/services/secrets.h"

namespace {
constexpr const char* kCodesFile = "codes.json";
constexpr size_t kMostCodes = 32;  // unused ones are forgotten, the oldest first

struct OneTimeCode {
  std::string code = {};
  std::string provider = {};
  std::string subject = {};

  bool operator==(const OneTimeCode&) const = default;
  static constexpr auto fields =
      Fields(Field{"code", &OneTimeCode::code}, Field{"provider", &OneTimeCode::provider},
             Field{"subject", &OneTimeCode::subject});
};

std::vector<OneTimeCode> ReadCodes(const BackendApp& app) {
  const auto text = app.Read(kCodesFile);
  return text ? FromJson<std::vector<OneTimeCode>>(*text) : std::vector<OneTimeCode>();
}
}  // namespace

std::string IssueCode(const BackendApp& app, const std::string& provider,
                      const std::string& subject) {
  const BackendApp::Lock lock(app);
  std::vector<OneTimeCode> codes = ReadCodes(app);
  // New codes go to the end, so the first is the oldest. With 32 stored, one goes and the new one
  // makes 32 again.
  if (codes.size() >= kMostCodes) codes.erase(codes.begin());
  codes.push_back({RandomSecret(), provider, subject});
  app.Write(kCodesFile, ToJson(codes));
  return codes.back().code;
}

std::string RedeemCode(const BackendApp& app, const std::string& provider,
                       const std::string& code) {
  const BackendApp::Lock lock(app);
  std::vector<OneTimeCode> codes = ReadCodes(app);
  const auto found = std::ranges::find_if(codes, [&](const OneTimeCode& each) {
    // A code handed in for the wrong provider is refused but not used up.
    return each.code == code && each.provider == provider;
  });
  if (found == codes.end()) throw BackendError(kInvalidCredential, "the code is not valid");
  // Copied first, as erasing invalidates `found`. The shorter list is written before the subject
  // is returned, so a second try finds nothing.
  const std::string subject = found->subject;
  codes.erase(found);
  app.Write(kCodesFile, ToJson(codes));
  return subject;
}
