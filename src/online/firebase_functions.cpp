/*
 * Gives clients the means to call backend functions by name, and makes those calls. Clients that
 * register before Initialize wait in a list and are served in order; later ones are served at
 * once.
 */
#include "online/firebase_functions.h"

#include <utility>

#include "base/log.h"
#include "platform/services/backend_app.h"
#include "platform/services/functions_service.h"

void FirebaseFunctions::Initialize(BackendApp& app) {
  try {
    service_ = &app.Get<IFunctionsService>();
    for (IRemoteFunctions* client : std::exchange(pendingRemoteFunctions_, {})) {
      client->Initialize(*this);
    }
  } catch (...) {
    // Back to null, so that CallAsync() throws its own error and new clients wait again.
    service_ = nullptr;
    LogError("Failed to create firebase functions");
    throw;
  }
}

void FirebaseFunctions::SetupRemoteFunctions(IRemoteFunctions& client) {
  if (service_) return client.Initialize(*this);
  pendingRemoteFunctions_.push_back(&client);
}

Task<JsonValue> FirebaseFunctions::CallAsync(std::string name, JsonValue data) {
  if (!service_) {
    const std::string problem =
        "Failed to execute " + name + ". Firebase functions not initialized.";
    LogError("{}", problem);
    throw InvalidOperationError(problem);
  }
  co_return co_await service_->Call(name, data);
}
