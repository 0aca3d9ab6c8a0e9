#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"

struct BundleProductSettings {
  int bundleId = {};
  std::string localization = {};  // the term of its name
  std::string productId = {};
  std::string fakeProductId = {};  // its price is shown struck out; empty: none is

  bool operator==(const BundleProductSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &BundleProductSettings::bundleId},
             Field{"localization", &BundleProductSettings::localization},
             Field{"productId", &BundleProductSettings::productId},
             Field{"fakeProductId", &BundleProductSettings::fakeProductId});
};

// By which product the store sells each bundle.
struct BundlePropertySettings {
  std::vector<BundleProductSettings> bundleProducts = {};

  void OnDeserialized() const;  // refuses a bundle that is listed twice

  const BundleProductSettings* TryGetBundleProduct(int bundleId) const;  // null is logged

  bool operator==(const BundlePropertySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleSettings", &BundlePropertySettings::bundleProducts});
};

using RemoteBundlePropertySettings = RemoteFacade<BundlePropertySettings, "bundlePropertySettings">;
