#pragma once

#include <deque>
#include <functional>

#include "economy/unlocks/feature_unlock_catalog.h"
#include "economy/unlocks/feature_unlock_data.h"

class IQuestProgress;

// One switch. Its state is a flag in the save.
struct FeatureUnlockElementModel : ILiveOpsFeatureUnlockNotifier {
  bool IsEnabled() const override { return flag() && *flag(); }

  std::optional<FeatureUnlockSettings> condition;  // none: nothing switches it on
  std::function<bool*()> flag;                     // null: it has left the save
};

// Reads its conditions once: changed ones hold from the next map on.
class FeatureUnlockModel : public IFeatureUnlockModel {
 public:
  FeatureUnlockModel(const IQuestProgress& quests,
                     const ISettings<FeatureUnlockCatalogSettings>& settings,
                     FeatureUnlockData& data);

  void Initialize();

  bool IsEnabled(FeatureSwitch feature) const override {
    return features_.At(feature)->IsEnabled();
  }
  OrderedMap<ShopSection, bool> ShopSectionsEnabled() const override;
  OrderedMap<int, bool> SuperChargeLevelsEnabled() const override;

  void UpdateEventSettings(FeatureSwitch event,
                           std::optional<FeatureUnlockSettings> condition) override;
  const ILiveOpsFeatureUnlockNotifier& GetNotifier(
      int templateId, std::optional<FeatureUnlockSettings> condition) override;
  void ClearAbsentLiveOpsTemplates(const std::vector<int>& templateIds) override;

  void UpdateBoardConfig(const BoardFeaturesCatalog& shownBoard) override { board_ = shownBoard; }
  bool IsBoardFeatureEnabled(BoardFeature feature) const override;

 private:
  using Switch = FeatureUnlockElementModel;

  Switch& AddSwitch(std::optional<FeatureUnlockSettings> condition, bool& flag);
  bool Holds(const FeatureUnlockSettings& condition) const;
  void EvaluateFeatureUnlock();

  const IQuestProgress& quests_;
  FeatureUnlockData& data_;  // of the save
  BoardFeaturesCatalog board_;

  std::deque<Switch> switches_;  // only ever grows; the others point into it
  OrderedMap<FeatureSwitch, Switch*> features_;
  OrderedMap<ShopSection, Switch*> shopSections_;
  OrderedMap<int, Switch*> superChargeLevels_;
  OrderedMap<int, Switch*> liveOpsEvents_;
  Subscriptions subscriptions_;
};
