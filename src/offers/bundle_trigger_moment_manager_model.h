#pragma once

#include <functional>
#include <set>
#include <vector>

#include "config/settings.h"
#include "offers/offer_data.h"

class BundleOfferManagerModel;
class BundleSelectorModel;
class IBoardModel;
class IDateTimeProvider;
class IEnergyModel;
class IIAPStateProvider;
class IQuestManagerModel;
class IShopModel;
class ITutorialStepStateProvider;

// What the moments listen to.
struct MomentSources {
  MomentSources(IQuestManagerModel& quests, IShopModel& shop, IBoardModel& board,
                IEnergyModel& energy, const ITutorialStepStateProvider& lessons)
      : quests(quests), shop(shop), board(board), energy(energy), lessons(lessons) {}

  IQuestManagerModel& quests;
  IShopModel& shop;
  IBoardModel& board;
  IEnergyModel& energy;
  const ITutorialStepStateProvider& lessons;
};

// When something may be offered: as one thing ends, and before the next begins. Each moment has a
// pause, which begins when an offer of a type that it has registered is there.
class BundleTriggerMomentManagerModel {
 public:
  BundleTriggerMomentManagerModel(BundleTriggerMomentManagerData& data,
                                  const ISettings<BundleTriggerMomentCatalogSettings>& settings,
                                  const MomentSources& sources, const IIAPStateProvider& store,
                                  BundleOfferManagerModel& offers, const IDateTimeProvider& clock)
      : data_(data),
        settings_(settings),
        sources_(sources),
        store_(store),
        offers_(offers),
        clock_(clock) {}

  void Initialize();

  // Does nothing, and says so, for a moment that the settings lack.
  void SubscribeBundle(BundleTriggerMoment moment, BundleSelectorModel& selector);
  void UnsubscribeBundle(const BundleSelectorModel& selector);  // from all moments
  void ForceResetTriggers();                                    // no pause any more

 private:
  struct Moment {
    BundleTriggerMomentSettings settings;
    BundleTriggerMomentData& data;
    std::vector<BundleSelectorModel*> selectors = {};  // in the order in which they are asked
    std::set<BundleType> registered = {};              // whose offers have not come yet
  };

  template <class... A>
  void Listen(BundleTriggerMoment type, const Event<A...>& event,
              std::function<bool()> condition = {});
  void Evaluate(Moment& moment) const;
  void BeginPauses(BundleType type);

  BundleTriggerMomentManagerData& data_;  // of the save
  const ISettings<BundleTriggerMomentCatalogSettings>& settings_;
  const MomentSources sources_;
  const IIAPStateProvider& store_;
  BundleOfferManagerModel& offers_;
  const IDateTimeProvider& clock_;
  OrderedMap<BundleTriggerMoment, std::unique_ptr<Moment>> moments_;  // those in the settings
  Subscriptions subscriptions_;
};
