#pragma once

#include "shop/view/shop_sections.h"
#include "toolkit/lazy.h"
#include "ui/non_stackable_ui.h"

class ISoundEffectsModel;
class IShopModel;
class OpenShopModel;
class ShopStateProvider;
class ShopView;

// Opens the shop's screen whenever the shop opens, with the sections that the player may see.
class ShopController : public INonStackableUI {
 public:
  ShopController(IShopModel& shop, const ShopStateProvider& state, OpenShopModel& button,
                 const ILazy<Ref<ShopView>>& view, const ShopSectionRows& rows,
                 ISoundEffectsModel& sounds, NonStackableUIController& others);

  void Close() override;

 private:
  struct Section {
    ShopSection section;
    ShopSectionParts parts;
  };

  void SetupView();
  void HandleOpened(std::optional<ShopSection> section);
  void Enable();
  void Disable();
  void ShowSections();

  IShopModel& shop_;
  OpenShopModel& button_;
  const ILazy<Ref<ShopView>>& view_;
  const ShopSectionRows& rows_;
  ISoundEffectsModel& sounds_;
  std::vector<Section> sections_;  // as they stand in the shop
  Subscriptions subscriptions_;
};
