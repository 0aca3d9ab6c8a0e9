#pragma once

#include <string>
#include <string_view>

#include "base/coroutine_runner.h"
#include "items/view/quest_item_color.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// What a slot of the player's shows; an empty one nothing.
struct StoredItemLook {
  std::string sprite;
  std::string backpackSprite;  // of the bag that it is in
  QuestItemColor wanted = QuestItemColor::None;
  bool showsMaxLevel = false;
};

// One slot of the storage: the player's, the next one for sale, or a later one.
class InventoryEntryUIView : public View {
 public:
  using View::View;

  void SetAsAvailable(const StoredItemLook& look);
  void SetAsLocked(std::string_view price);
  void SetAsUnavailable() { ShowOnly(*unavailable_); }
  void SetBuyButtonInteractable(bool isInteractable) { buy_->SetInteractable(isInteractable); }

  void AnimatePurchase() { purchase_.Start(PlayPurchase(this)); }  // of one that is available now
  void DisableAnimation();

  Event<> OnClick;  // only while it holds an item
  Event<> OnClickBuy;

  void OnCreated() override;

 private:
  static Routine PlayPurchase(Ref<InventoryEntryUIView> self);
  void ShowOnly(const Object& state);

  Part<Button> available_{*this, "stored"};
  Part<Button> buy_{*this, "buy"};
  Part<Object> unavailable_{*this, "closed"};
  Part<Image> icon_{*this, "icon"};
  Part<Image> backpack_{*this, "backpack"};
  Part<Object> partlyWanted_{*this, "partlyWanted"};
  Part<Object> wanted_{*this, "wanted"};
  Part<Object> check_{*this, "check"};
  Part<Object> maxLevel_{*this, "maxLevel"};
  Part<Text> price_{*this, "price"};
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  UniqueCoroutine purchase_{*this};
};
