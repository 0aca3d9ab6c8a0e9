/*
 * Turns a reward into something a screen can draw. LiveOpsRewardPictures finds the name of its
 * sprite, and RewardElementUIView puts such a name and a finished amount text into its parts, so
 * the view needs no database.
 */
#pragma once

#include <string>
#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

class BoardItemDatabase;
struct CardPackDatabase;
struct GenericRewardSettings;

// What the screens of events show of a reward.
class LiveOpsRewardPictures {
 public:
  LiveOpsRewardPictures(const BoardItemDatabase& items, const CardPackDatabase& packs)
      : items_(items), packs_(packs) {}

  std::string SpriteOf(const GenericRewardSettings& reward) const;
  std::string LargeSpriteOf(const GenericRewardSettings& reward) const;

 private:
  // Both databases are held by reference and must outlive this object.
  const BoardItemDatabase& items_;
  const CardPackDatabase& packs_;
};

// One reward: its picture and its amount.
class RewardElementUIView : public View {
 public:
  using View::View;

  void Setup(std::string_view icon, std::string_view amount) {
    itemIcon_->SetSprite(icon);
    itemAmount_->SetText(amount);
  }

 private:
  Part<Image> itemIcon_{*this, "itemIcon"};
  Part<Text> itemAmount_{*this, "itemAmount"};
};
