#include "platform/services/backend_app.h"
#include "platform/services/documents_service.h"

namespace {
std::string DocumentFile(const std::string& collection, const std::string& id) {
  const bool isPath = (collection + id).find('/') != std::string::npos;
  if (isPath || collection.empty() || id.empty()) {
    throw ArgumentError("not a document: " + collection + "/" + id);
  }
  return BackendApp::NameIn("documents", collection + "/" + id + ".json");
}

// The database has numbers of its own for what goes wrong.
template <class T>
Task<T> WithDatabaseErrors(Task<T> request) {
  try {
    co_return co_await request;
  } catch (const BackendError& error) {
    if (error.code != kNetworkRequestFailed) throw;
    throw BackendError(kUnavailable, error.what());
  }
}
}  // namespace

Task<std::optional<JsonValue>> LocalDocuments::Get(std::string collection, std::string id) {
  return WithDatabaseErrors(app_.Request(
      [&app = app_, file = DocumentFile(collection, id)]() -> std::optional<JsonValue> {
        const auto text = app.Read(file);
        if (!text) return {};
        return FromJson<JsonValue>(*text);
      }));
}

Task<> LocalDocuments::Delete(std::string collection, std::string id) {
  const bool wasThere = co_await WithDatabaseErrors(app_.Request(
      [&app = app_, file = DocumentFile(collection, id)] { return app.Remove(file); }));
  (void)wasThere;  // deleting what is gone is no failure
}
