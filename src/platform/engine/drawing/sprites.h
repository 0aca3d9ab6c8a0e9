#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/storage/resources.h"

class TexturePicture;
struct RendererLife;

// The pictures of the asset folders by name: small ones from the atlases that the build packs, big
// ones (`Pictures/…`) from files of their own. Only what somebody asks for is decoded.
class Sprites {
 public:
  Sprites(std::shared_ptr<RendererLife> life, std::vector<std::string> assetFolders);
  ~Sprites();

  std::shared_ptr<const TexturePicture> Find(std::string_view name);  // null: none of that name
  void Wait() const;                                                  // no thread decodes any more

 private:
  void ReadAtlas(const std::string& folder);
  std::shared_ptr<const TexturePicture> FindFile(std::string_view name);

  std::shared_ptr<RendererLife> life_;
  Resources files_;
  std::map<std::string, std::shared_ptr<const TexturePicture>, std::less<>> packed_;
  std::map<std::string, std::weak_ptr<const TexturePicture>, std::less<>> big_;  // while in use
};
