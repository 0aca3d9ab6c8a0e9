/*
 * Declares how an empty generator is refilled for currency or an ad. A caller asks whether a way
 * is enabled, shows the price and then calls the matching recharge method, which checks the
 * conditions again. The model reaches saved state, settings and the board through references, and
 * keeps for itself the chosen ad settings, the price override, the reset timer and the price
 * watch. The events tell listeners when to ask anew.
 */
#pragma once

#include <optional>

#include "base/coroutine_runner.h"
#include "board/cells/board_item_model.h"
#include "config/settings.h"
#include "economy/resets/reset_type_container.h"
#include "economy/wallets/absolute_currency.h"
#include "items/generators/source_refresh_settings.h"

class BaseSourceItemModel;
class BoardGrid;
class IAdManager;
class IAnalyticsManager;
class ICurrencySpentAnalytics;
class ISoundEffectsModel;
class IUserAdOverrideManagerModel;

// Refills an empty generator for gems, the fewer the sooner it would be full by itself. Where they
// are few enough, an ad will do, some times a day.
class ISourceRefreshModel : public Referable {
 public:
  virtual ~ISourceRefreshModel() = default;

  virtual bool IsCurrencyRechargeEnabled(const BoardItemModel& item) const = 0;
  // Falls while the generator recharges, so a price once read grows stale.
  virtual AbsoluteCurrency GetCurrencyRefreshPrice(const BoardItemModel& item) const = 0;
  // For the price that he has seen. False: refused, nothing changed.
  [[nodiscard]] virtual bool RechargeByCurrency(BoardItemModel& item, CurrencyInfo price) = 0;
  virtual float GetCurrencyRechargeCount(const BaseSourceItemModel& source) const = 0;  // charges

  // Lessons set a price of their own.
  virtual std::optional<int> RechargeCostOverride() const = 0;
  // An empty optional brings the computed price back; 0 is a price like another, and rules out an
  // ad.
  virtual void SetRechargeCostOverride(std::optional<int> price) = 0;

  virtual bool IsAdRechargeEnabled(const BoardItemModel& item) const = 0;
  virtual void RechargeByAd(BoardItemModel& item) = 0;  // throws where no ad may pay for it
  // In charges too, and not capped by what the generator can hold.
  virtual float GetAdRechargeCount(const BaseSourceItemModel& source) const = 0;
  virtual int AdLimit() const = 0;
  virtual bool HasAvailableAdUses() const = 0;
  virtual TimeSpan AdRechargeTimeLeft() const = 0;
  virtual void ResetAdUses() = 0;

  // Looks at the price of one generator every second.
  virtual void StartDynamicPricePerTimeRoutine(BoardItemModel& item) = 0;
  virtual void StopDynamicPricePerTimeRoutine() = 0;

  Event<> OnRechargeCostUpdated;         // another override, or the ads are back
  Event<> OnRechargeCostPerTimeUpdated;  // the price that is looked at has changed
  Event<> OnRefilledByAd;
  Event<> OnAdLimitReached;
};

class SourceRefreshModel final : public ISourceRefreshModel {
 public:
  SourceRefreshModel(SourceRefreshData& data, const ISettings<SourceRefreshSettings>& settings,
                     BoardGrid& grid, IWalletsProvider& wallets, IAdManager& ads,
                     const IUserAdOverrideManagerModel& adProfile, ISoundEffectsModel& sounds,
                     IAnalyticsManager& analytics, ICurrencySpentAnalytics& spending,
                     ICoroutineRunner& runner, const IDateTimeProvider& clock);
  // Not part of the interface, and not called by the constructor: until it first runs, directly or
  // through a settings update, AdLimit comes from a default SourceAdSettings.
  void ChooseAdSettings();

  bool IsCurrencyRechargeEnabled(const BoardItemModel& item) const override;
  AbsoluteCurrency GetCurrencyRefreshPrice(const BoardItemModel& item) const override;
  [[nodiscard]] bool RechargeByCurrency(BoardItemModel& item, CurrencyInfo price) override;
  float GetCurrencyRechargeCount(const BaseSourceItemModel& source) const override;
  std::optional<int> RechargeCostOverride() const override { return costOverride_; }
  void SetRechargeCostOverride(std::optional<int> price) override;

  bool IsAdRechargeEnabled(const BoardItemModel& item) const override;
  void RechargeByAd(BoardItemModel& item) override;
  float GetAdRechargeCount(const BaseSourceItemModel& source) const override;
  int AdLimit() const override { return adSettings_.adLimit; }
  // A changed limit takes effect at once, even when it is below the count already used.
  bool HasAvailableAdUses() const override { return data_.adPurchaseCount < AdLimit(); }
  TimeSpan AdRechargeTimeLeft() const override { return adReset_.TimeLeft(); }
  // Leaves the count alone; the OnResetTimeReached handler set up in the constructor brings it to
  // 0.
  void ResetAdUses() override { adReset_.ForceExpireTimer(); }

  void StartDynamicPricePerTimeRoutine(BoardItemModel& item) override;
  void StopDynamicPricePerTimeRoutine() override { pricing_.Stop(); }

 private:
  // Both ways to pay ask this before anything is taken from the player.
  bool CanRefill(const BoardItemModel& item, float stacks) const;
  int PriceOf(const BoardItemModel& item) const;
  bool MayAnAdPayFor(const BoardItemModel& item) const;
  void RefillForAd(ItemUniqueId uniqueId);
  void Refill(const BoardItemModel& item, float stacks);
  Routine WatchPrice(Ref<BoardItemModel> item);

  // This and the references below must outlive the model; the count in data_ is written in place.
  SourceRefreshData& data_;
  const ISettings<SourceRefreshSettings>& settings_;
  BoardGrid& grid_;
  IWalletsProvider& wallets_;
  IAdManager& ads_;
  const IUserAdOverrideManagerModel& adProfile_;
  ISoundEffectsModel& sounds_;
  IAnalyticsManager& analytics_;
  ICurrencySpentAnalytics& spending_;
  SourceAdSettings adSettings_;
  std::optional<int> costOverride_;
  ResetTypeContainer adReset_;
  UniqueCoroutine pricing_;
  // Declared last, so destroyed first: the handlers capture this and use the members above.
  Subscriptions subscriptions_;
};
