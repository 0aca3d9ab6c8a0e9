#pragma once

#include <deque>
#include <optional>

#include "base/coroutine_runner.h"
#include "hud/item_earned.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "toolkit/lazy.h"

class ISoundEffectsModel;

// The picture of one bought thing. Each kind has a place of its own in the template.
class BoughtThingView : public View {
 public:
  using View::View;

  void ShowItem(std::string_view sprite);
  void ShowIAP(std::string_view sprite);
  void ShowBundle(std::string_view sprite);
  void ShowPortraitBundle(std::string_view sprite);

 private:
  void Show(const Object& place, const Ref<Image>& picture, std::string_view sprite);

  Part<Object> itemContainer_{*this, "itemContainer"};
  Part<Object> iapContainer_{*this, "iapContainer"};
  Part<Object> bundleCard_{*this, "bundleCard"};
  Part<Object> portraitBundleCard_{*this, "portraitBundleCard"};
  Part<Image> itemIcon_{*this, "itemIcon"};
  Part<Image> iapItemIcon_{*this, "iapItemIcon"};
  Part<Image> bundleIcon_{*this, "bundleIcon"};
  Part<Image> portraitBundleIcon_{*this, "portraitBundleIcon"};
};

// "It's yours": one card over the whole screen.
class EarnedItemView : public View {
 public:
  using View::View;

  void Setup(const EarnableItem& item);
  Vec2 PlaceOfThing() const { return thing_->GetObject().WorldCenter(); }
  Ending Open();
  Ending Close() { return animation_->Play("Hide"); }
  const Event<>& OnClick() const { return tapCatcher_->OnClick; }

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Button> tapCatcher_{*this, "tapCatcher"};
  Part<BoughtThingView> thing_{*this, "thing"};
};

// Shows what was bought, one card after the other. A tap brings the next one, once the card has
// opened. A new thing does that too while the last card stands there.
class ItemEarnedController {
 public:
  ItemEarnedController(IItemEarnedModel& model, const ILazy<Ref<EarnedItemView>>& view,
                       ISoundEffectsModel& sounds, ICoroutineRunner& runner);

 private:
  void HandleShow();
  void HandleClick();
  void Advance();
  static Routine ShowNext(ItemEarnedController& self);

  IItemEarnedModel& model_;
  const ILazy<Ref<EarnedItemView>>& view_;
  ISoundEffectsModel& sounds_;
  std::deque<EarnableItem> waiting_;
  EarnableItem shown_;
  bool isShown_ = false;
  bool canClose_ = false;
  UniqueCoroutine animation_;
  Subscriptions subscriptions_;
};
