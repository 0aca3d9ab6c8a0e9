#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/scope.h"
#include "economy/shop/shop_section.h"
#include "platform/engine/scene/view.h"
#include "toolkit/view/view_registration.h"

// One section on the shelves of the shop, hidden at first.
class IShopSectionView {
 public:
  virtual ~IShopSectionView() = default;

  virtual Object& Place() const = 0;         // the whole section
  virtual Object& ScrollTarget() const = 0;  // what shall be seen when the shop opens here
  virtual void SetActive(bool isActive) = 0;
  virtual void SetLoadingActive(bool isLoading) = 0;  // Toast counts, instead of what is for sale
};

// The usual one. Its template has "entriesContainer", and may have "loadingContainer" and
// "ScrollTarget".
class BaseShopSaleView : public View, public IShopSectionView {
 public:
  using View::View;

  Object& Place() const override { return GetObject(); }
  Object& ScrollTarget() const override;
  void SetActive(bool isActive) override { GetObject().SetActive(isActive); }
  void SetLoadingActive(bool isLoading) override;
  Object& EntriesContainer() const { return *entries_; }

 private:
  Part<Object> entries_{*this, "entriesContainer"};
  OptionalPart<Object> loading_{*this, "loadingContainer"};
  OptionalPart<Object> scrollTarget_{*this, "ScrollTarget"};
};

// The shop enables a section each time it opens, if it is open to the player, and disables all when
// it closes. The controller shows and hides its view.
class IShopSectionController {
 public:
  virtual ~IShopSectionController() = default;

  virtual void Enable() = 0;
  virtual void Disable() = 0;
};

struct ShopSectionParts {
  Ref<Object> place;
  IShopSectionView* view = nullptr;
  IShopSectionController* controller = nullptr;
};

struct ShopSectionRow {
  ShopSection section = {};
  std::function<ShopSectionParts(Object& shelves)> make;  // when the shop first opens
};

// What the shop can show. A feature adds its section in the map's `mapUiControllers` part of its
// install.cpp; where it stands, the layout says:
//
//   map.Add<ShopDailySaleController>();
//   map.Get<ShopSectionRows>().Add<DailySaleView, ShopDailySaleController>(
//       map, ShopSection::DailySale, "Shop/DailySaleView");
//
// The controller is made with its scope, and then given its view: SetView(DailySaleView&).
class ShopSectionRows {
 public:
  template <class SectionView, class Controller>
  void Add(Scope& map, ShopSection section, std::string viewTemplate) {
    rows_.push_back({section, [&map, viewTemplate = std::move(viewTemplate)](Object& shelves) {
                       auto& view = ResourceInstantiate<SectionView>(viewTemplate, shelves);
                       auto& controller = map.Get<Controller>();
                       controller.SetView(view);
                       return ShopSectionParts{view.Place(), &view, &controller};
                     }});
  }

  void Add(ShopSectionRow row) { rows_.push_back(std::move(row)); }  // one that is made otherwise

  const ShopSectionRow* Find(ShopSection section) const;  // null: nobody shows it

 private:
  std::vector<ShopSectionRow> rows_;
};
