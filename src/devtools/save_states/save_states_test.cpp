/*
 * Checks the pager by itself, and the save-state models against a temporary folder and a cloud
 * held in memory. A test waits for a model's task on the machine, then compares the names the
 * model shows with what should be stored. Loading ends in a reloader that notes the save and
 * leaves the running game alone, so a test can go on after it. The cloud counts its listings and
 * can be cut off, which makes needless requests and half-finished work visible.
 */
#include <gmock/gmock.h>

#include "base/log.h"
#include "devtools/save_states/save_states_manager_model.h"
#include "persistence/save_reloader.h"
#include "persistence/testing/save_machine.h"
#include "platform/engine/shell/device.h"
#include "platform/services/backend_app.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

namespace {

using Section = SaveStatesSectionType;

struct NotedReload : ISaveReloader {
  void ReloadWithNewSave(std::optional<GameSaveFile> save) override { loaded = std::move(save); }
  std::optional<GameSaveFile> loaded;
};

// A folder in the cloud that can be cut off.
class TestFolder : public IDeveloperSaves {
 public:
  Task<> UploadCloudSave(GameSaveFile save, std::string name) override {
    Connect();
    // Keeps the bare model. DownloadSaveFile puts it back under a "model" key before parsing, so
    // the two must change together.
    files[name] = ToJson(save.model);
    return Finished();
  }
  Task<> DeleteCloudSave(std::string name) override {
    Connect();
    files.erase(name);
    // The deletion itself succeeds and the next call is the first to fail, which is how a cloud
    // lost between deleting and listing is played.
    isOffline = isCutOffAfterDeleting;
    return Finished();
  }
  Task<std::vector<std::string>> FetchSaveFiles() override {
    Connect();
    // Counted after Connect, so an attempt made while offline is not a listing.
    ++listings;
    std::vector<std::string> names;
    for (const auto& [name, json] : files) names.push_back(name);
    return Finished(names);
  }
  Task<std::string> DownloadJson(std::string name) override {
    Connect();
    return Finished(std::string(files.at(name)));
  }
  Task<GameSaveFile> DownloadSaveFile(std::string name) override {
    Connect();
    return Finished(GameSaveFile::FromText("{\"model\":" + files.at(name) + "}", DateTime()));
  }

  std::map<std::string, std::string> files;
  int listings = 0;
  bool isOffline = false;
  bool isCutOffAfterDeleting = false;

 private:
  void Connect() const {
    if (isOffline) throw BackendError(kNetworkRequestFailed, "offline");
  }
};

// The order of the members matters: the manager is built from the machine, the workers, the
// reloader and the device, so it stands behind them and is destroyed before them. It gets the
// cloud through a function that reads the field when called. The second function yields null, so
// the global section has no cloud here.
class SaveStates : public testing::Test {
 protected:
  SaveStates() { machine.Start(); }

  // Gives the message of the exception a task ends with, or an empty text when it succeeds.
  // Comparing with "" therefore checks for success, and EXPECT_NE with "" for some failure.
  template <class T>
  std::string FailureOf(Task<T> task) {
    try {
      machine.Wait(std::move(task));
      return "";
    } catch (const std::exception& error) {
      return error.what();
    }
  }
  // Marks an entry without a readable save with a question mark, as in "broken?", so one
  // comparison covers both the names and their state.
  static std::vector<std::string> Shown(const SaveStatesModel& model) {
    std::vector<std::string> names;
    for (const auto& entry : model.SaveFiles()) {
      names.push_back(entry.name + (entry.save ? "" : "?"));
    }
    return names;
  }
  // Gives -1 as long as nothing has been handed to the reloader.
  int LoadedKarma() const { return reload.loaded ? reload.loaded->model.playerData->karma : -1; }

  TemporaryFolder folder;
  SaveMachine machine{folder.Path()};
  TaskRunner workers{machine.mainThread};
  NotedReload reload;
  Device device;
  std::shared_ptr<TestFolder> cloud = std::make_shared<TestFolder>();
  SaveStatesManagerModel manager{{[this] { return cloud; }, [] { return nullptr; }},
                                 machine.persistence,
                                 machine.files,
                                 workers,
                                 reload,
                                 device};
  SaveStatesModel& local = manager.LocalSaveStatesModel();
};

}  // namespace

