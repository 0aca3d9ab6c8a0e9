/*
 * Finds pictures by name, first among those packed in atlases, then as files of their own. The
 * lists of the atlases are read at the start, while the pixels are decoded on other threads; a
 * picture knows its size from the list or the file's header, so it can be handed out before its
 * pixels are there.
 */
#include "platform/engine/sprites.h"

#include <fstream>
#include <future>
#include <sstream>
#include <utility>

#include "base/log.h"
#include "platform/engine/painter_texture.h"

namespace {

std::shared_ptr<Texture> DecodeLater(std::string path) {
  return std::make_shared<Texture>(std::async(std::launch::async, [path = std::move(path)] {
                                     Pixels pixels = ReadWebp(path);
                                     if (pixels.IsEmpty()) LogError("Broken picture: {}", path);
                                     return pixels;
                                   }).share());
}

}  // namespace

// Needs files_ to be filled first, as its folders are read here.
Sprites::Sprites(std::vector<std::string> assetFolders) : files_(std::move(assetFolders)) {
  for (const std::string& folder : files_.Folders()) ReadAtlas(folder);
}

Sprites::~Sprites() = default;

// Each line: name page x y width height trimLeft trimTop fullWidth fullHeight.
void Sprites::ReadAtlas(const std::string& folder) {
  std::ifstream list(folder + "/sprites.txt");
  // Sprites of one page share a texture, which is decoded once. The map is per folder, since each
  // folder counts its pages for itself.
  std::map<int, std::shared_ptr<Texture>> pages;
  for (std::string line; std::getline(list, line);) {
    if (line.empty()) continue;
    std::istringstream words(line);
    std::string name;
    int page = 0;
    Rect source, place;
    Vec2 size;
    words >> name >> page >> source.x >> source.y >> source.width >> source.height >> place.x >>
        place.y >> size.x >> size.y;
    if (!words || source.width <= 0 || source.height <= 0 || size.x <= 0 || size.y <= 0) {
      LogError("{}/sprites.txt: this line says nothing: {}", folder, line);
      continue;
    }
    place.width = source.width;
    place.height = source.height;
    std::shared_ptr<Texture>& texture = pages[page];
    if (!texture) texture = DecodeLater(folder + "/atlas" + std::to_string(page) + ".webp");
    // Keeps the entry that is there: a name in two folders belongs to the folder that comes first.
    packed_.emplace(name, std::make_shared<TexturePicture>(texture, source, place, size));
  }
}

std::shared_ptr<const Picture> Sprites::Find(std::string_view name) {
  if (const auto found = packed_.find(name); found != packed_.end()) return found->second;
  return FindFile(name);
}

std::shared_ptr<const Picture> Sprites::FindFile(std::string_view name) {
  if (const auto found = big_.find(name); found != big_.end()) {
    // Fails when the last user has let go of the picture; then the file is read again.
    if (auto picture = found->second.lock()) return picture;
  }
  const auto path = files_.Path(std::string(name) + ".webp");
  const Vec2Int pixels = path ? ReadWebpSize(*path) : Vec2Int{};
  // No such file and a file without a readable size end alike.
  if (pixels == Vec2Int{}) return nullptr;
  const Vec2 size{static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
  const Rect whole{0, 0, size.x, size.y};
  auto picture = std::make_shared<TexturePicture>(DecodeLater(*path), whole, whole, size);
  // Must replace, because the entry of a picture that is gone still stands in the map.
  big_.insert_or_assign(std::string(name), picture);
  return picture;
}
