/*
 * Opens and closes the shop by its button. Each action changes the shop's state first and then
 * lets the base button follow; while the shop is not enabled, neither happens.
 */
#include "hud/open_shop_model.h"

#include "economy/shop/shop_state_provider.h"
#include "economy/unlocks/feature_unlocks.h"

bool OpenShopModel::IsEnabled() const {
  // Before the first map has brought its unlocks, the shop counts as locked.
  return featureUnlock_ && featureUnlock_->IsBoardFeatureEnabled(BoardFeature::Shop);
}

void OpenShopModel::Toggle() {
  if (!IsEnabled()) return;
  shopState_.IsOpen() ? shopState_.SetAsClosed() : shopState_.SetAsOpen();
  BaseHUDButtonModel::Toggle();
}

void OpenShopModel::Open() {
  if (!IsEnabled()) return;
  shopState_.SetAsOpen();
  BaseHUDButtonModel::Open();
}

void OpenShopModel::Close() {
  if (!IsEnabled()) return;
  shopState_.SetAsClosed();
  BaseHUDButtonModel::Close();
}

void OpenShopModel::UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks) {
  featureUnlock_ = unlocks;
}
