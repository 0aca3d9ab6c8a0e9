#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"
#include "toolkit/spare/zip.h"

// Files of the game that came from outside: a season's pictures and templates.
class AssetBundle {
 public:
  explicit AssetBundle(FilesByName files) : files_(std::move(files)) {}

  const std::string* Find(std::string_view name) const;  // null: it has no such file
  std::vector<std::string> Names() const;

  // Gives its memory back; who asks for the bundle again gets a new one.
  void Unload();
  bool IsLoaded() const { return isLoaded_; }

 private:
  FilesByName files_;
  bool isLoaded_ = true;
};

struct AssetBundleInfo {
  std::string hash = {};  // SHA-256 of the archive, in small hexadecimal digits
  size_t size = {};       // of the archive, in bytes
  std::vector<std::string> dependencies = {};

  bool operator==(const AssetBundleInfo&) const = default;
  static constexpr auto fields =
      Fields(Field{"hash", &AssetBundleInfo::hash}, Field{"size", &AssetBundleInfo::size},
             Field{"dependencies", &AssetBundleInfo::dependencies});
};

// What the host of the bundles has.
struct AssetBundleManifest {
  OrderedMap<std::string, AssetBundleInfo> assetBundles = {};

  // With those of the dependencies; never the bundle itself.
  std::vector<std::string> AllDependencies(const std::string& bundle) const;

  bool operator==(const AssetBundleManifest&) const = default;
  static constexpr auto fields = Fields(Field{"assetBundles", &AssetBundleManifest::assetBundles});
};

bool IsAssetBundleName(std::string_view name);  // small letters, digits and . _ / -

// The last version of each bundle, kept on the disk. Without a folder it keeps nothing. Any thread.
class AssetBundleCache {
 public:
  explicit AssetBundleCache(std::string folder) : folder_(std::move(folder)) {}

  std::optional<std::string> Read(std::string_view bundle, std::string_view version) const;
  void Write(std::string_view bundle, std::string_view version, std::string_view content) const;

 private:
  std::string folder_;
};
