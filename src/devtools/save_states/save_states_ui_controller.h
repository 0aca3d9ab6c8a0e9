#pragma once

#include <string>

#include "devtools/save_states/save_states_manager_model.h"

class IDeveloperDetectionModel;
class IFirebaseManager;
class ISoundEffectsModel;

class UnauthorizedAccessException : public Error {
 public:
  using Error::Error;
};

// What the window with the snapshots shows, and what its buttons do. Drawn by SaveStatesView.
class SaveStatesUIController {
 public:
  using Section = SaveStatesSectionType;

  SaveStatesUIController(SaveStatesManagerModel& manager, const IDeveloperDetectionModel& detection,
                         const IFirebaseManager& backend, ISoundEffectsModel& sounds)
      : manager_(manager), detection_(detection), backend_(backend), sounds_(sounds) {}

  void Open();  // throws for who is no developer
  void Close();
  bool IsOpen() const { return isOpen_; }

  static const char* TitleOf(Section section);
  Section CurrentSection() const { return section_; }
  void ShowSection(Section section);
  SaveStatesModel& Model(Section section) const;
  SaveStatesModel& CurrentModel() const { return Model(section_); }
  bool CanChange() const { return section_ != Section::GlobalSaves; }

  std::string ServerText() const;
  std::string PageText() const;  // "03/12"; empty: there is but one
  void ChangePage(int step);     // -1 or 1

  // Until it is over, nothing else can be pressed. Its failure is told in the log, and in the
  // window until the next one begins.
  void Request(Task<> request);
  bool IsLoading() const { return request_.IsSet() && !request_.IsDone(); }
  const std::string& LastFailure() const { return failure_; }

 private:
  static Task<> Carry(SaveStatesUIController& self, Task<> request);

  SaveStatesManagerModel& manager_;
  const IDeveloperDetectionModel& detection_;
  const IFirebaseManager& backend_;
  ISoundEffectsModel& sounds_;
  bool isOpen_ = false;
  Section section_ = Section::AddNewSave;
  std::string failure_;
  Task<> request_;
};
