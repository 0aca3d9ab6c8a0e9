/*
 * Holds what a settings panel shows about cloud copies and lets it start one. Initialize comes
 * before anything else; from then on the private handlers change the fields, and the events tell a
 * listener to read them again.
 */
#pragma once

#include "features/cloud_save/cloud_save_model.h"

class IDateTimeProvider;

enum class UploadStatus { Completed, InProgress, Failed };

// What the settings say about the copy in the cloud, and the button that makes one now.
class CloudSaveSettingsUIModel {
 public:
  CloudSaveSettingsUIModel(CloudSaveModel& cloudSaveModel, IPersistence& persistence,
                           const IDateTimeProvider& clock, User& user);

  void Initialize();
  void UploadCloudSave();

  UploadStatus Status() const { return status_; }
  bool IsAuthenticated() const { return isAuthenticated_; }
  bool Interactable() const { return interactable_; }
  DateTime LastUpdatedTime() const;  // UTC; the minimum: never

  Event<> OnStatusUpdated;
  Event<bool> OnButtonInteractionChange;
  Event<bool> OnAuthChanged;

 private:
  Task<> Upload();
  void HandleState(AuthState state);
  void HandleUploaded(bool isUploaded);
  void SetStatus(UploadStatus status);
  void SetInteractable(bool interactable);

  // The four references are not owned and must outlive this object.
  CloudSaveModel& cloudSaveModel_;
  IPersistence& persistence_;
  const IDateTimeProvider& clock_;
  User& user_;

  // Empty until an upload succeeds; from then on it goes before the metadata's date.
  std::optional<DateTime> lastSaveTime_;  // of this session
  UploadStatus status_ = UploadStatus::Completed;
  bool isAuthenticated_ = false;
  bool isWaitingUpload_ = false;
  bool interactable_ = false;
  Task<> upload_;
  Subscriptions subscriptions_;
};
