#pragma once

#include <optional>

#include "config/settings.h"
#include "economy/wallets/absolute_currency.h"

class BoardItemModel;
class IAnalyticsManager;
class ISoundEffectsModel;
struct HardCurrencySettings;

// Sells the rest of the wait for a piece of luggage.
class IChestSpeedUpModel {
 public:
  virtual ~IChestSpeedUpModel() = default;

  virtual bool HasPrice(const BoardItemModel& item) const = 0;  // else asking for it throws
  virtual AbsoluteCurrency GetSpeedUpPrice(const BoardItemModel& item) const = 0;
  // For the price that he has seen. False: refused, nothing changed.
  [[nodiscard]] virtual bool SpeedUpChestOpening(BoardItemModel& item, CurrencyInfo price) = 0;

  std::optional<int> speedupCostOverride;  // a lesson's
};

class ChestSpeedUpModel final : public IChestSpeedUpModel {
 public:
  ChestSpeedUpModel(const ISettings<HardCurrencySettings>& settings, IWalletsProvider& wallets,
                    IAnalyticsManager& analytics, ISoundEffectsModel& sounds)
      : settings_(settings), wallets_(wallets), analytics_(analytics), sounds_(sounds) {}

  bool HasPrice(const BoardItemModel& item) const override;
  AbsoluteCurrency GetSpeedUpPrice(const BoardItemModel& item) const override;
  [[nodiscard]] bool SpeedUpChestOpening(BoardItemModel& item, CurrencyInfo price) override;

 private:
  float GemsAMinute(const BoardItemModel& item) const;

  const ISettings<HardCurrencySettings>& settings_;
  IWalletsProvider& wallets_;
  IAnalyticsManager& analytics_;
  ISoundEffectsModel& sounds_;
};
