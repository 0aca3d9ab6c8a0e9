#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/resources.h"

class Picture;
class Texture;
class TexturePicture;

// The pictures of the asset folders by name: small ones from the atlases that the build packs, big
// ones (`Pictures/…`) from files of their own.
class Sprites {
 public:
  explicit Sprites(std::vector<std::string> assetFolders);  // starts to decode the atlases
  ~Sprites();

  std::shared_ptr<const Picture> Find(std::string_view name);  // null: none of that name

 private:
  void ReadAtlas(const std::string& folder);
  std::shared_ptr<const Picture> FindFile(std::string_view name);

  Resources files_;
  std::map<std::string, std::shared_ptr<const TexturePicture>, std::less<>> packed_;
  std::map<std::string, std::weak_ptr<const TexturePicture>, std::less<>> big_;  // while in use
};
