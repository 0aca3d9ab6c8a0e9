#include "platform/services/messaging_service.h"

#include "platform/services/backend_app.h"
#include "platform/services/secrets.h"

Task<std::string> LocalClientToken::Get() {
  const std::string fresh = co_await app_.Request([] { return RandomSecret(); });
  if (token_.empty()) token_ = fresh;
  co_return token_;
}

void LocalMessaging::Start(bool registersToken) {
  if (registersToken) registration_ = Register();
}

Task<> LocalMessaging::Register() { OnTokenReceived.Raise(co_await token_.Get()); }
