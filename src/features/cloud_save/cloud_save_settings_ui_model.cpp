/*
 * Turns sign-in changes and upload results into a status, a time and a button that can be pressed
 * or not. Initialize comes first: it subscribes and takes over the present sign-in state. A press
 * starts a forced flush; success is told by the model's upload event, and a flush that returns
 * false or throws is reported from here. Status and button are stored before their events are
 * raised, so listeners read the new values.
 */
#include "features/cloud_save/cloud_save_settings_ui_model.h"

#include "base/log.h"
#include "online/user.h"
#include "toolkit/clocks.h"

CloudSaveSettingsUIModel::CloudSaveSettingsUIModel(CloudSaveModel& cloudSaveModel,
                                                   IPersistence& persistence,
                                                   const IDateTimeProvider& clock, User& user)
    : cloudSaveModel_(cloudSaveModel), persistence_(persistence), clock_(clock), user_(user) {}

void CloudSaveSettingsUIModel::Initialize() {
  subscriptions_ += cloudSaveModel_.OnCloudSaveUploaded.Subscribe(
      [this](bool isUploaded) { HandleUploaded(isUploaded); });
  subscriptions_ +=
      user_.OnFirebaseAuthStateChange.Subscribe([this](AuthState state) { HandleState(state); });
  HandleState(user_.FirebaseAuthState());
  // Without metadata there is no copy to speak of, so the default Completed would mislead.
  if (!persistence_.LocalMeta()) SetStatus(UploadStatus::Failed);
}

DateTime CloudSaveSettingsUIModel::LastUpdatedTime() const {
  if (lastSaveTime_) return *lastSaveTime_;
  const GameSaveMetadata* metadata = persistence_.LocalMeta();
  return metadata ? metadata->UpdatedTimeUtc() : DateTime();
}

void CloudSaveSettingsUIModel::HandleState(AuthState state) {
  const bool isConnected = state == AuthState::Connected;
  // A repeated Connected raises nothing here, but the button below is still worked out afresh.
  if (std::exchange(isAuthenticated_, isConnected) != isConnected) {
    OnAuthChanged.Raise(isConnected);
  }
  SetInteractable(isConnected && !isWaitingUpload_);
}

void CloudSaveSettingsUIModel::UploadCloudSave() {
  SetStatus(UploadStatus::InProgress);
  isWaitingUpload_ = true;
  SetInteractable(false);
  upload_ = Upload();
}

// The end of the upload is told by the model.
Task<> CloudSaveSettingsUIModel::Upload() {
  bool isFlushed = false;
  try {
    isFlushed = co_await persistence_.Flush(true);
  } catch (...) {
    LogException(std::current_exception(), "the game was not saved");
  }
  if (!isFlushed) HandleUploaded(false);
}

void CloudSaveSettingsUIModel::HandleUploaded(bool isUploaded) {
  // A refusal with no press waiting, such as the game's own save within the cooldown, leaves the
  // status alone.
  const bool wasWaiting = std::exchange(isWaitingUpload_, false);
  SetInteractable(isAuthenticated_);
  if (isUploaded) lastSaveTime_ = clock_.UtcNow();
  if (isUploaded || wasWaiting) {
    SetStatus(isUploaded ? UploadStatus::Completed : UploadStatus::Failed);
  }
}

void CloudSaveSettingsUIModel::SetStatus(UploadStatus status) {
  status_ = status;
  OnStatusUpdated.Raise();
}

void CloudSaveSettingsUIModel::SetInteractable(bool interactable) {
  interactable_ = interactable;
  OnButtonInteractionChange.Raise(interactable);
}
