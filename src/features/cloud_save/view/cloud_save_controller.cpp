#include "features/cloud_save/view/cloud_save_controller.h"

#include "economy/level/level_data.h"
#include "economy/wallets/currency_data.h"
#include "features/cloud_save/view/cloud_save_popup_ui_view.h"
#include "options/game_settings_model.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/scenes.h"
#include "shop/purchases/iap_manager.h"
#include "toolkit/clocks.h"
#include "toolkit/localization_provider.h"
#include "toolkit/number_formatter.h"
#include "ui/fade_to_black.h"
#include "ui/popup_manager.h"
#include "values/currency_type.h"

void StandStill::Begin() {
  if (std::exchange(isHolding_, true)) return;
  timeScale_ = time_.TimeScale();
  time_.SetTimeScale(0);
  hold_ = payments_.HoldPayments();
}

void StandStill::End() {
  if (!std::exchange(isHolding_, false)) return;
  time_.SetTimeScale(timeScale_);
  hold_ = {};
}

CloudSaveController::CloudSaveController(
    CloudSaveModel& model, const ILazy<Ref<CloudSavePopupUIView>>& popup,
    const ILazy<Ref<CloudSaveConfirmationPopupUIView>>& confirmation, IPersistence& persistence,
    const IDateTimeProvider& clock, const IGameSettingsModel& settings,
    const ILocalizationProvider& texts, IPopupManager& alerts, IFadeToBlackSceneTransition& fade,
    Scenes& scenes, const Input& input, ICoroutineRunner& runner, StandStill& standStill)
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
      opening_(runner) {
  subscriptions_ += model.OnCloudSaveConflict.Subscribe(
      [this](const GameSaveFile&) { opening_.Start(OpenWhenSeen(*this)); });
  subscriptions_ += model.OnNewerGameFound.Subscribe([this] { TellOfNewerGame(); });
}

// Behind the loading screen, in the black between two scenes, or while rewards fly and no finger
// reaches anything, a game whose time stands would never come to an end.
Routine CloudSaveController::OpenWhenSeen(CloudSaveController& self) {
  while (self.scenes_.Find("Loading") || self.fade_.IsInUse() ||
         !self.input_.blockers.LetThrough(self.lazyPopup_.Value()->GetObject())) {
    co_await NextFrame();
  }
  if (self.model_.PendingSave()) self.Open();
}

void CloudSaveController::Open() {
  if (!popup_) {
    popup_ = lazyPopup_.Value();
    subscriptions_ += popup_->localSaveInfo->OnClick().Subscribe([this] {
      Ask(*popup_->localSaveInfo, replaceCloudText_, &CloudSaveModel::DiscardCloudSave);
    });
    subscriptions_ += popup_->cloudSaveInfo->OnClick().Subscribe([this] {
      Ask(*popup_->cloudSaveInfo, replaceLocalText_, &CloudSaveModel::ApplyCloudSave);
    });
    subscriptions_ += lazyConfirmation_.Value()->OnClose.Subscribe([this] { TakeBack(); });
  }
  // Meanwhile the other device may have played on: what was asked about the old parcel is void.
  if (lazyConfirmation_.Value()->IsOpen()) lazyConfirmation_.Value()->Close();
  FillCard(*popup_->cloudSaveInfo, *model_.PendingSave());
  FillCard(*popup_->localSaveInfo, *persistence_.SaveFile());
  TakeBack();
  if (popup_->IsOpen()) return;
  standStill_.Begin();
  popup_->SetCanClose(false);
  popup_->Open();
}

void CloudSaveController::FillCard(CloudSaveInfoUIView& card, const GameSaveFile& save) const {
  const DateTime utc = save.metadata ? save.metadata->UpdatedTimeUtc() : clock_.UtcNow();
  card.SetDate(utc.ToLocalTime(), settings_.ActiveLanguage());

  const PlayerData& player = *save.model.playerData;
  const auto purse = [&](MapId map, CurrencyType type) {
    const auto* wallets = player.wallets->Find(map);
    const auto* wallet = wallets ? wallets->Find(type) : nullptr;
    return ToLocalizedThousandString(wallet ? wallet->current : 0, settings_.ActiveLanguage());
  };
  card.SetCurrencyText(purse(MapId::Map0, CurrencyType::Soft));
  card.SetGemsText(purse(MapId::Invalid, CurrencyType::Hard));
  card.SetLevelText(levelText_.Format(player.level->level));
}

void CloudSaveController::Ask(CloudSaveInfoUIView& card, const std::string& text,
                              void (CloudSaveModel::*answer)()) {
  const auto& question = lazyConfirmation_.Value();
  card.SetChosen(true);
  question->Setup(
      text,
      [this, answer] {
        CloseAll();
        (model_.*answer)();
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
  standStill_.End();
}

void CloudSaveController::TellOfNewerGame() {
  constexpr int kSortingOrder = 2;
  alerts_.DisplayAlert(
      texts_.GetTranslation("Main/cloud_save_newer_title"),
      texts_.GetTranslation("Main/cloud_save_newer_text"), [] {},
      texts_.GetTranslation("Generic/generic_ok"), kSortingOrder);
}
