#include <string_view>

#include "platform/services/backend_app.h"
#include "platform/services/functions_service.h"
#include "platform/services/one_time_codes.h"
#include "platform/services/storage_service.h"

namespace {
JsonValue GetServerDateTimeUnix(const BackendApp& app, const JsonValue&) {
  return (app.clock() - FromUnixTimestamp(0)).Ticks() / TimeSpan::kTicksPerMillisecond;
}

JsonValue GetCustomAuthToken(const BackendApp& app, const JsonValue& device) {
  if (!device.AsText() || device.AsText()->empty()) {
    throw BackendError(kInternalError, "a device identifier is needed");
  }
  return JsonValue::Object{{"token", IssueCode(app, "custom", *device.AsText())}};
}

// The developers' snapshots: those of one user, or the shared ones.
JsonValue ListFilesAtPath(const BackendApp& app, const JsonValue& data) {
  const JsonValue* user = data.Find("firebase_user_id");
  std::string folder = "dev/globalSaves";
  if (user && user->AsText()) folder = "dev/cloudSaves/" + *user->AsText();
  std::string list;
  for (const std::string& path : ListStorage(app, folder)) list += (list.empty() ? "" : ",") + path;
  return list;
}

constexpr struct {
  std::string_view name;
  JsonValue (*answer)(const BackendApp& app, const JsonValue& data);
} kFunctions[] = {{"getServerDateTimeUnix", GetServerDateTimeUnix},
                  {"getCustomAuthToken", GetCustomAuthToken},
                  {"listFilesAtPath", ListFilesAtPath}};
}  // namespace

Task<JsonValue> LocalFunctions::Call(std::string name, JsonValue data) {
  return app_.Request([&app = app_, name = std::move(name), data = std::move(data)] {
    for (const auto& function : kFunctions) {
      if (function.name == name) return function.answer(app, data);
    }
    throw BackendError(kNotFound, "there is no function " + name);
  });
}
