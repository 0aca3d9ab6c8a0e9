#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "board/board_visuals.h"
#include "values/generic_reward_settings.h"

class EncyclopediaBadgeUIView;
class FamilyProgressionRewardedTrackView;
class Object;
class RewardInventoryView;

// The widgets of an event's board, as its presenters drive them. How they look is up to the event.

class IBoardEventHeaderView : public Referable {
 public:
  virtual ~IBoardEventHeaderView() = default;
  virtual void SetTexts(std::string_view title, std::string_view description) = 0;
  virtual void SetTimer(std::string_view timer) = 0;

  Event<> OnEventBoardClose;
  Event<> OnBoardInfoButtonClicked;
};

class IAlternativeSourceView : public Referable {
 public:
  virtual ~IAlternativeSourceView() = default;
  virtual void SetAmountText(std::string_view text) = 0;
  virtual void SetLevel(int level) = 0;
  virtual void PlayLevelUpgrade() = 0;

  Event<> OnClick;
};

class IResourceView : public Referable {
 public:
  virtual ~IResourceView() = default;
  virtual void SetAmountText(std::string_view text) = 0;
  virtual void SetIcon(std::string_view sprite) = 0;

  Event<> OnClick;
};

class IProgressLineView : public Referable {
 public:
  virtual ~IProgressLineView() = default;
  virtual void SetAmountText(std::string_view text) = 0;
};

class ITradingView : public Referable {
 public:
  virtual ~ITradingView() = default;
  virtual void SyncState(bool isEmpty) = 0;
  virtual void SetItemIcon(std::string_view sprite) = 0;

  Event<> OnClick;
};

class IRewardTrackView : public Referable {
 public:
  virtual ~IRewardTrackView() = default;
  virtual void SetAsCompleted() = 0;  // with a full bar
  virtual void SetAsInProgress(int currentPoints, int goalPoints,
                               const std::optional<GenericRewardSettings>& nextReward) = 0;
  virtual void SetLevelText(std::string_view text) = 0;
  virtual void SetInfoButtonActive(bool isActive) = 0;

  Event<> OnInfoButtonClicked;
};

// One step of a reward track in its popup.
struct RewardTrackRow {
  std::string number = {};  // empty on the next step, which has the label instead
  std::string label = {};
  float fill = {};
  bool isLocked = {};
  bool isClaimed = {};
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const RewardTrackRow&) const = default;
};

class IRewardTrackPopupView : public Referable {
 public:
  virtual ~IRewardTrackPopupView() = default;
  virtual void SetContent(std::string_view title, const RewardTrackPopupVisuals& visuals,
                          const std::vector<RewardTrackRow>& fromTheTop) = 0;
  virtual void Open() = 0;
  virtual bool IsOpen() const = 0;
};

struct BoardEventLook {
  bool useDefaultBackgroundLayout = false;  // the main board's colours
  bool useGradientBackground = true;        // else the sky stays as it is
  std::string ground = {};                  // of its cells, without "-light"; empty: as ever
  std::string itemProgressBar = {};         // of the family's row; empty: as its template has it
  std::string itemProgressBarBackground = {};
  Color lockedItemColor = {};
};

// What the events have put on the screen; one for the map. They fill in what they have, at the
// latest in OnSetup, and all that is left empty is left out.
struct BoardEventWidgets {
  Event<BoardVisualType, int> OnSetup;  // the board of this id is being built

  BoardEventLook look;
  Ref<IBoardEventHeaderView> header;
  Ref<IAlternativeSourceView> alternativeSource;
  Ref<IResourceView> resource;
  Ref<IProgressLineView> progressLine;
  Ref<ITradingView> trading;
  Ref<EncyclopediaBadgeUIView> encyclopediaBadge;
  Ref<IRewardTrackView> rewardTrack;
  Ref<IRewardTrackPopupView> rewardTrackPopup;
  Ref<FamilyProgressionRewardedTrackView> familyTrack;
  Ref<RewardInventoryView> rewardInventory;  // instead of the shelf of the main board

  // Where flights begin and end.
  Ref<Object> alternativeSourceRect;
  Ref<Object> tradeRect;
  Ref<Object> rewardTrackRect;
  Ref<Object> dashOrder;  // these two stand in the strip of the main board
  Ref<Object> liveOpsPointsBadge;
  std::function<Object*(int regionId)> regionLock;  // null: that region is not shown
};
