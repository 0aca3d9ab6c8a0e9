// Packs the pictures that the game names into pages. Small ones share a few; a large one has a page
// to itself, so that a screen decodes only those that it shows.
//   pack_atlas ASSETS EMOJI OUT
// Writes OUT/atlas0.webp ... and OUT/sprites.txt, one line a sprite:
//   name page x y width height trimLeft trimTop fullWidth fullHeight
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>
#include <future>
#include <map>
#include <stdexcept>

#include "../text_files.h"
#include "picture.h"

namespace fs = std::filesystem;

namespace {

constexpr int kPageSize = 1024;  // several are decoded at the same time
constexpr int kSpace = 2;        // between sprites, or neighbours shine through when scaled
constexpr int kMostSharedPixels = 128 * 128;
constexpr int kWriters = 8;

const std::string kItemPrefix = "Item-";
const std::string kOpened = "-open";  // behind the code of luggage

const std::map<std::string, int> kSizes = {{"small", 48}, {"normal", 116}, {"large", 256}};

struct Sprite {
  PixelPicture picture;
  Area visible;  // without its invisible border
  int page = 0;
  Area place;

  bool IsLarge() const { return visible.width * visible.height > kMostSharedPixels; }
};

struct Request {
  std::string picture;  // a code of the emoji set
  std::string name;     // empty: under its code only
  std::vector<std::string> sizes;
};

std::vector<Request> ReadRequests(const fs::path& assets) {
  std::vector<Request> requests;
  std::vector<std::string> sizes;  // of the group
  for (const std::string& line : ReadLines(assets / "Pictures/names.txt")) {
    std::vector<std::string> words = SplitWords(line);
    if (words.empty()) continue;
    if (line.front() == '[') {
      sizes.assign(words.begin() + 1, words.end());
      for (const std::string& size : sizes) {
        if (!kSizes.contains(size)) throw std::runtime_error("names.txt: no size " + size);
      }
      continue;
    }
    if (words.size() != 2 || sizes.empty()) {
      throw std::runtime_error("names.txt: cannot read \"" + line + "\"");
    }
    requests.push_back({words[1], words[0], sizes});
  }
  for (const CsvTable::Row& item : CsvTable(assets / "Content/items.csv").Rows()) {
    const std::string& art = item.at("art");
    if (art.starts_with(kItemPrefix)) continue;  // one of our own pictures
    requests.push_back({art, kItemPrefix + item.at("id"), {"normal", "large"}});
    if (item.at("kind") != "ChestSource") continue;
    requests.push_back({art + kOpened, "OpenChest-" + item.at("id"), {"normal", "large"}});
  }
  return requests;
}

// Open luggage leans a little, and sparkles.
PixelPicture OpenLuggage(const PixelPicture& closed, const PixelPicture& sparkles) {
  const double size = closed.width;
  return Compose(
      closed.width, closed.height,
      {{closed, 0.48 * size, 0.53 * size, 0.92, -6}, {sparkles, 0.74 * size, 0.26 * size, 0.5, 0}});
}

// The head is large enough to hide the one that the body came with.
PixelPicture HeadOnBody(const PixelPicture& head, const PixelPicture& body) {
  const double size = body.width;
  return Compose(
      body.width, body.height,
      {{body, 0.5 * size, 0.55 * size, 0.886, 0}, {head, 0.5 * size, 0.39 * size, 0.72, 0}});
}

PixelPicture LoadEmoji(const fs::path& folder, const std::string& code) {
  const auto load = [&](const std::string& file) { return LoadWebp(folder / (file + ".webp")); };
  if (code.ends_with(kOpened)) {
    return OpenLuggage(load(code.substr(0, code.size() - kOpened.size())), load("2728"));
  }
  if (const size_t plus = code.find('+'); plus != std::string::npos) {
    return HeadOnBody(load(code.substr(0, plus)), load(code.substr(plus + 1)));
  }
  return load(code);
}

// The SVG files, but for the backdrops, which are too large to be packed.
std::vector<fs::path> OwnPictures(const fs::path& folder) {
  std::vector<fs::path> files;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
    const fs::path& file = entry.path();
    if (file.extension() == ".svg" && file.parent_path().filename() != "Backdrops") {
      files.push_back(file);
    }
  }
  std::ranges::sort(files);
  return files;
}

// Fills pages with sprites, row by row.
class Pages {
 public:
  void Begin(int width = kPageSize) {
    pages_.emplace_back(width, kPageSize);
    x_ = y_ = kSpace;
    rowHeight_ = 0;
  }

  void Place(Sprite& sprite) {
    const Area& visible = sprite.visible;
    if (x_ + visible.width + kSpace > kPageSize) {
      x_ = kSpace;
      y_ += rowHeight_ + kSpace;
      rowHeight_ = 0;
    }
    if (y_ + visible.height + kSpace > kPageSize) Begin();
    PixelPicture& page = pages_.back();
    for (int row = 0; row < visible.height; ++row) {
      std::copy_n(&sprite.picture.At(visible.x, visible.y + row), visible.width,
                  &page.At(x_, y_ + row));
    }
    sprite.page = static_cast<int>(pages_.size()) - 1;
    sprite.place = {x_, y_, visible.width, visible.height};
    x_ += visible.width + kSpace;
    rowHeight_ = std::max(rowHeight_, visible.height);
    page.height = y_ + rowHeight_ + kSpace;  // the rest stays empty and is cut off at the end
  }

