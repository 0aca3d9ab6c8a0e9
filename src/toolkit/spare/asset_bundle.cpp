/*
 * Holds the unpacked files of a bundle in memory, works out which bundles depend on which, and
 * keeps downloaded archives on the disk. The cache stores each archive under its bundle's name and
 * version, and a write clears out the other versions of that bundle. Disk errors during a write
 * end in the log, so a caller can go on with the content it already has.
 */
#include "toolkit/spare/asset_bundle.h"

#include <algorithm>
#include <filesystem>

#include "base/files.h"
#include "base/log.h"
#include "platform/storage/resources.h"

namespace {

// "season+winter@VERSION", all in one folder: neither sign stands in a bundle's name.
std::string CachePrefix(std::string_view bundle) {
  std::string prefix(bundle);
  std::ranges::replace(prefix, '/', '+');
  return prefix + '@';
}

// A slash would make the version part of a path and lead out of the one folder.
bool IsFileName(std::string_view version) { return version.find('/') == version.npos; }

}  // namespace

// The pointer leads into files_, so it must not be used after Unload.
const std::string* AssetBundle::Find(std::string_view name) const {
  const auto file = files_.find(name);
  return file == files_.end() ? nullptr : &file->second;
}

std::vector<std::string> AssetBundle::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, content] : files_) names.push_back(name);
  return names;
}

void AssetBundle::Unload() {
  files_.clear();
  isLoaded_ = false;
}

std::vector<std::string> AssetBundleManifest::AllDependencies(const std::string& bundle) const {
  std::vector<std::string> all{bundle};
  // The list grows while it is walked, which also brings in indirect dependencies. It goes by
  // index because push_back may move the elements. If a needs b, and b needs c and a, it becomes
  // a, b, c; the search stops the circle, and a is erased at the end.
  for (size_t i = 0; i < all.size(); ++i) {
    const AssetBundleInfo* info = assetBundles.Find(all[i]);
    if (!info) continue;
    for (const std::string& dependency : info->dependencies) {
      if (std::ranges::find(all, dependency) == all.end()) all.push_back(dependency);
    }
  }
  all.erase(all.begin());
  return all;
}

bool IsAssetBundleName(std::string_view name) {
  // Without '+' and '@', which CachePrefix puts in, two different names cannot end up with the
  // same prefix.
  const std::string_view allowed = "abcdefghijklmnopqrstuvwxyz0123456789._/-";
  return name.find_first_not_of(allowed) == name.npos && IsResourceName(name);
}

std::optional<std::string> AssetBundleCache::Read(std::string_view bundle,
                                                  std::string_view version) const {
  if (folder_.empty() || !IsFileName(version)) return {};
  return ReadFile(folder_ + '/' + CachePrefix(bundle) + std::string(version));
}

void AssetBundleCache::Write(std::string_view bundle, std::string_view version,
                             std::string_view content) const {
  if (folder_.empty() || !IsFileName(version)) return;
  const std::string prefix = CachePrefix(bundle);
  const std::string name = prefix + std::string(version);
  try {
    std::filesystem::create_directories(folder_);
    // The new version is in place before the old ones go, so a failure in between leaves a file
    // too many rather than none.
    ReplaceFile(folder_ + '/' + name, content);
    for (const auto& entry : std::filesystem::directory_iterator(folder_)) {
      const std::string other = entry.path().filename().string();
      // The prefix ends in '@', so clearing up "season/a" does not touch "season/ab".
      if (other.starts_with(prefix) && other != name) std::filesystem::remove(entry.path());
    }
  } catch (...) {
    LogException(std::current_exception(), "an asset bundle is not kept");
  }
}
