#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// One thing that may drop: a question mark, or its picture, perhaps behind a cobweb.
class DropContentEntryView : public View {
 public:
  using View::View;

  void ActivateUndiscoveredState() { Show(false, {}, false); }
  void ActivateDiscoveredState(std::string_view sprite, bool isLocked) {
    Show(true, sprite, isLocked);
  }

  int itemId = 0;
  Event<int> OnInfoClick;  // its item

  void OnCreated() override;

 private:
  void Show(bool isDiscovered, std::string_view sprite, bool isLocked);

  Part<Button> openState_{*this, "openState"};
  Part<Object> closeState_{*this, "closeState"};
  Part<Image> itemImage_{*this, "item"};
  Part<Object> cobweb_{*this, "cobweb"};
};

// A heading with rows of them, for screens that list what something holds.
class DropContentUIView : public View {
 public:
  using View::View;

  void SetText(std::string_view text) { dropFieldText_->SetText(text); }
  DropContentEntryView& AddEntry();

 private:
  Part<Text> dropFieldText_{*this, "text"};
  Part<Object> rowsContainer_{*this, "rows"};
};