TEST(SaveStatesPager, GoesInACircle) {
  SaveStatesSectionManagerModel pager;
  const auto next = [&](int saves) {
    pager.ChangeToNextPage(Section::LocalSaves, saves);
    return pager.CurrentPage();
  };
  const auto previous = [&](int saves) {
    pager.ChangeToPreviousPage(Section::LocalSaves, saves);
    return pager.CurrentPage();
  };
  // The pager begins on page 1, so going back with 12 saves lands on the last page, 3. That page
  // starts behind 2 * 5 saves and ends at the twelfth, hence the slice from 10 to 12.
  EXPECT_EQ(previous(12), 3);
  EXPECT_EQ(pager.Slice(3, 12), (std::pair<size_t, size_t>(10, 12)));
  EXPECT_EQ(next(12), 1);
  EXPECT_EQ(next(12), 2);
  EXPECT_EQ(next(12), 3);
  // Page 4 lies behind the last one. The next step finds 4 * 5 >= 12 and returns to 1, so a page
  // left over from a longer list mends itself.
  pager.InitializePages(4, 12);
  EXPECT_EQ(pager.CurrentPage(), 4);
  EXPECT_EQ(pager.PageCount(), 3);
  EXPECT_EQ(next(12), 1);
  EXPECT_EQ(next(0), 1);
  EXPECT_EQ(previous(0), 1);
  EXPECT_EQ(pager.PageCount(), 1);
}

TEST_F(SaveStates, BringTheOldStateBack) {
  machine.Save().playerData->karma = 7;
  machine.Wait(local.SaveState("before"));
  machine.Save().playerData->karma = 50;
  machine.Wait(machine.persistence.Flush(false));

  machine.Wait(local.LoadState("before"));
  EXPECT_EQ(LoadedKarma(), 7);
  // The reloader has only noted the save, so the running game still has a karma of 50. Saving
  // under the same name replaces the snapshot with 7 and adds no second name.
  machine.Wait(local.SaveState("before"));
  EXPECT_THAT(local.SaveNames(), ElementsAre("before"));
  machine.Wait(local.LoadState("before"));
  EXPECT_EQ(LoadedKarma(), 50);

  machine.Wait(local.CopySaveFileToClipboard("before"));
  machine.Wait(local.SaveStateFromJson("copy", device.ClipboardText()));
  EXPECT_THAT(Shown(local), UnorderedElementsAre("before", "copy"));
  machine.Wait(local.DeleteState("before"));
  // Deleting a name that isn't there counts as success.
  machine.Wait(local.DeleteState("never there"));
  EXPECT_THAT(Shown(local), ElementsAre("copy"));
}

TEST_F(SaveStates, RefuseNamesAndTexts) {
  const std::string save = machine.persistence.SaveFile()->ToText();
  EXPECT_EQ(FailureOf(local.SaveState("ActiveSave")), "You cannot override your active save!");
  EXPECT_EQ(FailureOf(local.DeleteState("ActiveSave")), "You cannot override your active save!");
  EXPECT_EQ(FailureOf(local.SaveState("")), "You cannot create a save with an empty name!");
  EXPECT_EQ(FailureOf(local.SaveStateFromJson("a", "{}")),
            "The specified JSON save data is invalid!");
  // The name is empty too, yet the failure told is that of the text.
  EXPECT_THAT(FailureOf(local.SaveStateFromJson("", "not JSON")),
              HasSubstr("Deserializing this JSON save data has returned an exception!"));
  EXPECT_EQ(FailureOf(manager.CloudSaveStatesModel().SaveStateFromJson("ActiveSave", save)),
            "You cannot override your active save!");

  // This file lies one level above the folder of the saves. A name taken as a path would reach it,
  // so its content is compared once all the refused calls are through.
  folder.Write("../preferences.json", "precious");
  for (const char* name : {"../preferences", ".hidden", "a/b"}) {
    for (SaveStatesModel* model : {&local, &manager.CloudSaveStatesModel()}) {
      EXPECT_THAT(FailureOf(model->SaveState(name)), HasSubstr("has no \"/\""));
      EXPECT_THAT(FailureOf(model->SaveStateFromJson(name, save)), HasSubstr("has no \"/\""));
      EXPECT_THAT(FailureOf(model->LoadState(name)), HasSubstr("has no \"/\""));
      EXPECT_THAT(FailureOf(model->DeleteState(name)), HasSubstr("has no \"/\""));
      EXPECT_THAT(FailureOf(model->CopySaveFileToClipboard(name)), HasSubstr("has no \"/\""));
    }
  }
  EXPECT_EQ(folder.Read("../preferences.json"), "precious");
  // It is outside the temporary folder, so the test clears it away itself.
  std::filesystem::remove(folder.Path("../preferences.json"));
}

