#pragma once

#include <string>

#include "base/fields.h"

// By what the service knows the game. Never to be logged.
struct AttributionKeys {
  std::string apiKey = {};
  std::string apiSecret = {};
  std::string facebookAppId = {};

  static constexpr auto fields = Fields(Field{"attributionKey", &AttributionKeys::apiKey},
                                        Field{"attributionSecret", &AttributionKeys::apiSecret},
                                        Field{"socialAppId", &AttributionKeys::facebookAppId});
};

// What one ad has earned.
struct AdRevenue {
  std::string mediationPlatform;
  std::string currencyCode;
  double value = 0;
  std::string adUnitId;
  std::string networkName;
  std::string placementName;
  std::string adType;
};

// Knows from which advertisement a player came, and learns what he brings in.
class IAttributionService {
 public:
  virtual ~IAttributionService() = default;
  virtual void Start(const AttributionKeys& keys) = 0;
  virtual void RegisterForAdNetworks() = 0;

  // These may come before the start.
  virtual void LogEvent(const std::string& name) = 0;
  virtual void LogPurchase(const std::string& productId, double price,
                           const std::string& currencyCode, bool isRestored) = 0;
  virtual void LogAdRevenue(const AdRevenue& revenue) = 0;
};
