/*
 * Runs the choice between this device's game and a pending one from the cloud. A conflict reported
 * by the model starts two coroutines: one holds the story's popups back once there is a map, the
 * other waits until the choice popup can be seen and touched, then opens it with time and payments
 * held. A tap on either card leads through a confirmation to one call on the model, after which
 * both popups close and the hold ends.
 */
#include "features/cloud_save/view/cloud_save_controller.h"

#include "economy/level/level_data.h"
#include "economy/wallets/wallets_provider_model.h"
#include "features/cloud_save/view/cloud_save_popup_ui_view.h"
#include "options/game_settings_model.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/scenes.h"
#include "progress/act_state.h"
#include "quests/quest_days.h"
#include "shop/purchases/iap_manager.h"
#include "toolkit/clocks.h"
#include "toolkit/localization_provider.h"
#include "ui/fade_to_black.h"
#include "ui/popup_manager.h"
#include "ui/priority_trigger_manager.h"

void StandStill::Begin() {
  // A second Begin must not read the scale again: it would store the 0 set below, and End would
  // leave time standing.
  if (std::exchange(isHolding_, true)) return;
  timeScale_ = time_.TimeScale();
  time_.SetTimeScale(0);
  hold_ = payments_.HoldPayments();
}

void StandStill::End() {
  // More than one path ends the hold, the destructor among them, so a call without a Begin leaves
  // the time scale alone.
  if (!std::exchange(isHolding_, false)) return;
  time_.SetTimeScale(timeScale_);
  hold_ = {};
}

CloudSaveController::CloudSaveController(
    CloudSaveModel& model, const ILazy<Ref<CloudSavePopupUIView>>& popup,
    const ILazy<Ref<CloudSaveConfirmationPopupUIView>>& confirmation, IPersistence& persistence,
    const IDateTimeProvider& clock, const IGameSettingsModel& settings,
    const ILocalizationProvider& texts, IPopupManager& alerts, IFadeToBlackSceneTransition& fade,
    Scenes& scenes, const Input& input, ICoroutineRunner& runner, StandStill& standStill,
    const QuestDays& days)
    : model_(model),
      lazyPopup_(popup),
      lazyConfirmation_(confirmation),
      persistence_(persistence),
      clock_(clock),
      settings_(settings),
      texts_(texts),
      alerts_(alerts),
      fade_(fade),
      scenes_(scenes),
      input_(input),
      standStill_(standStill),
      days_(days),
      opening_(runner),
      holding_(runner),
      finger_(runner) {
  subscriptions_ += model.OnCloudSaveConflict.Subscribe([this](const GameSaveFile&) {
    opening_.Start(OpenWhenSeen(*this));
    // HoldStory dereferences popups_, so before JoinStory only the popup is started; JoinStory
    // starts the hold itself.
    if (popups_) holding_.Start(HoldStory(*this));
  });
  // So he is paid what he had bought in the other game before his own is sent to the cloud.
  subscriptions_ += model.OnSettled.Subscribe([this] {
    if (!model_.PendingSave()) standStill_.End();
  });
  subscriptions_ += model.OnNewerGameFound.Subscribe([this] { TellOfNewerGame(); });
  finger_.Start(FollowFinger(*this));
}

void CloudSaveController::JoinStory(const IActState& acts, IPriorityTriggerManager& popups) {
  acts_ = &acts;
  popups_ = &popups;
  holding_.Start(HoldStory(*this));
}

Routine CloudSaveController::HoldStory(CloudSaveController& self) {
  constexpr float kPause = 0.1f;
  constexpr int kLongestLook = 30;  // pauses; a slow network keeps nobody from playing
  // The hold is a local of the coroutine, so the popups stay back until the routine ends or is
  // destroyed.
  const UIHold hold = self.popups_->HoldBack();
  // A new device finds the player's account only after its own.
  constexpr int kLinking = 10;
  const bool isNew = self.model_.LastPlayedUtc() == DateTime();
  const auto isUnclear = [&](int waited) {
    return self.model_.IsLooking() || (isNew && waited < kLinking && !self.model_.PendingSave());
  };
  // At 0.1 s a pause, 30 pauses bound the search to about 3 s. A device with no last played time
  // waits up to 10 pauses, about 1 s, even when no search is running; a pending save cuts that
  // short. The wait for an answer that follows has no limit.
  for (int i = 0; i < kLongestLook && isUnclear(i); ++i) co_await Seconds(kPause);
  while (self.model_.PendingSave()) co_await NextFrame();
}

// Whatever he touches may change his game.
Routine CloudSaveController::FollowFinger(CloudSaveController& self) {
  while (true) {
    co_await NextFrame();
    if (!self.input_.Pointer() || self.scenes_.Find("Loading")) continue;
    // Touches made while a save is pending, such as those on the popup itself, don't count as
    // play.
    if (!self.model_.PendingSave()) self.model_.NotePlay();
  }
}

