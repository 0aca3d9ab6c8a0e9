#pragma once

#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "platform/engine/input/blockers.h"
#include "ui/ui_hold.h"

class BoardEntryModel;
class BoardGrid;
class BoardView;
class BottomBarView;
class IBoardModel;
class IBottomBarModel;
class ICloseableUIManager;
class IInteractable;
class Input;
class MapView;
class OrderManagerView;
class PersistentUIView;
class RestorationSelectionUIButton;
class TopBarView;

// The buttons of the bars that lessons point at.
enum class TutorialButtonType {
  HardCurrencyView,
  EnergyView,
  Settings,
  OpenQuest,       // on the map
  OrderOpenQuest,  // on the board
  OpenStorage,
  OpenBoard,
  RewardInventory,
  RedoRestorationMode,
  ShopButton,
};

struct TutorialButton {
  Object& object;
  IInteractable& control;
  const Event<>& onClick;
};

// Keeps the player's fingers off the game, and lets them through to single things. The locks lie
// over the buttons and do not switch them, so each is afterwards as its owner wants it. Popups are
// not locked: one that comes unasked can always be closed.
class TutorialUIManager {
 public:
  TutorialUIManager(Input& input, ICloseableUIManager& screens, const IBoardModel& boardModel,
                    BoardGrid& grid, const IBottomBarModel& bottomBarModel,
                    const PersistentUIView& ui, const MapView& map, const TopBarView& topBar,
                    const BottomBarView& bottomBar, const BoardView& board,
                    const OrderManagerView& orders, RestorationSelectionUIButton& looksButton);

  [[nodiscard]] UIHold LockControls();  // bars, cells, orders, item panel, markers, the back key

  // Each for as long as it is held.
  [[nodiscard]] UIHold Unlock(Object& object);
  [[nodiscard]] UIHold Unlock(const TutorialButton& button);  // also one that is still switched off
  [[nodiscard]] UIHold Unlock(BoardEntryModel& entry);
  [[nodiscard]] UIHold UnlockBoardEntries();
  [[nodiscard]] UIHold UnlockOrderItems();
  [[nodiscard]] UIHold Lock(Object& object);  // a button of a popup
  [[nodiscard]] UIHold ShowLocks() const;     // where nothing is dimmed: what is locked now is pale

  TutorialButton GetButton(TutorialButtonType type) const;
  void RevealStorageButton() const;  // it is not seen before its lesson, and stays after it

 private:
  static UIHold HoldIn(std::vector<Ref<Object>>& list, Object& object);
  void LeaveLooks() const;
  bool IsLocked(const Object& object) const;
  void SetBoardEntriesInteractable(bool isInteractable);

  Input& input_;
  ICloseableUIManager& screens_;
  const IBoardModel& boardModel_;
  BoardGrid& grid_;
  const IBottomBarModel& bottomBarModel_;
  const TopBarView& topBar_;
  const BottomBarView& bottomBar_;
  const OrderManagerView& orders_;
  RestorationSelectionUIButton& looksButton_;
  std::vector<Ref<Object>> locked_;  // with all below them
  std::vector<Ref<Object>> unlocked_;
  bool areOrderItemsUnlocked_ = false;
  InputHold fingers_;
  UIHold backKey_;
};
