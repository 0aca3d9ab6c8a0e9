#pragma once

#include "liveops/live_op.h"

struct LiveOpsSoftCurrencyParticipationSettings : BaseLiveOpsParticipationSettings {
  float pointsMultiplier = {};

  bool operator==(const LiveOpsSoftCurrencyParticipationSettings&) const = default;
  static constexpr auto fields = Fields(
      BaseLiveOpsParticipationSettings::fields,
      Field{"pointsMultiplier", &LiveOpsSoftCurrencyParticipationSettings::pointsMultiplier});
};

// Every coin that the player earns, wherever it comes from, is worth points. One that is taken back
// takes its points along, or a sale could be undone and made again for ever.
class LiveOpsSoftCurrencyParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  LiveOpsSoftCurrencyParticipationModel(const LiveOpsSoftCurrencyParticipationSettings& settings,
                                        LiveOpsPointsWalletModel& points, IWalletsProvider& wallets)
      : settings_(settings), points_(points), coins_(wallets.GetActiveSoftCurrencyWallet()) {}

  void Start() override;
  void Stop() override { subscriptions_.Cancel(); }

 private:
  void Earn(int coins);
  int PointsFor(int coins) const;

  const LiveOpsSoftCurrencyParticipationSettings& settings_;
  LiveOpsPointsWalletModel& points_;
  ICurrencyWalletModel& coins_;
  Subscriptions subscriptions_;
};