TEST_F(SaveStates, OneBrokenFileDoesNotHideTheOthers) {
  machine.Wait(local.SaveState("good"));
  // Three kinds of stray file: text that is no JSON stays in the list as unreadable, JSON whose
  // playerData is a number is left out with a warning, and a file with another ending is passed
  // over in silence.
  folder.Write("broken.json", "neither JSON nor enciphered");
  folder.Write("foreign.json", R"({"model":{"version":"1.30.0","playerData":5}})");
  folder.Write("notes.txt", "mine");
  std::vector<std::string> warnings;
  // Other log entries are filtered out by their beginning, so they can't upset the count of
  // warnings.
  const LogListener log([&](const LogEntry& entry) {
    if (entry.text.starts_with("Save <b>")) warnings.push_back(entry.text);
  });
  machine.Wait(local.GetOrCreateSaveFiles());
  // Listing a second time must not repeat the warning, which is why one is expected after two
  // calls.
  machine.Wait(local.GetOrCreateSaveFiles());
  EXPECT_THAT(Shown(local), UnorderedElementsAre("good", "broken?"));
  EXPECT_THAT(warnings, ElementsAre("Save <b>foreign</b> will be ignored. This is due a save-file "
                                    "containing features from another feature branch"));
  EXPECT_NE(FailureOf(local.LoadState("broken")), "");
  EXPECT_FALSE(reload.loaded);
  // An unreadable file can't be loaded, but it can still be deleted.
  machine.Wait(local.DeleteState("broken"));
  EXPECT_THAT(Shown(local), ElementsAre("good"));
}

TEST_F(SaveStates, TheCloudIsListedOnlyWhenSomethingHasChanged) {
  SaveStatesModel& model = manager.CloudSaveStatesModel();
  machine.Save().playerData->karma = 3;
  for (const char* name : {"a", "b", "c", "d", "e", "f"}) machine.Wait(model.SaveState(name));
  // Read after the six saves, so whatever listings they caused don't matter. Only the call that
  // follows is measured.
  const int listings = cloud->listings;
  machine.Wait(model.GetOrCreateSaveFiles());
  EXPECT_EQ(cloud->listings, listings);
  EXPECT_THAT(Shown(model), ElementsAre("a", "b", "c", "d", "e"));
  // Six saves fill page 1 with "a" to "e". "f" is on page 2, and a save that isn't on the page
  // shown can't be loaded.
  EXPECT_NE(FailureOf(model.LoadState("f")), "");

  manager.SectionManagerModel().ChangeToNextPage(Section::LocalSaves, 6);
  machine.Wait(model.GetOrCreateSaveFiles());
  EXPECT_EQ(cloud->listings, listings);  // it was another section's page
  // The shared pager now stands on page 2 for the local section, but the cloud's model keeps to
  // its own page 1, even when saving makes it look again.
  machine.Wait(model.SaveState("f"));
  EXPECT_THAT(Shown(model), ElementsAre("a", "b", "c", "d", "e"));
  // Puts the shared pager back to page 1 first. From page 2 the step would find 2 * 5 >= 6 and
  // wrap round to 1 instead of reaching "f".
  manager.SectionManagerModel().InitializePages(1, 6);
  manager.SectionManagerModel().ChangeToNextPage(Section::CloudSaves, 6);
  machine.Wait(model.GetOrCreateSaveFiles());
  EXPECT_THAT(Shown(model), ElementsAre("f"));
  machine.Wait(model.LoadState("f"));
  EXPECT_EQ(LoadedKarma(), 3);

  // Five saves are left, which make one page, so the model has to fall back from page 2 to page 1.
  machine.Wait(model.DeleteState("f"));  // the last one of its page
  EXPECT_THAT(Shown(model), ElementsAre("a", "b", "c", "d", "e"));
  EXPECT_EQ(model.LastSavedPage(), 1);
}

TEST_F(SaveStates, ADeletedOneIsGoneAlsoWhenTheCloudCannotBeListed) {
  SaveStatesModel& model = manager.CloudSaveStatesModel();
  for (const char* name : {"a", "b"}) machine.Wait(model.SaveState(name));
  // The cloud fails from the moment "a" is gone. The deletion must still count as done, and the
  // list must lose the name without a new listing.
  cloud->isCutOffAfterDeleting = true;
  machine.Wait(model.DeleteState("a"));
  EXPECT_THAT(Shown(model), ElementsAre("b"));
  // This time the deletion itself can't reach the cloud, so "b" has to stay in the list.
  EXPECT_EQ(FailureOf(model.DeleteState("b")), "offline");
  EXPECT_THAT(Shown(model), ElementsAre("b"));
}

TEST_F(SaveStates, WithoutTheCloudNothingCountsAsSaved) {
  SaveStatesModel& model = manager.CloudSaveStatesModel();
  machine.Wait(model.SaveState("a"));
  cloud->isOffline = true;
  EXPECT_EQ(FailureOf(model.SaveState("b")), "offline");
  // While offline, asking for the list ends without a failure and leaves "a" shown. The save that
  // failed must not turn up, neither now nor after the connection is back.
  EXPECT_EQ(FailureOf(model.GetOrCreateSaveFiles()), "");
  EXPECT_THAT(Shown(model), ElementsAre("a"));
  cloud->isOffline = false;
  machine.Wait(model.GetOrCreateSaveFiles());
  EXPECT_THAT(Shown(model), ElementsAre("a"));
  EXPECT_EQ(FailureOf(manager.GlobalSaveStatesModel().SaveState("a")),
            "Developer cloud persistence could not be found!");
}
