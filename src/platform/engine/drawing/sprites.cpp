#include "platform/engine/drawing/sprites.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <fstream>
#include <utility>

#include "base/log.h"
#include "platform/engine/drawing/painter_texture.h"

namespace {

std::array<int, 9> ReadNumbers(std::string_view words) {
  std::array<int, 9> numbers = {};
  for (int& number : numbers) {
    words.remove_prefix(std::min(words.size(), words.find_first_not_of(' ')));
    const auto [end, error] = std::from_chars(words.data(), words.data() + words.size(), number);
    if (error != std::errc()) return {};
    words.remove_prefix(end - words.data());
  }
  return numbers;
}

}  // namespace

Sprites::Sprites(std::shared_ptr<RendererLife> life, std::vector<std::string> assetFolders)
    : life_(std::move(life)), files_(std::move(assetFolders)) {
  for (const std::string& folder : files_.Folders()) ReadAtlas(folder);
}

Sprites::~Sprites() = default;

void Sprites::Wait() const {
  for (const auto& [name, picture] : packed_) picture->texture->Wait();
  for (const auto& [name, kept] : big_) {
    if (const auto picture = kept.lock()) picture->texture->Wait();
  }
}

// Each line: name page x y width height trimLeft trimTop fullWidth fullHeight.
void Sprites::ReadAtlas(const std::string& folder) {
  std::ifstream list(folder + "/sprites.txt");
  std::map<int, std::shared_ptr<Texture>> pages;
  for (std::string line; std::getline(list, line);) {
    if (line.empty()) continue;
    const std::string_view name = std::string_view(line).substr(0, line.find(' '));
    const std::array<int, 9> numbers = ReadNumbers(std::string_view(line).substr(name.size()));
    const auto number = [&](int index) { return static_cast<float>(numbers[index]); };
    const int page = numbers[0];
    const Rect source{number(1), number(2), number(3), number(4)};
    const Rect place{number(5), number(6), number(3), number(4)};
    const Vec2 size{number(7), number(8)};
    if (source.width <= 0 || source.height <= 0 || size.x <= 0 || size.y <= 0) {
      LogError("{}/sprites.txt: this line says nothing: {}", folder, line);
      continue;
    }
    std::shared_ptr<Texture>& texture = pages[page];
    if (!texture)
      texture =
          std::make_shared<Texture>(life_, folder + "/atlas" + std::to_string(page) + ".webp");
    packed_.emplace(name, std::make_shared<TexturePicture>(texture, source, place, size));
  }
}

std::shared_ptr<const TexturePicture> Sprites::Find(std::string_view name) {
  const auto found = packed_.find(name);
  auto picture = found != packed_.end() ? found->second : FindFile(name);
  if (picture) picture->texture->Prepare();
  return picture;
}

std::shared_ptr<const TexturePicture> Sprites::FindFile(std::string_view name) {
  if (const auto found = big_.find(name); found != big_.end()) {
    if (auto picture = found->second.lock()) return picture;
  }
  const auto path = files_.Path(std::string(name) + ".webp");
  const Vec2Int pixels = path ? ReadWebpSize(*path) : Vec2Int{};
  if (pixels == Vec2Int{}) return nullptr;
  const Vec2 size{static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
  const Rect whole{0, 0, size.x, size.y};
  auto picture =
      std::make_shared<TexturePicture>(std::make_shared<Texture>(life_, *path), whole, whole, size);
  big_.insert_or_assign(std::string(name), picture);
  return picture;
}
