/*
 * Keeps the one hint that is shown and the rules by which it comes and goes. Models are registered
 * with Add before Initialize starts the regular check; after each OnHelperIndicatorStateUpdated
 * the queries tell what to draw. The kind is in shown_ and the cell in hint_, while isDecided_ can
 * be true with nothing shown.
 */
#pragma once

#include <map>
#include <optional>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "hints/helper_model.h"
#include "hints/helper_settings.h"

class ActiveBoardChangeNotifier;
class HintGate;
class IBoardChangeNotifierModel;
class IBoardModel;
class IOrderManagerModel;
class InputModel;
class MergeableHelperModel;

// Shows an idle player one hint: the first of the list that applies. The decision, also that for
// none, stands until he touches something or the game moves on.
class HelperIndicatorManager {
 public:
  HelperIndicatorManager(const ISettings<HelperIndicatorSettings>& settings,
                         const ISettings<HelperPrioritySettings>& priorities, const HintGate& gate,
                         const InputModel& input, const IBoardModel& board,
                         const IBoardChangeNotifierModel& changes,
                         const ActiveBoardChangeNotifier& activeBoard,
                         const IOrderManagerModel& orders, MergeableHelperModel& merges,
                         ICoroutineRunner& runner);

  // Keeps only a pointer, so the model must outlive its use here. A second model for the same type
  // replaces the first.
  void Add(HelperIndicatorType type, IHelperModel& model) { models_[type] = &model; }
  void Initialize();
  // Holds back new decisions only; a hint that is already shown stays until something else clears
  // it.
  void SetActive(bool isActive) { isActive_ = isActive; }
  // For the next hint only; with 0 it waits as long as any other.
  void OverrideDelayToStartHelpers(float seconds) { delayOverride_ = seconds; }

  std::optional<HelperIndicatorType> Shown() const { return shown_; }
  BoardEntryModel* ShownEntry() const { return hint_.entry.Get(); }
  bool HandMergeIndicatorActive() const { return IsMergeShown() && isMergeByHand_; }
  bool BounceMergeIndicatorActive() const { return IsMergeShown() && !isMergeByHand_; }
  bool SourceTapIndicatorActive() const;
  bool AnyHandHelperActive() const;

  Event<> OnHelperIndicatorStateUpdated;

 private:
  // An empty shown_ equals no type, so this is false when nothing is shown.
  bool IsMergeShown() const { return shown_ == HelperIndicatorType::Merge; }
  Routine CheckRegularly();
  bool IsDue() const;
  void UpdateHelpersState();
  bool ShowFirstOf(const std::vector<HelperIndicatorType>& types);
  void StartMergeHint();
  void HandlePlayerInteraction();
  void DisableAll();

  const ISettings<HelperIndicatorSettings>& settings_;
  const ISettings<HelperPrioritySettings>& priorities_;
  const HintGate& gate_;
  const InputModel& input_;
  const IBoardModel& board_;
  const ActiveBoardChangeNotifier& activeBoard_;
  MergeableHelperModel& merges_;
  std::map<HelperIndicatorType, IHelperModel*> models_;

  std::optional<HelperIndicatorType> shown_;
  Hint hint_;
  float delayOverride_ = 0;
  // Has a meaning only while a merge is shown; DisableAll leaves it as it was.
  bool isMergeByHand_ = false;
  bool isDecided_ = false;
  bool isActive_ = false;
  // Members are destroyed in reverse order, so the subscriptions and the check, which work on this
  // object, go before the state above.
  UniqueCoroutine check_;
  Subscriptions subscriptions_;
};
