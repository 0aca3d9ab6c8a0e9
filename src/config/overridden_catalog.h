#pragma once

#include <algorithm>
#include <memory>
#include <string>

#include "base/log.h"
#include "config/settings.h"

// A catalog in which the entries of a second one take the place of those with the same id. An
// override never adds an entry and never changes the order:
//   OverriddenCatalog<SMSCatalogSettings, &SMSCatalogSettings::sms, &SMSSettings::chatId>
// Where the overrides are a record of their own, it and its list are named last.
template <class Catalog, auto entries, auto id, class Overrides = Catalog,
          auto overrideEntries = entries>
class OverriddenCatalog : public ISettings<Catalog> {
 public:
  // `stray` is logged, with the id behind it, for an override that finds nothing to replace.
  OverriddenCatalog(const ISettings<Catalog>& catalog, const ISettings<Overrides>& overrides,
                    std::string stray)
      : catalog_(catalog), overrides_(overrides), stray_(std::move(stray)) {
    subscriptions_ += catalog.OnUpdate.Subscribe([this] { this->OnUpdate.Raise(); });
    subscriptions_ += overrides.OnUpdate.Subscribe([this] { this->OnUpdate.Raise(); });
  }

  // Looks at its sources each time: the switch to a test group's values is told to nobody.
  std::shared_ptr<const Catalog> Value() const override {
    const Sources sources = {catalog_.Value(), overrides_.Value()};
    if (sources != mergedFrom_) {
      merged_ = std::make_shared<const Catalog>(Merge(*sources.first, *sources.second));
      mergedFrom_ = sources;
    }
    return merged_;
  }

 private:
  using Sources = std::pair<std::shared_ptr<const Catalog>, std::shared_ptr<const Overrides>>;

  Catalog Merge(Catalog catalog, const Overrides& overrides) const {
    auto& list = catalog.*entries;
    for (const auto& replacement : overrides.*overrideEntries) {
      const auto last = std::find_if(list.rbegin(), list.rend(), [&](const auto& entry) {
        return entry.*id == replacement.*id;
      });
      if (last == list.rend()) {
        LogError("{} {}.", stray_, replacement.*id);
      } else {
        *last = replacement;
      }
    }
    return catalog;
  }

  const ISettings<Catalog>& catalog_;
  const ISettings<Overrides>& overrides_;
  const std::string stray_;
  mutable Sources mergedFrom_;
  mutable std::shared_ptr<const Catalog> merged_;
  Subscriptions subscriptions_;
};