  std::vector<PixelPicture> Finish() {
    for (PixelPicture& page : pages_) {
      page.pixels.resize(static_cast<size_t>(page.width) * page.height);
      SpreadEdgeColors(page);
    }
    return std::move(pages_);
  }

 private:
  std::vector<PixelPicture> pages_;
  int x_ = 0, y_ = 0, rowHeight_ = 0;
};

class Atlas {
 public:
  void AddOwnPictures(const fs::path& folder) {
    for (const fs::path& file : OwnPictures(folder)) {
      const std::string name = file.stem();
      Add(name + "@normal", RenderSvg(file));
      AddName(name, name, {"normal"});
      if (name.starts_with(kItemPrefix)) names_[name + "@large"] = name + "@normal";
    }
  }

  void AddEmoji(const fs::path& folder, const std::vector<Request>& requests) {
    std::map<std::string, std::vector<std::string>> sizesOf;
    for (const Request& request : requests) {
      if (!request.name.empty()) AddName(request.name, request.picture, request.sizes);
      std::vector<std::string>& sizes = sizesOf[request.picture];
      PixelPicture original;
      for (const std::string& size : request.sizes) {
        if (std::ranges::count(sizes, size) > 0) continue;
        sizes.push_back(size);
        if (original.width == 0) original = LoadEmoji(folder, request.picture);
        const int pixels = kSizes.at(size);
        Add(request.picture + "@" + size,
            pixels < original.width ? Shrink(original, pixels, pixels) : original);
      }
    }
    for (const auto& [code, sizes] : sizesOf) AddName(code, code, sizes);
  }

  void Save(const fs::path& out) {
    const std::vector<PixelPicture> pages = Pack();
    std::atomic<size_t> next = 0;
    const auto write = [&] {
      for (size_t i = next++; i < pages.size(); i = next++) {
        SaveWebp(pages[i], out / ("atlas" + std::to_string(i) + ".webp"));
      }
    };
    std::vector<std::future<void>> writers(kWriters);
    for (std::future<void>& writer : writers) writer = std::async(std::launch::async, write);
    for (std::future<void>& writer : writers) writer.get();
    SaveList(out / "sprites.txt");
  }

 private:
  void Add(const std::string& key, PixelPicture picture) {
    const Area visible = VisibleArea(picture);
    if (std::max(visible.width, visible.height) > kPageSize - 2 * kSpace) {
      throw std::runtime_error(key + " is too large for the atlas: it belongs into Backdrops");
    }
    order_.push_back(&(sprites_[key] = {std::move(picture), visible, 0, {}}));
  }

  // The plain name means the normal size, or the only one there is.
  void AddName(const std::string& name, const std::string& picture,
               const std::vector<std::string>& sizes) {
    const bool hasNormal = std::ranges::count(sizes, "normal") > 0;
    const std::string plain = picture + "@" + (hasNormal ? "normal" : sizes.back());
    if (!names_.emplace(name, plain).second) {
      throw std::runtime_error("two pictures are called " + name);
    }
    for (const std::string& size : sizes) names_[name + "@" + size] = picture + "@" + size;
  }

  // The small ones first, from the tallest down.
  std::vector<PixelPicture> Pack() {
    std::ranges::stable_sort(order_, [](const Sprite* left, const Sprite* right) {
      if (left->IsLarge() != right->IsLarge()) return right->IsLarge();
      return left->visible.height > right->visible.height;
    });
    Pages pages;
    pages.Begin();
    for (Sprite* sprite : order_) {
      if (sprite->IsLarge()) pages.Begin(sprite->visible.width + 2 * kSpace);
      pages.Place(*sprite);
    }
    return pages.Finish();
  }

  void SaveList(const fs::path& file) const {
    std::ofstream list(file);
    for (const auto& [name, key] : names_) {
      const Sprite& sprite = sprites_.at(key);
      const Area& place = sprite.place;
      list << name << ' ' << sprite.page << ' ' << place.x << ' ' << place.y << ' ' << place.width
           << ' ' << place.height << ' ' << sprite.visible.x << ' ' << sprite.visible.y << ' '
           << sprite.picture.width << ' ' << sprite.picture.height << '\n';
    }
    if (!list.flush()) throw std::runtime_error("cannot write " + file.string());
  }

  std::map<std::string, Sprite> sprites_;     // by "picture@size"
  std::vector<Sprite*> order_;                // as they are packed
  std::map<std::string, std::string> names_;  // every name under which a sprite is found
};

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::fprintf(stderr, "usage: pack_atlas ASSETS EMOJI OUT\n");
    return 2;
  }
  try {
    const fs::path assets = arguments[1];
    Atlas atlas;
    atlas.AddOwnPictures(assets / "Pictures");
    atlas.AddEmoji(arguments[2], ReadRequests(assets));
    atlas.Save(arguments[3]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "pack_atlas: %s\n", error.what());
    return 1;
  }
}
