/*
 * Keeps taps and the back key from the game during a lesson and opens single controls again.
 * LockControls sets one filter that asks IsLocked about an object; Lock and Unlock for objects,
 * and UnlockOrderItems, only change the lists and the flag that it reads. Cells of the board go
 * another way: their models are switched on and off. Holds on cells must therefore be dropped
 * before the hold of LockControls, whose release switches all cells on.
 */
#include "tutorial/view/tutorial_ui_manager.h"

#include <algorithm>
#include <memory>

#include "board/board.h"
#include "board/cells/board_grid.h"
#include "board_screen/board_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "features/settings/view/settings_ui_view.h"
#include "hud/bottom_bar_model.h"
#include "hud/open_shop_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "hud/view/bottom_bar/restoration_selection_ui_controller.h"
#include "hud/view/bottom_bar_view.h"
#include "hud/view/top_bar_view.h"
#include "map/view/map_view.h"
#include "orders/view/order_item_view.h"
#include "orders/view/order_manager_view.h"
#include "platform/engine/input/button.h"
#include "platform/engine/input/input.h"
#include "quests/view/buttons/open_quests_button.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/persistent_ui_view.h"

namespace {

template <class Control>
TutorialButton AsTutorialButton(Control& control) {
  return {control.GetObject(), control, control.OnClick};
}

// The bars know only the place of a button that a feature brings.
TutorialButton ButtonIn(const Object& slot, IInteractable& model) {
  // The parts come from two places: the model is what gets switched, and the button found in the
  // slot is what gets tapped.
  BaseHUDButton& button = *Ref(slot.InChildren<BaseHUDButton>());
  return {button.GetObject(), model, button.OnClick};
}

bool IsBelowAny(const Object& object, const std::vector<Ref<Object>>& roots) {
  return std::ranges::any_of(
      roots, [&](const Ref<Object>& root) { return root && object.IsBelow(*root); });
}

}  // namespace

TutorialUIManager::TutorialUIManager(Input& input, ICloseableUIManager& screens,
                                     const IBoardModel& boardModel, BoardGrid& grid,
                                     const IBottomBarModel& bottomBarModel,
                                     const PersistentUIView& ui, const MapView& map,
                                     const TopBarView& topBar, const BottomBarView& bottomBar,
                                     const BoardView& board, const OrderManagerView& orders,
                                     RestorationSelectionUIButton& looksButton)
    : input_(input),
      screens_(screens),
      boardModel_(boardModel),
      grid_(grid),
      bottomBarModel_(bottomBarModel),
      topBar_(topBar),
      bottomBar_(bottomBar),
      orders_(orders),
      looksButton_(looksButton),
      locked_{ui.AnimationContainer().GetObject(),
              looksButton.GetObject(),  // it leaves the bars while looks are changed
              board.OrdersContainer(),
              board.SpecialButtonsContainer(),
              board.ItemInfoView().GetObject(),
              map.LookMarkers()} {}

// Meant for one lock at a time: the filter and the back key sit in members, so a second call would
// replace them, and the first release would end both.
UIHold TutorialUIManager::LockControls() {
  if (boardModel_.IsOpen()) input_.MarkNew();  // on the map his taps have turned pages
  LeaveLooks();
  SetBoardEntriesInteractable(false);
  fingers_ = input_.blockers.BlockWhere([this](const Object& object) { return IsLocked(object); },
                                        "a lesson");
  backKey_ = screens_.HoldBackButton();
  return UIHold([this] {
    SetBoardEntriesInteractable(true);
    fingers_ = {};
    backKey_ = {};
  });
}

UIHold TutorialUIManager::Unlock(Object& object) { return HoldIn(unlocked_, object); }

UIHold TutorialUIManager::Unlock(const TutorialButton& button) {
  // A control that is already on needs only its object let through, and must not be switched off
  // afterwards. One that is off is switched on here, and off again on release.
  if (button.control.IsInteractable()) return Unlock(button.object);
  button.control.SetInteractable(true);
  const auto unlocked = std::make_shared<UIHold>(Unlock(button.object));
  return UIHold([unlocked, object = Ref(button.object), &control = button.control] {
    // The object is checked first, since `control` is a bare reference and may have gone with it.
    if (object) control.SetInteractable(false);
  });
}

// Release switches the cell off, whatever it was before. If that came after the release of
// LockControls, the cell would stay off when the lesson is over.
UIHold TutorialUIManager::Unlock(BoardEntryModel& entry) {
  entry.SetInteractable(true);
  return UIHold([entry = EntryRef(entry)] {
    if (entry) entry->SetInteractable(false);
  });
}

