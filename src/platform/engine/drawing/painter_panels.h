#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "platform/engine/drawing/skins.h"

class Picture;
struct RendererLife;

// Painted skins, remembered by name and size: a popup that opens again costs nothing.
class Panels {
 public:
  Panels(std::shared_ptr<RendererLife> life, const std::vector<std::string>& assetFolders)
      : life_(std::move(life)), skins_(assetFolders) {}

  // Null: no such skin, or a size that nobody can want.
  std::shared_ptr<const Picture> Find(std::string_view name, Vec2 size, float scale);

 private:
  std::shared_ptr<const Picture> Paint(const SkinLook& look, Vec2 size, float scale);

  std::shared_ptr<RendererLife> life_;
  Skins skins_;
  std::map<std::tuple<const SkinLook*, float, float, float>, std::shared_ptr<const Picture>>
      painted_;
  std::size_t pixels_ = 0;
};
