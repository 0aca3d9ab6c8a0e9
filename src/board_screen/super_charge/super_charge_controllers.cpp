/*
 * Connects the super charge button and popup to their shared UI model. Clicks go to the model,
 * which answers with state events, and the controllers then show, hide or refill the views.
 * Updates of the super charge itself refresh a view just while it is active or open. Views are
 * lazy, so the code takes care when it first asks for them.
 */
#include "board_screen/super_charge/super_charge_controllers.h"

#include "board_screen/super_charge/super_charge_ui_model.h"
#include "board_screen/super_charge/super_charge_views.h"
#include "economy/super_charge/super_charge_database.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/texts.h"

void SuperChargeButtonUIController::Initialize() {
  subscriptions_ += model_.SuperCharge().OnUpdated.Subscribe([this] {
    // An inactive button is not refreshed; it is filled afresh when it becomes active.
    if (model_.IsButtonActive()) SyncView();
  });
  subscriptions_ +=
      model_.OnButtonActiveStateChanged.Subscribe([this] { HandleActiveStateChanged(); });
  // From here on the board can reach Enable and Disable through the presenters.
  presenters_.Join(BoardPresenterId::SuperCharge, *this);
}

void SuperChargeButtonUIController::Enable() { model_.TryEnable(); }

void SuperChargeButtonUIController::Disable() { model_.Disable(); }

void SuperChargeButtonUIController::HandleActiveStateChanged() {
  const Ref<SuperChargeButtonUIView>& view = view_.Value();
  if (!view) return;  // the board is being torn down
  if (model_.IsButtonActive()) {
    // Assigned rather than added, so clicks_ holds one subscription however often the button is
    // activated, and one click counts once.
    clicks_ = view->OnClick().Subscribe([this] { model_.HandleButtonInteraction(); });
    // The button is filled before it is made visible, so old figures do not show.
    SyncView();
  }
  view->GetObject().SetActive(model_.IsButtonActive());
}

void SuperChargeButtonUIController::SyncView() {
  const ISuperChargeModel& superCharge = model_.SuperCharge();
  const SuperChargeDatabaseEntry& level = icons_.GetByLevelId(superCharge.CurrentLevelId());
  view_.Value()->SetupButton(superCharge.CurrentEnergyCost(), level.buttonIcon,
                             superCharge.IsActive());
}

void SuperChargePopupUIController::Initialize() {
  subscriptions_ += model_.SuperCharge().OnUpdated.Subscribe([this] {
    if (IsOpen()) SyncView();
  });
  subscriptions_ += model_.OnPopupActiveStateChanged.Subscribe([this] {
    // The model decides and the view follows. The IsOpen test below spares a popup that was not
    // created or is closed already.
    if (model_.IsPopupActive()) return Open();
    if (IsOpen()) view_.Value()->Close();
  });
}

bool SuperChargePopupUIController::IsOpen() const {
  // IsValueCreated has to come first: asking for the value would create the popup just to learn
  // that it is closed.
  return view_.IsValueCreated() && view_.Value() && view_.Value()->IsOpen();
}

void SuperChargePopupUIController::Open() {
  using enum SuperChargePopupUIView::State;
  // Must be read before Value, which creates the view. Thus the handlers are attached on the first
  // opening alone, and later openings do not double them.
  const bool isNew = !view_.IsValueCreated();
  SuperChargePopupUIView& view = *view_.Value();
  if (isNew) {
    subscriptions_ += view.OnClose.Subscribe([this] { model_.HandlePopupClosed(); });
    subscriptions_ += view.LevelButton().OnClick().Subscribe(
        [this] { model_.HandlePopupLevelChoiceInteraction(); });
  }
  // The state is chosen at opening and SyncView reads it back from the view, so it must be set
  // first. Later updates keep the same page until the popup is opened again.
  view.ChangeState(model_.AnyLevelUnlocked() ? LevelUnlocked : LevelChoice);
  SyncView();
  view.Open();
}

void SuperChargePopupUIController::SyncView() {
  SuperChargePopupUIView& view = *view_.Value();
  if (view.GetState() == SuperChargePopupUIView::State::LevelUnlocked) {
    SyncLevelUnlocked(view);
  } else {
    SyncLevelChoice(view);
  }
}

// Shows the figures of the highest level reached, while SyncLevelChoice shows those of the
// selected one.
void SuperChargePopupUIController::SyncLevelUnlocked(SuperChargePopupUIView& view) {
  const ISuperChargeModel& superCharge = model_.SuperCharge();
  view.SetTitleText(texts_.GetTranslation("Main/adrenaline_rush_feature_unlocked"));
  view.SetNews(News());
  view.SetupMaxLevel(superCharge.IsCurrentMaxLevelAtMaxAvailable(),
                     superCharge.CurrentMaxEnergyCost());
}

std::string SuperChargePopupUIController::News() const {
  const ISuperChargeModel& superCharge = model_.SuperCharge();
  // The first level gets an explanation without numbers; later ones name their energy cost and
  // drop levels.
  if (superCharge.IsCurrentMaxLevelFirst()) {
    return texts_.GetTranslation("Main/elbow_grease_explanation");
  }
  return LocalizedText(texts_, "Main/elbow_grease_stronger")
      .Format(superCharge.CurrentMaxEnergyCost(), superCharge.CurrentMaxDropLevels());
}

void SuperChargePopupUIController::SyncLevelChoice(SuperChargePopupUIView& view) {
  const ISuperChargeModel& superCharge = model_.SuperCharge();
  // The same entry also serves the board button, but the popup takes its own icon from it.
  const SuperChargeDatabaseEntry& level = icons_.GetByLevelId(superCharge.CurrentLevelId());
  const int cost = superCharge.CurrentEnergyCost();
  view.SetTitleText(texts_.GetTranslation("Main/adrenaline_rush_title"));
  view.SetupMaxLevel(superCharge.IsCurrentLevelAtMaxAvailable(), cost);
  view.LevelButton().SetupButton(cost, level.popupButtonIcon, superCharge.IsActive());
  view.SetupDescription(Description());
}

std::string SuperChargePopupUIController::Description() const {
  const ISuperChargeModel& superCharge = model_.SuperCharge();
  if (!superCharge.IsActive()) {
    return texts_.GetTranslation("Main/adrenaline_rush_turbo_status_disabled");
  }
  const LocalizedText text(texts_, "Main/adrenaline_rush_turbo_status_enabled");
  // A translation that does not fit two arguments is not formatted. The text is then the bare
  // energy cost, so a cost of 4 reads "4".
  if (!MatchesArguments(text.Value(), 2)) return std::to_string(superCharge.CurrentEnergyCost());
  return text.Format(superCharge.CurrentEnergyCost(), superCharge.CurrentDropLevels());
}
