/*
 * Holds the named parts of an order card and the Content that Show spreads over them.
 */
#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// A card that says who wants which items.
class DemoOrder : public View {
 public:
  using View::View;

  // The names are views that need to live for the call to Show: Image copies a sprite's name into
  // its own string.
  struct Content {
    std::string_view who;
    std::string_view first;
    std::string_view second;  // may be empty
    int price = 0;            // above 0: everything is there
  };
  void Show(const Content& content);

 private:
  Part<Image> who_{*this, "who"};
  Part<Object> first_{*this, "first"};
  Part<Image> firstItem_{*this, "firstItem"};
  Part<Text> firstAmount_{*this, "firstAmount"};
  Part<Object> second_{*this, "second"};
  Part<Image> secondItem_{*this, "secondItem"};
  Part<Text> secondAmount_{*this, "secondAmount"};
  Part<Object> price_{*this, "price"};
  Part<Text> priceAmount_{*this, "priceAmount"};
};
