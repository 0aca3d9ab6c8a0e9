/*
 * Finds sprites by name and keeps their decoded pixels near a memory limit. The constructor reads
 * the atlas lists; a name that is not in them is looked up as a file of its own by Find. Sprites
 * share the texture of their page, and Find starts its decoding. EndFrame closes a frame and gives
 * up pages unused for longest, while FitTo switches between whole and half files; both go through
 * Renew, which puts a fresh texture into the existing pictures.
 */
#include "platform/engine/drawing/sprites.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <fstream>
#include <utility>

#include "base/log.h"
#include "platform/engine/drawing/painter_texture.h"

namespace {

std::array<int, 9> ReadNumbers(std::string_view words) {
  std::array<int, 9> numbers = {};
  for (int& number : numbers) {
    // With nothing but blanks left the search gives npos; the smaller size then empties the view,
    // and the parsing below fails.
    words.remove_prefix(std::min(words.size(), words.find_first_not_of(' ')));
    const auto [end, error] = std::from_chars(words.data(), words.data() + words.size(), number);
    // One bad or missing number turns all nine to 0, and ReadAtlas refuses such a line for its
    // width of 0.
    if (error != std::errc()) return {};
    words.remove_prefix(end - words.data());
  }
  return numbers;
}

}  // namespace

Sprites::Sprites(std::shared_ptr<RendererLife> life, std::vector<std::string> assetFolders,
                 std::size_t memory)
    : life_(std::move(life)), files_(std::move(assetFolders)), memory_(memory) {
  for (const std::string& folder : files_.Folders()) ReadAtlas(folder);
}

Sprites::~Sprites() = default;

void Sprites::Wait() const {
  for (const Page& page : pages_) page.texture->Wait();
}

// Each line: name page x y width height trimLeft trimTop fullWidth fullHeight.
void Sprites::ReadAtlas(const std::string& folder) {
  std::ifstream list(folder + "/sprites.txt");
  std::map<int, std::size_t> pageIndex;
  for (std::string line; std::getline(list, line);) {
    if (line.empty()) continue;
    const std::string_view name = std::string_view(line).substr(0, line.find(' '));
    const std::array<int, 9> numbers = ReadNumbers(std::string_view(line).substr(name.size()));
    const auto number = [&](int index) { return static_cast<float>(numbers[index]); };
    const int page = numbers[0];
    const Rect source{number(1), number(2), number(3), number(4)};
    // Trimming does not scale, so the place has the size of the source: 30 x 40 pixels with trims
    // 5 and 6 lie at 5, 6 in the full picture.
    const Rect place{number(5), number(6), number(3), number(4)};
    const Vec2 size{number(7), number(8)};
    if (source.width <= 0 || source.height <= 0 || size.x <= 0 || size.y <= 0) {
      LogError("{}/sprites.txt: this line says nothing: {}", folder, line);
      continue;
    }
    // Page numbers start anew in each folder's list, while `pages_` holds the pages of all
    // folders, so this maps one to the other.
    const auto [known, isNew] = pageIndex.try_emplace(page);
    if (isNew) known->second = AddPage(fmt::format("{}/atlas{}.webp", folder, page));
    Add(name, pages_[known->second], source, place, size);
  }
}

bool Sprites::AddFile(std::string_view name) {
  const auto path = files_.Path(std::string(name) + ".webp");
  const Vec2Int pixels = path ? ReadWebpSize(*path) : Vec2Int{};
  // A miss is not remembered here; the next Find tries the file again.
  if (pixels == Vec2Int{}) return false;
  const Rect whole{0, 0, static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
  Page& page = pages_[AddPage(*path)];
  page.halfFile = files_.Path(std::string(name) + "@half.webp").value_or("");
  Add(name, page, whole, whole, whole.Size());
  // The texture was made for the whole file. Now that `halfFile` and the picture are set, this
  // chooses the right file and source before anything is decoded.
  Renew(page);
  return true;
}

std::size_t Sprites::AddPage(std::string file) {
  pages_.push_back({file, "", std::make_shared<Texture>(life_, file), {}});
  return pages_.size() - 1;
}

void Sprites::Add(std::string_view name, Page& page, Rect source, Rect place, Vec2 size) {
  const auto [entry, isNew] =
      pictures_.emplace(name, std::make_shared<TexturePicture>(page.texture, source, place, size));
  // A name already known keeps its first picture. The page holds bare pointers, as `pictures_`
  // owns the pictures.
  if (isNew) page.pictures.push_back(entry->second.get());
}

std::shared_ptr<const TexturePicture> Sprites::Find(std::string_view name) {
  const auto found = pictures_.find(name);
  // AddFile has entered the name when it returns true, so the second Find ends at once.
  if (found == pictures_.end()) return AddFile(name) ? Find(name) : nullptr;
  found->second->texture->Prepare();
  return found->second;
}

void Sprites::FitTo(float scale) {
  if (isHalfEnough_ == (scale <= 0.5f)) return;
  isHalfEnough_ = !isHalfEnough_;
  for (Page& page : pages_) {
    if (!page.halfFile.empty()) Renew(page);
  }
}

void Sprites::EndFrame() {
  const long frame = life_->frame++;
  const std::size_t room = isHalfEnough_ ? memory_ : memory_ * 3 / 2;  // for the big pictures whole
  while (true) {
    std::size_t decoded = 0;
    Page* oldest = nullptr;
    for (Page& page : pages_) {
      const Texture& texture = *page.texture;
      decoded += texture.Bytes();
      // Starting from the frame just ended, with a strict comparison, spares the pages used in it,
      // even when they alone exceed the room.
      const long limit = oldest ? oldest->texture->LastUsed() : frame;
      if (texture.Bytes() > 0 && texture.LastUsed() < limit) oldest = &page;
    }
    if (decoded <= room || !oldest) return;
    // The new texture counts 0 bytes until it is decoded, so each turn frees one page and the loop
    // ends.
    Renew(*oldest);
  }
}

// Hidden screens keep their pictures, so these get a texture that is not decoded yet.
void Sprites::Renew(Page& page) {
  const bool hasHalf = !page.halfFile.empty();
  page.texture->Wait();
  page.texture =
      std::make_shared<Texture>(life_, hasHalf && isHalfEnough_ ? page.halfFile : page.file);
  // Find hands out these same objects, so whoever holds one draws from the new texture without
  // asking again.
  for (TexturePicture* picture : page.pictures) {
    picture->texture = page.texture;
    if (!hasHalf) continue;
    const float shrink = isHalfEnough_ ? 2 : 1;
    // Place and size stay, so the picture covers the same area from fewer pixels: one 101 wide
    // reads 50 from its half file.
    picture->source = {0, 0, std::floor(picture->size.x / shrink),
                       std::floor(picture->size.y / shrink)};
  }
}
