/*
 * Passes file operations to the backend's storage service and brings its errors into one form.
 * Initialize has to come first, since it fetches the service; each operation then gets it from
 * ServiceFor, which checks the path, and awaits the request inside WithStorageCodes.
 */
#include "online/cloud/firebase_cloud_storage.h"

#include "base/parse.h"
#include "platform/services/backend_app.h"

namespace {

template <class T>
Task<T> WithStorageCodes(Task<T> request) {
  try {
    co_return co_await std::move(request);
  } catch (const BackendError& error) {
    // Other backend errors keep their code; only the general network failure is exchanged for the
    // storage's own.
    if (error.code != kNetworkRequestFailed) throw;
    throw BackendError(kStorageRetryLimitExceeded, error.what());
  } catch (const ArgumentError&) {
    // Passed on unchanged, before the general handler below can turn it into kStorageUnknown.
    throw;
  } catch (const std::exception& error) {
    throw BackendError(kStorageUnknown, error.what());
  }
}

}  // namespace

void FirebaseCloudStorage::Initialize(BackendApp& app) { service_ = &app.Get<IStorageService>(); }

IStorageService& FirebaseCloudStorage::ServiceFor(const std::string& path) const {
  // The path is checked first, so a blank one gives an ArgumentError even before Initialize.
  if (Trim(path).empty()) throw ArgumentError("Invalid filepath");
  if (!service_) throw BackendError(kStorageUnknown, "the backend's storage has not started");
  return *service_;
}

Task<> FirebaseCloudStorage::DeleteAsync(std::string path) {
  co_await WithStorageCodes(ServiceFor(path).Delete(path));
}

Task<std::string> FirebaseCloudStorage::GetBytesAsync(std::string path) {
  co_return co_await WithStorageCodes(ServiceFor(path).GetBytes(path));
}

Task<StorageMetadata> FirebaseCloudStorage::GetMetadataAsync(std::string path) {
  co_return co_await WithStorageCodes(ServiceFor(path).GetMetadata(path));
}

Task<StorageMetadata> FirebaseCloudStorage::PutBytesAsync(std::string path, std::string bytes,
                                                          StorageContent content,
                                                          std::optional<SeenFile> replaces) {
  // ServiceFor runs before WithStorageCodes is entered, so its errors arrive untranslated.
  co_return co_await WithStorageCodes(
      ServiceFor(path).Put(path, std::move(bytes), std::move(content), std::move(replaces)));
}

Task<StorageMetadata> FirebaseCloudStorage::UpdateMetadataAsync(std::string path,
                                                                StorageContent content) {
  co_return co_await WithStorageCodes(ServiceFor(path).UpdateMetadata(path, std::move(content)));
}
