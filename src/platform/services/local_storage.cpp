#include <algorithm>
#include <filesystem>

#include "base/json.h"
#include "platform/services/backend_app.h"
#include "platform/services/storage_service.h"

namespace {
std::string ContentFile(const std::string& path) { return BackendApp::NameIn("storage", path); }
std::string MetadataFile(const std::string& path) {
  return BackendApp::NameIn("storage-metadata", path + ".json");
}

std::string ReadContent(const BackendApp& app, const std::string& path) {
  auto bytes = app.Read(ContentFile(path));
  if (!bytes) throw BackendError(kNotFound, "there is no file " + path);
  return std::move(*bytes);
}

// A file that was put there by hand has no times.
StorageMetadata ReadMetadata(const BackendApp& app, const std::string& path) {
  const auto text = app.Read(MetadataFile(path));
  return text ? FromJson<StorageMetadata>(*text) : StorageMetadata{path, {}, {}, {}};
}

StorageMetadata WriteMetadata(const BackendApp& app, StorageMetadata metadata,
                              const StorageContent& content) {
  metadata.content = content;
  metadata.updateTime = app.clock();
  if (metadata.creationTime == DateTime()) metadata.creationTime = metadata.updateTime;
  app.Write(MetadataFile(metadata.name), ToJson(metadata));
  return metadata;
}
}  // namespace

Task<StorageMetadata> LocalStorage::Put(std::string path, std::string bytes,
                                        StorageContent content) {
  return app_.Request([&app = app_, path = std::move(path), bytes = std::move(bytes),
                       content = std::move(content)] {
    const BackendApp::Lock lock(app);
    app.Write(ContentFile(path), bytes);
    return WriteMetadata(app, ReadMetadata(app, path), content);
  });
}

Task<std::string> LocalStorage::GetBytes(std::string path) {
  return app_.Request([&app = app_, path = std::move(path)] { return ReadContent(app, path); });
}

Task<StorageMetadata> LocalStorage::GetMetadata(std::string path) {
  return app_.Request([&app = app_, path = std::move(path)] {
    const BackendApp::Lock lock(app);
    ReadContent(app, path);
    return ReadMetadata(app, path);
  });
}

Task<StorageMetadata> LocalStorage::UpdateMetadata(std::string path, StorageContent content) {
  return app_.Request([&app = app_, path = std::move(path), content = std::move(content)] {
    const BackendApp::Lock lock(app);
    ReadContent(app, path);
    return WriteMetadata(app, ReadMetadata(app, path), content);
  });
}

Task<> LocalStorage::Delete(std::string path) {
  return app_.Request([&app = app_, path = std::move(path)] {
    const BackendApp::Lock lock(app);
    if (!app.Remove(ContentFile(path))) throw BackendError(kNotFound, "there is no file " + path);
    app.Remove(MetadataFile(path));
  });
}

std::vector<std::string> ListStorage(const BackendApp& app, const std::string& folder) {
  const std::filesystem::path root = std::filesystem::path(app.Folder()) / "storage";
  const std::filesystem::path start = std::filesystem::path(app.Folder()) / ContentFile(folder);
  std::vector<std::string> paths;
  if (!std::filesystem::is_directory(start)) return paths;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(start)) {
    if (entry.is_regular_file()) paths.push_back(entry.path().lexically_relative(root).string());
  }
  std::ranges::sort(paths);
  return paths;
}
