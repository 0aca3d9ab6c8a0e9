#include <algorithm>
#include <filesystem>

#include "base/json.h"
#include "platform/services/backend_app.h"
#include "platform/services/secrets.h"
#include "platform/services/storage_service.h"

namespace {

// A file is written after what it says about itself, and is there from that moment on. Until then
// its fingerprint belongs to the file before, whose own words are kept for that time.
struct Described {
  StorageMetadata metadata = {};
  std::string fingerprint = {};

  static constexpr auto fields = Fields(Field{"metadata", &Described::metadata},
                                        Field{"fingerprint", &Described::fingerprint});
};
struct Descriptions {
  Described newest = {};
  Described before = {};

  static constexpr auto fields =
      Fields(Field{"newest", &Descriptions::newest}, Field{"before", &Descriptions::before});
};

std::string ContentFile(const std::string& path) { return BackendApp::NameIn("storage", path); }
std::string MetadataFile(const std::string& path) {
  return BackendApp::NameIn("storage-metadata", path + ".json");
}

BackendError Missing(const std::string& path) {
  return BackendError(kStorageObjectNotFound, "there is no file " + path);
}

std::string ReadContent(const BackendApp& app, const std::string& path) {
  auto bytes = app.Read(ContentFile(path));
  if (!bytes) throw Missing(path);
  return std::move(*bytes);
}

// None: there is no such file. One that was put there by hand has no times.
std::optional<Described> Describe(const BackendApp& app, const std::string& path) {
  const auto bytes = app.Read(ContentFile(path));
  if (!bytes) return std::nullopt;
  const std::string fingerprint = GetSHA256Hash(*bytes);
  if (const auto text = app.Read(MetadataFile(path))) {
    const auto known = FromJson<Descriptions>(*text);
    for (const Described& described : {known.newest, known.before}) {
      if (described.fingerprint == fingerprint) return described;
    }
  }
  return Described{{path, {}, {}, {}}, fingerprint};
}

StorageMetadata WriteMetadata(const BackendApp& app, const std::string& path,
                              const std::optional<Described>& before, StorageContent content,
                              std::string fingerprint) {
  StorageMetadata metadata = before ? before->metadata : StorageMetadata{path, {}, {}, {}};
  metadata.content = std::move(content);
  // A clock that stands or goes back must not make two files look like one.
  const DateTime next = metadata.updateTime + TimeSpan::FromTicks(1);
  metadata.updateTime = std::max(app.clock(), next);
  if (metadata.creationTime == DateTime()) metadata.creationTime = metadata.updateTime;
  app.Write(MetadataFile(path),
            ToJson(Descriptions{{metadata, std::move(fingerprint)}, before.value_or(Described())}));
  return metadata;
}

}  // namespace

Task<StorageMetadata> LocalStorage::Put(std::string path, std::string bytes, StorageContent content,
                                        std::optional<SeenFile> replaces) {
  return app_.Request([&app = app_, path = std::move(path), bytes = std::move(bytes),
                       content = std::move(content), replaces = std::move(replaces)] {
    const BackendApp::Lock lock(app);
    const std::optional<Described> before = Describe(app, path);
    if (before && replaces &&
        (replaces->name != before->metadata.name ||
         replaces->updateTime != before->metadata.updateTime)) {
      throw BackendError(kStorageOtherFile, "there is another file " + path);
    }
    const StorageMetadata metadata =
        WriteMetadata(app, path, before, content, GetSHA256Hash(bytes));
    app.Write(ContentFile(path), bytes);
    return metadata;
  });
}

Task<std::string> LocalStorage::GetBytes(std::string path) {
  return app_.Request([&app = app_, path = std::move(path)] { return ReadContent(app, path); });
}

Task<StorageMetadata> LocalStorage::GetMetadata(std::string path) {
  return app_.Request([&app = app_, path = std::move(path)] {
    const BackendApp::Lock lock(app);
    auto described = Describe(app, path);
    if (!described) throw Missing(path);
    return std::move(described->metadata);
  });
}

Task<StorageMetadata> LocalStorage::UpdateMetadata(std::string path, StorageContent content) {
  return app_.Request([&app = app_, path = std::move(path), content = std::move(content)] {
    const BackendApp::Lock lock(app);
    const auto before = Describe(app, path);
    if (!before) throw Missing(path);
    return WriteMetadata(app, path, before, content, before->fingerprint);
  });
}

Task<> LocalStorage::Delete(std::string path) {
  return app_.Request([&app = app_, path = std::move(path)] {
    const BackendApp::Lock lock(app);
    if (!app.Remove(ContentFile(path))) throw Missing(path);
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
