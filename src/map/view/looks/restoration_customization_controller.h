#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "map/act_id.h"
#include "toolkit/lazy.h"
#include "ui/ui_hold.h"

class ActRestorationCustomizableState;
class ActRestorationView;
class ICameraDrag;
class ICurrencyWalletModel;
class IWalletsProvider;
class LocalizationProvider;
class Object;
class PersistentUIAnimation;
class RestorationCustomizationModel;
class RestorationCustomizationUIView;
class ShopStateProvider;
struct CustomizationDatabase;

// Lets the player choose the look of a place, and shows each that he taps on the place itself. In
// its act he has to choose; later, on the map, he may leave it as it is.
class RestorationCustomizationController {
 public:
  RestorationCustomizationController(const ILazy<Ref<RestorationCustomizationUIView>>& view,
                                     RestorationCustomizationModel& model, ICameraDrag& camera,
                                     const CustomizationDatabase& patterns,
                                     IWalletsProvider& wallets, const ShopStateProvider& shop,
                                     const LocalizationProvider& texts,
                                     PersistentUIAnimation& bars);

  void Initialize();
  // `preselect` is 0 where nothing was chosen before.
  void ShowOptions(ActRestorationView& place, ActId act, int preselect, bool resetZoomAtEnd);
  void Leave();  // where he may

  // For the flight of the gems.
  Object& CenterScreen() const;
  void DisableContent();

  Event<int> OnCustomizationConfirmed;  // the uid, saved and shown
  Event<> OnCustomizationScreenShow;
  Event<> OnCustomizationScreenHide;

 private:
  RestorationCustomizationUIView& Screen() const { return *view_.Value(); }
  void Fill(const ActRestorationCustomizableState& options);
  void Open();
  void HandleOptionClicked(int uid);
  void ShowSelection();
  void Purchase();
  void HandleSaved();
  void HandleClosed();
  void End();

  const ILazy<Ref<RestorationCustomizationUIView>>& view_;
  RestorationCustomizationModel& model_;
  ICameraDrag& camera_;
  const CustomizationDatabase& patterns_;
  ICurrencyWalletModel& gems_;
  const ShopStateProvider& shop_;
  const LocalizationProvider& texts_;
  Ref<PersistentUIAnimation> bars_;
  UIHold barsInput_;
  const float startZoom_;

  Ref<ActRestorationView> place_;
  bool resetZoomAtEnd_ = false;
  Subscriptions whileOpen_;
  Subscription saves_;
};