// A lesson waits for the player's finger anyway.
bool CloudSaveController::IsInScene() const {
  return acts_ && acts_->IsActPlaying() && !acts_->IsInTutorialStep();
}

// Behind the loading screen, in the black between two scenes, or while rewards fly and no finger
// reaches anything, a game whose time stands would never come to an end.
Routine CloudSaveController::OpenWhenSeen(CloudSaveController& self) {
  while (self.scenes_.Find("Loading") || self.fade_.IsInUse() || self.IsInScene() ||
         !self.input_.blockers.LetThrough(self.lazyPopup_.Value()->GetObject())) {
    co_await NextFrame();
  }
  // The conflict may have been settled during the wait, and Open dereferences the pending save.
  if (self.model_.PendingSave()) self.Open();
}

void CloudSaveController::Open() {
  if (!popup_) {
    popup_ = lazyPopup_.Value();
    subscriptions_ += popup_->localSaveInfo->OnClick().Subscribe([this] {
      // Choosing this device's game discards the cloud's, so the text speaks of replacing the
      // cloud; for the other card it is the other way round.
      Ask(*popup_->localSaveInfo, replaceCloudText_, &CloudSaveModel::DiscardCloudSave);
    });
    subscriptions_ += popup_->cloudSaveInfo->OnClick().Subscribe([this] {
      Ask(*popup_->cloudSaveInfo, replaceLocalText_, &CloudSaveModel::ApplyCloudSave);
    });
    subscriptions_ += lazyConfirmation_.Value()->OnClose.Subscribe([this] { TakeBack(); });
  }
  // Meanwhile the other device may have played on: what was asked about the old parcel is void.
  if (lazyConfirmation_.Value()->IsOpen()) lazyConfirmation_.Value()->Close();
  const GameSaveFile& other = *model_.PendingSave();
  FillCard(*popup_->cloudSaveInfo, other,
           other.metadata ? other.metadata->UpdatedTimeUtc() : DateTime());
  FillCard(*popup_->localSaveInfo, *persistence_.SaveFile(), model_.LastPlayedUtc());
  TakeBack();
  if (popup_->IsOpen()) return;
  standStill_.Begin();
  // Locked before it is shown; CloseAll unlocks it after an answer.
  popup_->SetCanClose(false);
  popup_->Open();
}

void CloudSaveController::FillCard(CloudSaveInfoUIView& card, const GameSaveFile& save,
                                   DateTime playedUtc) const {
  // Without a date, as a copy has none that was put there by hand, it says now.
  const DateTime shown = playedUtc == DateTime() ? clock_.UtcNow() : playedUtc;
  card.SetDate(shown.ToLocalTime(), settings_.ActiveLanguage());

  const PlayerData& player = *save.model.playerData;
  card.SetCurrencyText(std::to_string(SavedAmount(player, MapId::Map0, CurrencyType::Soft)));
  card.SetGemsText(std::to_string(SavedAmount(player, MapId::Invalid, CurrencyType::Hard)));
  // A save without level data shows level 0; one without the map or its quests shows day 1.
  const LevelData* level = player.level.Get();
  card.SetLevelText(levelText_.Format(level ? level->level : 0));
  const GameContextData* map = save.model.gameContextsData.Find(MapId::Map0);
  const QuestProgressData* quests = map ? map->questData.Get() : nullptr;
  card.SetDayText(dayText_.Format(quests ? days_.DayIn(*quests) : 1));
}

// Marks the card, then lets the one shared popup ask. The model's method in answer runs only on
// confirm; on cancel the question closes, and its OnClose takes the mark back.
void CloudSaveController::Ask(CloudSaveInfoUIView& card, const std::string& text,
                              void (CloudSaveModel::*answer)()) {
  const auto& question = lazyConfirmation_.Value();
  card.SetChosen(true);
  question->Setup(
      text,
      [this, answer] {
        (model_.*answer)();
        CloseAll();
      },
      [question] { question->Close(); });
  question->Open();
}

void CloudSaveController::TakeBack() {
  if (!popup_) return;
  popup_->cloudSaveInfo->SetChosen(false);
  popup_->localSaveInfo->SetChosen(false);
}

void CloudSaveController::CloseAll() {
  lazyConfirmation_.Value()->Close();
  popup_->SetCanClose(true);
  popup_->Close();
  // Does nothing if OnSettled has already ended the hold.
  standStill_.End();
}

void CloudSaveController::TellOfNewerGame() {
  constexpr int kSortingOrder = 2;
  alerts_.DisplayAlert(
      texts_.GetTranslation("Main/cloud_save_newer_title"),
      texts_.GetTranslation("Main/cloud_save_newer_text"), [] {},
      texts_.GetTranslation("Generic/generic_ok"), kSortingOrder);
}