UIHold TutorialUIManager::UnlockBoardEntries() {
  SetBoardEntriesInteractable(true);
  return UIHold([this] { SetBoardEntriesInteractable(false); });
}

// This is a flag and not a count: with two holds out, the first to go locks the items again.
UIHold TutorialUIManager::UnlockOrderItems() {
  areOrderItemsUnlocked_ = true;
  return UIHold([this] { areOrderItemsUnlocked_ = false; });
}

UIHold TutorialUIManager::Lock(Object& object) { return HoldIn(locked_, object); }

// The counters of the top bar are buttons, too, but are to be read.
UIHold TutorialUIManager::ShowLocks() const {
  // The buttons made pale are noted, so that release restores just these, even if the lists have
  // changed since. A button that gets locked later is not made pale.
  std::vector<Ref<Button>> pale;
  for (const Ref<Object>& root : locked_) {
    if (!root) continue;
    for (Button* button : root->Collect<Button>()) {
      const Object& object = button->GetObject();
      if (!IsLocked(object) || object.IsBelow(topBar_.GetObject())) continue;
      button->SetPale(true);
      pale.emplace_back(*button);
    }
  }
  return UIHold([pale = std::move(pale)] {
    for (const Ref<Button>& button : pale) {
      if (button) button->SetPale(false);
    }
  });
}

// The result is made of references to views and models, so ask for it anew rather than store it.
TutorialButton TutorialUIManager::GetButton(TutorialButtonType type) const {
  switch (type) {
    case TutorialButtonType::HardCurrencyView:
      return AsTutorialButton(topBar_.HardCurrency());
    case TutorialButtonType::EnergyView:
      return AsTutorialButton(topBar_.Energy());
    case TutorialButtonType::Settings: {
      auto& gear = *Ref(topBar_.SettingsSlot().InChildren<SettingsButtonUIView>());
      return {gear.GetObject(), gear, gear.OnClick()};
    }
    case TutorialButtonType::OpenQuest:
      return ButtonIn(bottomBar_.QuestsSlot(), bottomBarModel_.OpenQuests());
    case TutorialButtonType::OrderOpenQuest:
      return AsTutorialButton(orders_.QuestsButton());
    case TutorialButtonType::OpenStorage:
      return ButtonIn(bottomBar_.StorageSlot(), bottomBarModel_.OpenStorageInventory());
    case TutorialButtonType::ShopButton:
      return ButtonIn(bottomBar_.ShopSlot(), bottomBarModel_.OpenShop());
    case TutorialButtonType::OpenBoard:
      return AsTutorialButton(bottomBar_.BoardButton());
    case TutorialButtonType::RewardInventory:
      return AsTutorialButton(bottomBar_.RewardInventory());
    case TutorialButtonType::RedoRestorationMode:
      return AsTutorialButton(looksButton_);
  }
  // Reached only by a value outside the enum, as each named one returns above.
  throw ArgumentError("there is no such button");
}

void TutorialUIManager::RevealStorageButton() const {
  bottomBarModel_.OpenStorageInventory().SetActive(true);
}

UIHold TutorialUIManager::HoldIn(std::vector<Ref<Object>>& list, Object& object) {
  list.emplace_back(object);
  // An object held twice is listed twice, and each release removes one entry, so it counts until
  // both holds are gone. The lists are members, so the manager must outlive the holds.
  return UIHold([&list, held = Ref(object)] { list.erase(std::ranges::find(list, held)); });
}

// While looks are changed the bars are away, and the one button that brings them back gets locked.
void TutorialUIManager::LeaveLooks() const {
  RestorationSelectionUIModel& looks = bottomBarModel_.RestorationSelection();
  if (looks.VisibleSelections()) looks.Close();
}

// An item on a card opens its page, so it does not share in the unlocking of its card.
bool TutorialUIManager::IsLocked(const Object& object) const {
  // With only its card in unlocked_, an item stays locked: its own object must be listed, or
  // UnlockOrderItems be held. For all other objects a root in unlocked_ wins over one in locked_.
  if (auto* item = object.InParents<OrderItemView>()) {
    return !areOrderItemsUnlocked_ && std::ranges::count(unlocked_, Ref(item->GetObject())) == 0;
  }
  return IsBelowAny(object, locked_) && !IsBelowAny(object, unlocked_);
}

// It reaches the entries that are in the grid at this moment; one added later is not touched by an
// earlier call.
void TutorialUIManager::SetBoardEntriesInteractable(bool isInteractable) {
  for (BoardEntryModel& entry : grid_) entry.SetInteractable(isInteractable);
}
