#pragma once

// Reports what the player has.
class IPlayerWalletAnalyticsModel {
 public:
  virtual ~IPlayerWalletAnalyticsModel() = default;
  virtual void SendAnalytics() = 0;
};
