#pragma once

#include <vector>

#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "ui/view/widgets/item_product_ui_view.h"

// One box with what lies in it. Only the first has a button, the others wear their price.
class FindingsEventPackUIView : public View {
 public:
  using View::View;

  std::vector<ItemProductUIView*> Items() const { return items_->Collect<ItemProductUIView>(); }
  void SetItemCount(int count);  // a single one is shown larger; 0: emptied
  void SetPrice(const std::string& text, ButtonColors color, bool canBuy);
  void SetArrowActive(bool isActive) { arrow_->SetActive(isActive); }
  Ref<ColoredButtonUI> PurchaseButton() const { return purchaseButton_; }

 private:
  Part<Object> items_{*this, "items"};
  Part<Object> arrow_{*this, "arrowObj"};
  OptionalPart<ColoredButtonUI> purchaseButton_{*this, "purchaseButton"};
  OptionalPart<Text> priceTag_{*this, "priceTag"};
};

class FindingsEventUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "findings-event-end-ui-view"; }
  bool CloseEverythingOnTop() const override { return false; }  // another event's end may refuse

  std::vector<FindingsEventPackUIView*> Packs() const {
    return {selectedPack_.Get(), secondPack_.Get(), thirdPack_.Get()};
  }

  Part<Text> timerText{*this, "timerText"};
  Part<Object> miniPack{*this, "miniPack"};  // there are more than can be seen
  Part<Object> noPacksDescription{*this, "noPacksDescription"};
  Part<ClipPlayer> boxes{*this, "boxes"};

 private:
  Part<FindingsEventPackUIView> selectedPack_{*this, "selectedPack"};
  Part<FindingsEventPackUIView> secondPack_{*this, "secondPack"};
  Part<FindingsEventPackUIView> thirdPack_{*this, "thirdPack"};
};
