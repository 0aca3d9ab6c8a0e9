#pragma once

#include "ads/ad_manager.h"
#include "ads/ad_manager_initialization.h"
#include "base/ref.h"

class IShopEntrance;
class ITaskRunner;
class ITutorialStepStateProvider;

// Opens the network of ads for the start of the game, and lets ads load once the player can use
// them: after the first lesson, or as soon as the shop sells something for an ad.
class AdManagerInitializationModel : public IAdManagerInitializationModel, public Referable {
 public:
  AdManagerInitializationModel(IAdManager& ads, ITaskRunner& workers)
      : ads_(ads), workers_(workers) {}

  // Never fails, and waits no longer than some seconds: a late answer still brings the ads.
  Task<> Initialize() override;
  // Of the map that is played now; its shop may be missing.
  void UpdateDependencies(const ITutorialStepStateProvider& lessons, const IShopEntrance* shop);

 private:
  static Task<> Open(Ref<AdManagerInitializationModel> self, TaskSource<> answer);
  static Task<> GiveUpLater(ITaskRunner& workers, TaskSource<> answer);
  void TryLoadAds();
  bool CanUseAds() const;

  IAdManager& ads_;
  ITaskRunner& workers_;
  bool initialized_ = false;
  Task<> opening_;
  Task<> timeout_;
  Ref<const ITutorialStepStateProvider> lessons_;
  Ref<const IShopEntrance> shop_;
  Subscriptions conditions_;
};
