/*
 * Runs the window of the snapshots: it decides which section and page are shown and carries out
 * one request at a time. Buttons hand their task to Request. Carry waits for it, lets the current
 * section's model bring its list up to date and then sets the pager from that model. Opening,
 * changing the section and turning a page pass a finished task, which leaves just the refresh.
 */
#include "devtools/save_states/save_states_ui_controller.h"

#include <fmt/format.h>

#include "base/log.h"
#include "online/firebase_manager.h"
#include "options/developer_detection.h"
#include "options/game_global_settings.h"
#include "sound/sound_effects_model.h"

void SaveStatesUIController::Open() {
  // Checked before anything changes, so a refused call leaves the window closed and silent.
  if (!detection_.IsDeveloper()) {
    throw UnauthorizedAccessException("You are not authorized to access this feature!");
  }
  isOpen_ = true;
  sounds_.PlayPopup();
  Request(Finished());
}

void SaveStatesUIController::Close() {
  // Reads and clears the flag in one step, so a second Close plays no sound.
  if (!std::exchange(isOpen_, false)) return;
  sounds_.PlayPopupClose();
}

const char* SaveStatesUIController::TitleOf(Section section) {
  switch (section) {
    case Section::AddNewSave:
      return "Add New Saves";
    case Section::LocalSaves:
      return "Local Saves";
    case Section::CloudSaves:
      return "Cloud Saves";
    case Section::GlobalSaves:
      return "Global Saves";
  }
  throw ArgumentError("sectionType");
}

SaveStatesModel& SaveStatesUIController::Model(Section section) const {
  switch (section) {
    case Section::AddNewSave:
    case Section::LocalSaves:
      return manager_.LocalSaveStatesModel();
    case Section::CloudSaves:
      return manager_.CloudSaveStatesModel();
    case Section::GlobalSaves:
      return manager_.GlobalSaveStatesModel();
  }
  throw ArgumentError("sectionType");
}

void SaveStatesUIController::ShowSection(Section section) {
  if (section == section_) return;
  section_ = section;
  SaveStatesModel& model = CurrentModel();
  // The pager is shared by the sections, so it takes over the page this section was left on and
  // the names known so far. Carry sets it again once the list is fresh.
  manager_.SectionManagerModel().InitializePages(model.LastSavedPage(),
                                                 static_cast<int>(model.SaveNames().size()));
  Request(Finished());
}

std::string SaveStatesUIController::ServerText() const {
  return std::string(GameGlobalSettings::SaveStates::SERVER_MESSAGE) +
         (backend_.UseFirebaseDevelopmentInstance() ? "Development" : "Production");
}

std::string SaveStatesUIController::PageText() const {
  const auto& pager = manager_.SectionManagerModel();
  // A new save has no list, and a single page needs no number.
  if (section_ == Section::AddNewSave || pager.PageCount() < 2) return {};
  return fmt::format("{:02}/{:02}", pager.CurrentPage(), pager.PageCount());
}

void SaveStatesUIController::ChangePage(int step) {
  auto& pager = manager_.SectionManagerModel();
  // The count comes from the names already known. The pager raises its event before Request begins
  // the refresh, so listeners know of the new page by then.
  const int count = static_cast<int>(CurrentModel().SaveNames().size());
  if (step < 0) {
    pager.ChangeToPreviousPage(section_, count);
  } else {
    pager.ChangeToNextPage(section_, count);
  }
  Request(Finished());
}

void SaveStatesUIController::Request(Task<> request) {
  // Cleared before Carry is called, so a failure that Carry notes at once isn't wiped out.
  failure_.clear();
  request_ = Carry(*this, std::move(request));
}

// The task is taken by value and so lives in the coroutine's frame until it has been awaited. If
// it fails, the refresh is skipped and the list stays as it was.
Task<> SaveStatesUIController::Carry(SaveStatesUIController& self, Task<> request) {
  try {
    co_await request;
    if (self.section_ == Section::AddNewSave) co_return;
    SaveStatesModel& model = self.CurrentModel();
    co_await model.GetOrCreateSaveFiles();
    // Set after the listing, because that can change the model's page, for instance when the last
    // save of a page has been deleted.
    self.manager_.SectionManagerModel().InitializePages(model.LastSavedPage(),
                                                        static_cast<int>(model.SaveNames().size()));
  } catch (const std::exception& error) {
    // The exception ends here: the window reads its text from failure_, and whoever looks at
    // request_ sees a task that is over.
    self.failure_ = error.what();
    LogException(std::current_exception(), "the save states");
  }
}
