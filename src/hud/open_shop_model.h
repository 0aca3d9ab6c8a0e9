#pragma once

#include "ui/hud_button_model.h"

class IFeatureUnlockModel;
class ShopStateProvider;

// The shop's button. It does nothing while the shop is locked.
class OpenShopModel : public BaseHUDButtonModel {
 public:
  explicit OpenShopModel(ShopStateProvider& shopState) : shopState_(shopState) {}

  bool IsEnabled() const;
  void Toggle() override;
  void Open() override;
  void Close() override;
  void UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks);  // of each map

 private:
  ShopStateProvider& shopState_;
  Ref<const IFeatureUnlockModel> featureUnlock_;
};
