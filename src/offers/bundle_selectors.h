#pragma once

#include <memory>
#include <vector>

#include "offers/bundle_selector_model.h"

class BundleChoices;
class CustomOfferLinker;
class LiveOpsBundles;
class OrderBundles;

// One selector for each type of offers; a new type is a row here.
class BundleSelectors {
 public:
  BundleSelectors(const BundleSelectorModel::Tools& tools, const BundleChoices& catalogs,
                  const OrderBundles& orders, const CustomOfferLinker& linker,
                  const LiveOpsBundles& liveOps);

  void Initialize();

  BundleSelectorModel& Get(BundleType type) const;

 private:
  std::vector<std::unique_ptr<BundleSelectorModel>> selectors_;
};
