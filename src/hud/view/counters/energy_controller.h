#pragma once

#include "base/date_time.h"
#include "hud/view/counters/top_bar_element_controller.h"

class IEnergyModel;
class IInfiniteEnergyModel;
enum class EnergyRestoreSource;

// The energy with its countdown, or the tea with its own.
class EnergyController : public CountingElementController {
 public:
  EnergyController(EnergyView& view, const CollectibleArrivals& arrivals,
                   const IEnergyModel& model);

  void Initialize();
  void SetInfiniteEnergyModel(const IInfiniteEnergyModel& tea);  // of each map
  void SetViewInteractable(bool isInteractable) override;
  void ShowWhetherForSale();

 private:
  int Amount() const override;
  void Show(int amount) override;
  void HandleEnergyRestored(EnergyRestoreSource source);
  void ShowTea(bool isActive);
  void ShowCountdown(TimeSpan left);
  void EvaluateVisibility();

  const IEnergyModel& model_;
  Ref<EnergyView> view_;
  bool isAllowed_ = true;  // by those who switch all bars off
  bool hasTea_ = false;
  Subscriptions modelChanges_;
  Subscriptions teaChanges_;
};
