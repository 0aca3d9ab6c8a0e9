/*
 * Leads the player to press one button: in the bars, on the item panel, on an order or on a marker
 * in the world. The steps first check that the button is there, set it off from its surroundings,
 * unlock it, bring dialog and hand, and then wait for its click. The bar buttons share one Execute
 * driven by a table whose rows hold the check before the press and a substitute for the press.
 * When a step is skipped, FastForward brings about the result through the models and views instead
 * of waiting for the player.
 */
#include "tutorial/view/sub_steps/press_sub_steps.h"

#include <algorithm>
#include <iterator>

#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "board/discovery/item_progression_model.h"
#include "board/input/item_selection_model.h"
#include "board_screen/board_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "camera/camera_drag.h"
#include "camera/camera_manager.h"
#include "hud/bottom_bar_model.h"
#include "hud/open_shop_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "hud/view/top_bar_view.h"
#include "map/view/looks/restoration_customization_view.h"
#include "map/view/looks/restoration_selection_manager.h"
#include "map/view/world_ui_view.h"
#include "orders/view/order_item_view.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"
#include "quests/quest_manager.h"
#include "ui/closeable_ui_manager.h"

// A row of the table in GetKind. Lambdas without captures convert to these plain function
// pointers, so the step is handed in as self. The check may also act: two rows close the board
// first.
struct TutorialPressButtonSubStep::Kind {
  TutorialSubStepType type;
  TutorialButtonType button;
  bool (*prepare)(const TutorialPressButtonSubStep& self);  // false: it cannot be pressed now
  void (*repeat)(const TutorialPressButtonSubStep& self);   // what the press has done
  bool bringsHandAtOnce = false;
};

// The search result is dereferenced at once, so a type given to this step must have a row. The
// table is static, which keeps the returned reference valid.
const TutorialPressButtonSubStep::Kind& TutorialPressButtonSubStep::GetKind() const {
  using Self = TutorialPressButtonSubStep;
  using enum TutorialSubStepType;
  // The board row refuses a press that would change nothing: isOpenAction true on an open board
  // compares true with true and yields false.
  static constexpr Kind kinds[] = {
      {PressEnergyView, TutorialButtonType::EnergyView, [](const Self&) { return true; },
       [](const Self& self) { self.topBar_.Energy().RaiseOnClick(); }},
      {PressOpenBoard, TutorialButtonType::OpenBoard,
       [](const Self& self) { return self.settings_.isOpenAction != self.tools_.board.IsOpen(); },
       [](const Self& self) {
         self.settings_.isOpenAction ? self.OpenBoardIfClosed() : self.tools_.boardButton.Close();
       },
       true},
      {PressOrderOpenQuest, TutorialButtonType::OrderOpenQuest,
       [](const Self& self) { return self.quests_.AnyRewardAvailable(); },
       [](const Self& self) {
         // The reward is tested again after this because FastForward comes here without the row's
         // check.
         self.tools_.screens.CloseAll();
         if (self.quests_.AnyRewardAvailable()) self.bottomBar_.OpenQuests().Open();
       }},
      {PressRestorationModeButton, TutorialButtonType::RedoRestorationMode,
       [](const Self& self) {
         // He may have left the map before the lesson had its turn.
         self.tools_.boardButton.Close();
         return true;
       },
       [](const Self& self) {
         RestorationSelectionUIModel& mode = self.bottomBar_.RestorationSelection();
         self.settings_.isOpenAction ? mode.Open() : mode.Close();
       }},
      {PressStorageButton, TutorialButtonType::OpenStorage, [](const Self&) { return true; },
       [](const Self& self) { self.bottomBar_.OpenStorageInventory().Toggle(); }},
      {PressShopButton, TutorialButtonType::ShopButton,
       [](const Self& self) {
         self.tools_.boardButton.Close();  // the shop stands on the map
         return self.bottomBar_.OpenShop().IsActive();
       },
       [](const Self& self) { self.bottomBar_.OpenShop().Open(); }, true},
  };
  return *std::ranges::find(kinds, settings_.type, &Kind::type);
}

Routine TutorialPressButtonSubStep::Execute() {
  constexpr float kDialogOffset = 0.12f;  // room for the hand
  co_await WaitForPopups();
  // Comes before the button is looked up, since the check may close the board and so change what
  // is on screen.
  Require(GetKind().prepare(*this));
  const TutorialButton button = tools_.ui.GetButton(GetKind().button);
  // Held as a Ref because the button may go while the player is awaited; the wait tests it before
  // using it.
  const Ref<Object> object = button.object;

  Holds held;
  held += tools_.ui.Unlock(button);
  if (settings_.enableBlackoutOverlay) {
    held += tools_.overlay.ShowBlackOutOverlay();
    held += tools_.overlay.LetThroughBlackOut(*object);
  } else {
    DimAllBut(*object, held);
  }
  held += ShowDialogBeside(*object, kDialogOffset);
  held +=
      tools_.pointer.ShowTap(*object, GetKind().bringsHandAtOnce ? 0 : settings_.helperWaitTime);
  const Subscription pressed = AchieveAt(button.onClick);
  co_await WaitForPlayer([&] { return object && object->IsActiveInHierarchy(); });
}

// Skips the row's check, so a substitute that depends on some state has to test it itself.
void TutorialPressButtonSubStep::FastForward() { GetKind().repeat(*this); }

Routine TutorialPressInfoButtonSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  Require(tools_.selection.SelectedEntry(), "Unable to find selected entry.");
  const BoardItemInfoView& panel = boardView_.ItemInfoView();
  // Another kind of panel ends the step here, before its info button is asked for.
  Require(panel.Kind() == InfoPanelKind::Common,
          "Unable to find state of type BoardItemInfoCommonItemState.");

  Button& info = panel.InfoButton();
  Holds held;
  held += tools_.ui.Unlock(info.GetObject());
  DimAllBut(info.GetObject(), held);
  held += ShowDialogBeside(info.GetObject());
  held += tools_.pointer.ShowTap(info.GetObject(), common_.helperWaitTime);
  const Subscription pressed = AchieveAt(info.OnClick);
  co_await WaitForPlayer([&] { return info.IsEnabled(); });
}

// With nothing selected, or an empty cell selected, the lesson goes on without a page.
void TutorialPressInfoButtonSubStep::FastForward() {
  OpenBoardIfClosed();
  const BoardEntryModel* entry = tools_.selection.SelectedEntry();
  if (entry && entry->HasItem()) itemPage_.Open(entry->Item()->Id());
}

Routine TutorialPressOrderInfoButtonSubStep::Execute() {
  constexpr double kLongestWaitForOrder = 3;  // the last one may just have been delivered
  co_await WaitForPopups();
  RequireOpenBoard();
  // Ends as soon as a card exists, or at the limit without one; hence the card is fetched and
  // tested again below.
  co_await WaitAtMost(kLongestWaitForOrder,
                      [this] { return orderBar_.GetFirstOrderView() != nullptr; });
  const OrderView* card = orderBar_.GetFirstOrderView();
  Require(card && !card->Items().empty(), "Unable to find an order item.");

  orderBar_.ResetScrollPosition();
  // The order may leave the bar while the player is awaited, so the item is held as a Ref and
  // tested in the wait.
  const Ref<OrderItemView> item = card->Items().front();
  Holds held;
  held += tools_.ui.Unlock(item->GetObject());
  DimAllBut(item->GetObject(), held);
  held += ShowDialogBeside(item->GetObject());
  held += tools_.pointer.ShowTap(item->GetObject(), settings_.helperWaitTime);
  const Subscription pressed = AchieveAt(item->OnClick);
  co_await WaitForPlayer([&] { return item && item->IsEnabled(); });
}

// Where no order asks for that family any more, any page will do for the lesson to go on.
void TutorialPressOrderInfoButtonSubStep::FastForward() {
  // Integer division leaves the family: 12034 / 1000 is 12.
  constexpr int kIdsInAFamily = 1000;
  OpenBoardIfClosed();
  const std::vector<OrderItemView*> items = orderBar_.GetObject().Collect<OrderItemView>(false);
  const auto ofFamily = std::ranges::find_if(items, [this](const OrderItemView* item) {
    return item->ItemId() / kIdsInAFamily == settings_.itemFamilyId;
  });
  // Must precede the next line, which calls front() when no item of the family was found.
  if (items.empty()) return;
  itemPage_.Open((ofFamily == items.end() ? items.front() : *ofFamily)->ItemId());
}

Routine TutorialPressRestorationWorldUIButtonSubStep::Execute() {
  constexpr float kCameraLead = 0.1f;  // it has arrived when the hand comes
  co_await WaitFrames(1);              // the markers come at the end of the frame
  const Ref<BaseWorldUIView> marker = NearestMarker();
  // Leaves the mode before the Require below fails, or the player would stay in it with no marker
  // to press.
  if (!marker) bottomBar_.RestorationSelection().Close();  // no place has other looks yet
  Require(marker && !IsOpen(chooser_));

  // A helperWaitTime of 1 gives a flight of 0.9, and the hand follows after the remaining 0.1.
  // With 0.15 the difference of 0.05 is too short, and max makes it 0.1.
  cameras_.WorldCamera().AnimateToPosition(
      {.position = GroundPlace(marker->GetObject()),
       .duration = std::max(common_.helperWaitTime - kCameraLead, kCameraLead)});
  Holds held;
  if (common_.enableOverlay) {
    held += tools_.overlay.ShowLightOverlay();
    held += tools_.overlay.MoveInFrontOfOverlay(marker->GetObject());
  }
  // The dialog and the hand are placed by the marker's button, so the camera has to stand still
  // first.
  co_await Until([this] { return !cameras_.WorldCamera().IsAnimating(); });

  Button& button = marker->GetButton();
  held += tools_.ui.Unlock(marker->GetObject());
  held += ShowDialogBeside(button.GetObject());
  held += tools_.pointer.ShowTap(button.GetObject(), kCameraLead);
  const Subscription pressed = AchieveAt(button.OnClick);
  co_await WaitForPlayer([&] { return marker && marker->IsEnabled(); });
}

// Clicks the real button, so whatever listens to it reacts as it would to the player. Without a
// marker nothing happens.
void TutorialPressRestorationWorldUIButtonSubStep::FastForward() {
  if (const BaseWorldUIView* marker = NearestMarker()) marker->GetButton().Click();
}

// Measured from where the camera is now. Execute asks once, before it moves the camera, and keeps
// the answer.
BaseWorldUIView* TutorialPressRestorationWorldUIButtonSubStep::NearestMarker() const {
  return markers_.GetClosestActiveMarkerFromPoint(cameras_.WorldCamera().Position());
}
