#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"
#include "platform/storage/resources.h"

class Texture;
class TexturePicture;
struct RendererLife;

// The pictures of the asset folders by name: sprites from the pages that the build packs, big ones
// (`Pictures/…`) from files of their own. Only what somebody asks for is decoded. Beyond `memory`
// bytes, what has not been drawn for longest gives its pixels back, and is decoded again if need
// be.
class Sprites {
 public:
  Sprites(std::shared_ptr<RendererLife> life, std::vector<std::string> assetFolders,
          std::size_t memory);
  ~Sprites();

  std::shared_ptr<const TexturePicture> Find(std::string_view name);  // null: none of that name
  void FitTo(float scale);  // up to 0.5 a big picture is read from NAME@half.webp, if that is there
  void EndFrame();
  void Wait() const;  // no thread decodes any more

 private:
  struct Page {
    std::string file;
    std::string halfFile;  // empty: there is none
    std::shared_ptr<Texture> texture;
    std::vector<TexturePicture*> pictures;
  };

  void ReadAtlas(const std::string& folder);
  bool AddFile(std::string_view name);
  std::size_t AddPage(std::string file);
  void Add(std::string_view name, Page& page, Rect source, Rect place, Vec2 size);
  void Renew(Page& page);

  std::shared_ptr<RendererLife> life_;
  Resources files_;
  std::size_t memory_;
  bool isHalfEnough_ = false;
  std::vector<Page> pages_;
  std::map<std::string, std::shared_ptr<TexturePicture>, std::less<>> pictures_;
};
