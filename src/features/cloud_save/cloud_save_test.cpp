/*
 * Plays out what happens to one player's game on one or two devices that share a backend folder
 * and a calendar moved by hand. Devices play, leave, come back, lose the network or restart, and
 * the tests then compare the file in the cloud with what each device holds. Progress is counted in
 * karma, so an expected number is the sum of what was played in the game that won. A question to
 * the player shows in IsAsked(), and a game taken over without one shows in next.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "features/cloud_save/cloud_backup_manager.h"
#include "features/cloud_save/cloud_save_settings_ui_model.h"
#include "features/cloud_save/testing/cloud_player.h"
#include "features/prompts/incentive_records.h"
#include "platform/services/one_time_codes.h"
#include "platform/services/platform_games.h"
#include "shop/purchases/iap_fulfillment.h"
#include "shop/purchases/user_iap_data.h"
#include "shop/shop_data.h"
#include "toolkit/compression.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

class CloudSaveTest : public testing::Test {
 protected:
  // The name picks the device's folder, so a second Device("a") is a restart that finds the files
  // of the first. Set the old pointer to null before that: in a plain assignment the new device
  // would start while the old one still exists.
  std::unique_ptr<CloudPlayer> Device(const std::string& name,
                                      SemanticVersion version = {1, 30, 0}) {
    auto device =
        std::make_unique<CloudPlayer>(root.Path(name), root.Path("backend"), calendar, version);
    device->Start();
    return device;
  }
  // The save in the cloud, as a device reads it that has none of its own.
  GameSaveData SaveInCloud(CloudPlayer& reader) {
    // Goes straight to the storage service, past the device's own cloud persistence. The path is
    // the reader's, so two devices see the same save here as long as their CloudFile() is the
    // same.
    const std::string bytes =
        reader.Wait(reader.Backend().Get<IStorageService>().GetBytes(reader.CloudFile()));
    return FromJson<GameSaveData>(Decompress(bytes));
  }
  int ProgressInCloud(CloudPlayer& reader) { return SaveInCloud(reader).playerData->karma; }
  // Exactly enough: the first test is refused at 299 seconds and served at 300.
  void PassCooldown() { calendar.Advance(TimeSpan::FromSeconds(300)); }
  std::vector<std::string> Backups() const {
    std::vector<std::string> names;
    // The order of the files is unspecified, so tests should ask for the number of names or for
    // one among them, not for a sequence of several.
    for (const auto& file : std::filesystem::recursive_directory_iterator(root.Path("backend"))) {
      const std::string name = file.path().filename();
      if (name.starts_with("Backup_") && name.ends_with(".gzip")) names.push_back(name);
    }
    return names;
  }

  // The reference leads into the current save. Ask for it again after a reload, as Brought does,
  // since the save may be another one by then.
  static UserIAPData& PurchasesOf(CloudPlayer& device) {
    return device.persistence.SaveFile()->model.playerData->iapData.OrNew();
  }
  // A purchase also counts as one step of progress, because Play(1) is what gets it saved.
  static void Buy(CloudPlayer& device, const char* number) {
    PurchasesOf(device).completePurchases.push_back(
        {.storeTransactionId = number, .internalTransactionId = number, .success = true});
    device.Play(1);
  }
  static void Link(CloudPlayer& device) {
    (void)device.device.AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
    // The login is merely started above; this gives it the time to finish, along with whatever
    // follows from it.
    device.Pass(CloudPlayer::kLongEnough);
  }
  static void LetGo(CloudPlayer& device) {
    device.Wait(device.device.AuthHandler().UnlinkPlatform(AuthPlatform::PlayGames));
  }
  // The purchases that come along when the player takes the game in the cloud.
  static std::vector<std::string> Brought(CloudPlayer& device) {
    // Reads the pending list, whereas Buy writes to the complete one. Purchases that the game in
    // the cloud already had as complete are therefore not in the result.
    EXPECT_TRUE(device.IsAsked());
    device.model->ApplyCloudSave();
    device.FinishReload();
    std::vector<std::string> numbers;
    for (const PendingPurchaseData& each : PurchasesOf(device).pendingPurchases) {
      numbers.push_back(each.storeTransactionId.value_or(""));
    }
    return numbers;
  }

  // Members of the fixture, so they outlive the devices, which are locals of the tests and hold on
  // to both.
  const TemporaryFolder root;
  ManualDateTimeProvider calendar;
};

// Where somebody else is signed in.
struct HerPlatform : LocalPlatformGames {
  explicit HerPlatform(BackendApp& app) : LocalPlatformGames(app), app(app) {}
  Task<std::string> RequestServerSideAccess() override {
    // The lambda takes the app by reference and not this object, so the request does not lean on
    // the platform object itself.
    return app.Request([&app = app] { return IssueCode(app, kGameServicesProvider, "she"); });
  }
  BackendApp& app;
};

struct HerDevice : CloudPlayer {
  HerDevice(const TemporaryFolder& root, ManualDateTimeProvider& calendar, const std::string& name,
            bool isLinked = true)
      : CloudPlayer(root.Path(name), root.Path("backend"), calendar) {
    // The platform has to be in place before Start(), or the first sign-in would not be hers. That
    // is why this constructor starts the device itself.
    Backend().Services().AddExisting(platform).As<IPlatformGames>();
    device.Account().isLinkWanted = [isLinked] { return isLinked; };
    Start();
  }
  // Built after the base class, so Backend() can already be used here.
  HerPlatform platform{Backend()};
};

}  // namespace

TEST_F(CloudSaveTest, UploadsOnceInFiveMinutesAndWheneverThePlayerWants) {
  auto device = Device("a");
  std::vector<bool> results;
  const Subscription uploads = device->model->OnCloudSaveUploaded.Subscribe(
      [&](bool isUploaded) { results.push_back(isUploaded); });
  device->Play(1);
  EXPECT_EQ(ProgressInCloud(*device), 1);
  // One second short of the cooldown: the play below is refused, which puts false into the results
  // and leaves the cloud at 1.
  calendar.Advance(TimeSpan::FromSeconds(299));
  device->Play(1);
  EXPECT_EQ(ProgressInCloud(*device), 1);
  device->Play(1, true);
  // The forced upload also carries what was refused before: 1 + 1 + 1 = 3.
  EXPECT_EQ(ProgressInCloud(*device), 3);
  PassCooldown();
  device->Play(1);
  EXPECT_EQ(ProgressInCloud(*device), 4);
  EXPECT_EQ(results, std::vector({true, false, true, true}));
  EXPECT_FALSE(device->IsAsked());
}

TEST_F(CloudSaveTest, WhatTheGameSavesMeanwhileDoesNotSpeakForThePlayersUpload) {
  auto device = Device("a");
  device->Play(1);
  CloudSaveSettingsUIModel panel(*device->model, device->persistence, calendar,
                                 device->device.Account());
  panel.Initialize();
  panel.UploadCloudSave();
  (void)device->persistence.Flush(false);
  EXPECT_EQ(panel.Status(), UploadStatus::InProgress);
  EXPECT_FALSE(panel.Interactable());
  device->Pass(CloudPlayer::kLongEnough);
  EXPECT_EQ(panel.Status(), UploadStatus::Completed);
  EXPECT_TRUE(panel.Interactable());
}

TEST_F(CloudSaveTest, WhoeverPressesTheButtonWhileCopiesAreSwitchedOffHearsThatNoneIsSent) {
  auto device = Device("a");
  // A copy, since the next line replaces the settings.
  const GameSessionSettings isOn = *device->device.settings.Value();
  device->device.settings.Set({.cloudSaveEnable = false});
  device->BeginSession();
  CloudSaveSettingsUIModel panel(*device->model, device->persistence, calendar,
                                 device->device.Account());
  panel.Initialize();
  panel.UploadCloudSave();
  device->Pass(CloudPlayer::kLongEnough);
  // No copy is sent, yet the press must come to an end: without a result the panel would stay at
  // InProgress with its button locked.
  EXPECT_EQ(panel.Status(), UploadStatus::Failed);
  EXPECT_TRUE(panel.Interactable());
  device->device.settings.Set(isOn);
  device->Pass(CloudPlayer::kLongEnough);
  // The same panel once more, to show that the refusal has left nothing waiting.
  panel.UploadCloudSave();
  device->Pass(CloudPlayer::kLongEnough);
  EXPECT_EQ(panel.Status(), UploadStatus::Completed);
}

TEST_F(CloudSaveTest, WhoeverComesSecondIsAskedAndEitherAnswerHolds) {
  auto first = Device("a");
  first->Play(5);
  auto second = Device("b");
  ASSERT_TRUE(second->IsAsked());
  second->Play(1, true);  // nothing is uploaded before the answer
  EXPECT_EQ(ProgressInCloud(*first), 5);

  second->model->ApplyCloudSave();
  second->model->ApplyCloudSave();  // a second tap
  second->FinishReload();
  EXPECT_EQ(second->Progress(), 5);
  EXPECT_FALSE(second->IsAsked());
  // The 1 that was played on the second device went with its old game, so the next play makes 5 +
  // 10 = 15.
  PassCooldown();
  second->Play(10);
  EXPECT_EQ(ProgressInCloud(*first), 15);

  // The first device now holds 5 + 1 = 6 and the cloud 15. Neither contains the other, so the
  // player has to choose.
  first->Play(1);
  ASSERT_TRUE(first->IsAsked());
  EXPECT_EQ(first->model->PendingSave()->model.playerData->karma, 15);
  first->model->DiscardCloudSave();
  // Time alone is enough: the answer itself sends the 6 over the 15, with no further play.
  first->Pass(CloudPlayer::kLongEnough);
  EXPECT_EQ(ProgressInCloud(*first), 6);

  first = nullptr;
  first = Device("a");
  EXPECT_FALSE(first->IsAsked());
  EXPECT_EQ(first->Progress(), 6);
}

TEST_F(CloudSaveTest, AGameWithNothingNewFollowsTheOtherDeviceUnasked) {
  auto first = Device("a");
  first->Play(5);
  auto second = Device("b");
  second->model->ApplyCloudSave();
  second->FinishReload();
  first->GoAway();
  PassCooldown();
  second->Play(10);
  second->GoAway();

  first->ComeBack();
  // Nobody has called ApplyCloudSave here. The first device had sent its 5 and played nothing
  // since, so the 15 can replace it without a question.
  ASSERT_TRUE(first->next);
  EXPECT_THAT(Backups(), Contains(StartsWith("Backup_ConflictDiscard_")));
  first->FinishReload();
  EXPECT_EQ(first->Progress(), 15);
  PassCooldown();
  first->Play(1);

  // Also after a restart, and when only time has changed it.
  second = nullptr;
  second = Device("b");
  ASSERT_TRUE(second->next);
  second->FinishReload();
  // 15 taken over and 1 played on the first device make 16.
  EXPECT_EQ(second->Progress(), 16);
  PassCooldown();
  second->Play(1);

  // What the player has done since the last copy is his to give up.
  first->Backend().isOffline = true;
  // These 2 cannot be sent. They must survive the restart as news, or the cloud's game would
  // replace them unasked.
  first->Play(2);
  first = nullptr;
  first = Device("a");
  EXPECT_TRUE(first->IsAsked());
  EXPECT_FALSE(first->next);
}

TEST_F(CloudSaveTest, WhoeverHasOnlyClosedAWindowHasDoneNothing) {
  auto first = Device("a");
  first->Play(5, true);
  // A touch without any progress. It must not count as play, or the other device's game would lead
  // to a question on return.
  first->model->NotePlay();
  first->GoAway();
  auto second = Device("b");
  second->model->ApplyCloudSave();
  second->FinishReload();
  PassCooldown();
  second->Play(10);
  second->GoAway();
  first->ComeBack();
  ASSERT_TRUE(first->next);
  first->FinishReload();

  PassCooldown();
  first->Play(1, true);
  first->Play(1);  // this is something, and too soon for another copy
  first->GoAway();
  second->ComeBack();
  ASSERT_TRUE(second->next);
  second->FinishReload();
  PassCooldown();
  second->Play(1);
  first->ComeBack();
  EXPECT_TRUE(first->IsAsked());
  // Both games stand at 17 by now, 16 + 1 on either side, so the number alone would hide the
  // conflict; the question is what shows it.
  EXPECT_EQ(first->Progress(), 17);
}

TEST_F(CloudSaveTest, WhatHasComeByItselfIsSentAfterTheNextTouch) {
  auto device = Device("a");
  device->Play(1);
  PassCooldown();
  // Raised directly and not by Play, like something that time brings. Saving does not send it yet;
  // the touch below and the leaving do, which makes 2.
  ++device->Progress();
  device->Save();
  device->model->NotePlay();  // a touch
  device->GoAway();
  EXPECT_EQ(ProgressInCloud(*device), 2);
}

TEST_F(CloudSaveTest, WhatAStartChangesInAGameFromTheCloudIsNotSent) {
  auto first = Device("a");
  first->Play(5, true);
  auto second = Device("b");
  second->model->ApplyCloudSave();
  second->FinishReload();
  // The same steps as in the test before, but in a game just taken from the cloud. Here the touch
  // does not make the change worth sending, and the cloud stays at 5.
  ++second->Progress();
  second->Save();
  PassCooldown();
  second->model->NotePlay();  // a touch
  second->GoAway();
  EXPECT_EQ(ProgressInCloud(*second), 5);
}

TEST_F(CloudSaveTest, TheLastMinutesAreSentWhenThePlayerLeaves) {
  auto device = Device("a");
  device->Play(1);
  // Leaving has a shorter limit than the five minutes. The first round leaves 59 seconds after the
  // upload and sends nothing, which the check in the second round confirms. The second leaves at
  // 61 seconds and sends all of it: 1 + 1 + 1 = 3.
  for (const int seconds : {59, 2}) {
    calendar.Advance(TimeSpan::FromSeconds(seconds));
    device->Play(1);
    EXPECT_EQ(ProgressInCloud(*device), 1);
    device->GoAway();
    device->ComeBack();
  }
  EXPECT_EQ(ProgressInCloud(*device), 3);
}

TEST_F(CloudSaveTest, WhatIsPlayedDuringALookIsSentWhenThePlayerLeavesBeforeItsEnd) {
  auto device = Device("a");
  device->Play(1);
  device->GoAway();
  PassCooldown();
  // Slow enough that the look started by the next line is still going on when the player leaves.
  // What he played meanwhile must not be lost with it.
  device->Backend().delay = 3;
  device->pauses.ForcePause(false);
  device->model->NotePlay();
  ++device->Progress();
  device->GoAway();
  device->Pass(CloudPlayer::kLongEnough);
  EXPECT_EQ(ProgressInCloud(*device), 2);
}

// Sent again without news, it would stand in another device's way.
TEST_F(CloudSaveTest, WhoeverLeavesDuringAnUploadSendsOnlyWhatIsNewSince) {
  auto device = Device("a");
  device->Play(1);
  device->Backend().delay = 3;
  for (const int more : {0, 1}) {
    PassCooldown();
    device->model->NotePlay();
    ++device->Progress();
    (void)device->persistence.Flush(false);
    device->Pass(1);
    // The time played tells whether a second file was sent, as progress alone would not. With more
    // = 0 the cloud must still hold this very value, from the first upload; with more = 1 a later
    // file has replaced it and holds one more.
    const auto played = device->persistence.SaveFile()->model.analyticsData->totalTimePlayed;
    if (!more) device->model->NotePlay();  // a touch
    device->Progress() += more;            // else the last one goes on
    device->GoAway();
    EXPECT_EQ(ProgressInCloud(*device), device->Progress());
    EXPECT_EQ(SaveInCloud(*device).analyticsData->totalTimePlayed, played + more);
    device->ComeBack();
  }
}

// Also when he plays on before the first one has arrived.
TEST_F(CloudSaveTest, TwoUploadsOfTheSameGameSendItOnce) {
  auto device = Device("a");
  device->Play(1);
  device->Backend().delay = 3;
  for (int i = 0; i < 2; ++i) (void)device->persistence.Flush(true);
  device->model->NotePlay();
  ++device->Progress();
  device->Pass(4);
  // Copied by value between the two uploads: with a delay of 3, a pass of 4 is enough for the
  // first. If the second were sent as well, the metadata would no longer equal this copy.
  const GameSaveMetadata first = *device->persistence.LocalMeta();
  device->Pass(CloudPlayer::kLongEnough);
  EXPECT_EQ(*device->persistence.LocalMeta(), first);
}

// He leaves while "Save now" is under way. Before, he has closed its window, or taken back a deed.
TEST_F(CloudSaveTest, WhatIsPlayedAfterASlowUploadIsNewsAlsoAfterARestart) {
  auto device = Device("a");
  // Two ways of changing nothing much: with 0 he merely touches a window, with 1 the upload
  // carries a step that he then takes back.
  for (const int undone : {0, 1}) {
    device->Play(1, true);
    device->Backend().delay = 3;
    device->model->NotePlay();
    device->Progress() += undone;
    (void)device->persistence.Flush(true);
    device->Pass(1);
    device->model->NotePlay();
    device->Progress() -= undone;
    device->GoAway();
    // Only in the second round does the game differ from what is on its way, by the one step taken
    // back.
    EXPECT_EQ(device->sent.HasNews(), undone == 1);

    device->ComeBack();
    device->Backend().isOffline = true;
    // Played offline, so these 5 exist on the disk alone when the device is dropped.
    device->Play(5);
    device = nullptr;
    PassCooldown();
    device = Device("a");
    // A plain save with no play since the restart. It goes out because the news was remembered
    // from the session before.
    device->Save();
    EXPECT_EQ(ProgressInCloud(*device), device->Progress());
  }
}

TEST_F(CloudSaveTest, ADamagedFileBesideTheSaveHidesNothingNew) {
  auto device = Device("a");
  device->Play(1, true);
  device->Save();
  device = nullptr;
  // A lone brace is no valid JSON. It is written while no device is running on this folder, so the
  // next start is the one to meet it.
  root.Write("a/GameSaves/Cloud/Sent.json", "{");
  device = Device("a");
  // The forced upload must fail, or there would be no news left to remember after the next
  // restart.
  device->Backend().isFailing = true;
  device->Play(1, true);
  device = nullptr;
  device = Device("a");
  EXPECT_TRUE(device->sent.HasNews());
}

TEST_F(CloudSaveTest, WhoeverTouchesAWindowWhileTheGameLooksIsNotAsked) {
  auto first = Device("a");
  first->Play(5, true);
  first->GoAway();
  auto second = Device("b");
  second->model->ApplyCloudSave();
  second->FinishReload();
  PassCooldown();
  second->Play(10, true);

  first->Backend().delay = 1;
  first->pauses.ForcePause(false);
  // Half of the delay, so the touch falls into the middle of the look. A touch is no play, and the
  // game is still replaced without a question.
  first->Pass(0.5);
  first->model->NotePlay();
  first->Pass(CloudPlayer::kLongEnough);
  EXPECT_FALSE(first->IsAsked());
  EXPECT_TRUE(first->next);
}

TEST_F(CloudSaveTest, NewStockForAnAdIsSent) {
  auto device = Device("a");
  const auto ads = [](GameSaveData& save) -> int& {
    // Gives a reference, so the same lambda raises the counter in the live save and reads it from
    // the cloud's copy.
    return save.gameContextsData[MapId::Map0].shopData.OrNew().flashShopData.adPurchaseCount;
  };
  EXPECT_EQ(ads(device->persistence.SaveFile()->model), 0);
  device->Play(1);
  PassCooldown();
  device->model->NotePlay();
  // Karma stays as it is; a change of this counter alone has to be enough for an upload.
  ++ads(device->persistence.SaveFile()->model);
  device->GoAway();
  GameSaveData inCloud = SaveInCloud(*device);
  EXPECT_EQ(ads(inCloud), 1);
}

// A desktop has no question of its own about reminders.
TEST_F(CloudSaveTest, EachDeviceKnowsWhetherItHasAskedForReminders) {
  const auto hasAsked = [](CloudPlayer& device) -> bool& {
    auto& session = *device.persistence.SaveFile()->model.gameSessionData;
    return session.notificationIncentiveData->popupAlreadySeen;
  };
  auto first = Device("a");
  hasAsked(*first) = true;
  first->Play(5);
  auto second = Device("b");
  second->model->ApplyCloudSave();
  second->FinishReload();
  // Shows that the game itself was taken over. Without this check, the false below might simply
  // come from the old save.
  EXPECT_EQ(second->Progress(), 5);
  EXPECT_FALSE(hasAsked(*second));
}

TEST_F(CloudSaveTest, PurchasesComeAlongFromAllGamesOfThePlayer) {
  auto first = Device("a");
  Buy(*first, "1");

  // Played before he links his account.
  CloudPlayer second(root.Path("b"), root.Path("backend"), calendar);
  // Set before Start(), which is why the device is not made by Device(): that one starts at once
  // and would leave no time to refuse the link.
  second.device.Account().isLinkWanted = [] { return false; };
  second.Start();
  Buy(second, "2");
  EXPECT_TRUE(second.persistence.SaveFile()->metadata);
  Link(second);
  // The "1" is not missing: it is among the complete purchases of the game that was taken, and
  // this list shows the pending ones.
  EXPECT_THAT(Brought(second), ElementsAre("2"));
  PassCooldown();
  second.Play(1);
  Buy(*first, "3");
  // The "2" is still pending in the second device's game, and the "3" comes from the game that is
  // given up here.
  EXPECT_THAT(Brought(*first), ElementsAre("2", "3"));
  first->Play(1, true);
}

// Meanwhile this device has another one, and his game is in the cloud of that.
TEST_F(CloudSaveTest, WhatHeHasPlayedOutsideHisAccountIsSentWhenHeLinksItAgain) {
  auto first = Device("a");
  first->Play(1, true);
  auto second = Device("b");
  LetGo(*first);
  first = nullptr;
  Link(*second);

  CloudPlayer again(root.Path("a"), root.Path("backend"), calendar);
  again.device.Account().isLinkWanted = [] { return false; };
  again.Start();
  again.Play(4, true);
  Link(again);
  // Equal paths show that both devices are in the same account again; otherwise the number below
  // would be read from another file.
  EXPECT_EQ(again.CloudFile(), second->CloudFile());
  // The 1 from before he let the account go and the 4 played without it.
  EXPECT_EQ(ProgressInCloud(again), 5);
}

// The disk has not heard yet that he has linked it again.
TEST_F(CloudSaveTest, WhatHeHasPlayedOutsideHisAccountIsNewsThereAlsoAfterAKill) {
  auto first = Device("a");
  first->Play(1, true);
  first->Save();
  auto second = Device("b");
  LetGo(*first);
  first = nullptr;
  Link(*second);
  // Keeps the second device's own game, so the cloud and the first device part ways and a question
  // is due later.
  second->model->DiscardCloudSave();
  second->Play(2, true);

  auto again = std::make_unique<CloudPlayer>(root.Path("a"), root.Path("backend"), calendar);
  again->device.Account().isLinkWanted = [] { return false; };
  again->Start();
  again->Play(4, true);
  Link(*again);
  // Dropped right after linking, without a save, so the disk still describes the game as it was
  // outside the account.
  again = nullptr;
  again = Device("a");
  EXPECT_TRUE(again->IsAsked());
  EXPECT_FALSE(again->next);
}

// He let it go on the other device, and so has a new one by now.
TEST_F(CloudSaveTest, PurchasesComeAlongWhenTheAccountChangesUnderTheQuestion) {
  auto phone = Device("a");
  auto tablet = Device("b");
  LetGo(*phone);
  phone->Play(1, true);
  tablet->Backend().isOffline = true;
  Buy(*tablet, "1");
  // The order matters: the phone restarts first, and the tablet, which has been offline with an
  // unsent purchase, comes upon an account that has already changed.
  phone = nullptr;
  phone = Device("a");
  tablet = nullptr;
  tablet = Device("b");
  EXPECT_THAT(Brought(*tablet), ElementsAre("1"));
}

TEST_F(CloudSaveTest, PurchasesStayWithTheirBuyerWhenADeviceChangesHands) {
  auto his = Device("a");
  Buy(*his, "1");
  LetGo(*his);
  his = nullptr;
  // A temporary that is gone at the end of the statement. It leaves a game of hers in the cloud,
  // so that linking the handed-on device leads to a question.
  HerDevice(root, calendar, "b").Play(1);

  HerDevice handedOn(root, calendar, "a", false);
  Buy(handedOn, "2");
  Link(handedOn);
  // Folder "a" still holds his save with purchase "1". Bringing that along would give her what he
  // has paid for.
  EXPECT_THAT(Brought(handedOn), ElementsAre("2"));
}

// By then the first device has made him a new one.
TEST_F(CloudSaveTest, PurchasesComeAlongAlsoWhenThePlayerHasLetHisAccountGoMeanwhile) {
  auto first = Device("a");
  auto second = Device("b");
  LetGo(*second);
  Buy(*second, "1");
  // The restart has to come between letting go and linking, so that a game is already there when
  // the second device returns.
  first = nullptr;
  first = Device("a");
  first->Play(1);
  Link(*second);
  EXPECT_THAT(Brought(*second), ElementsAre("1"));
}

TEST_F(CloudSaveTest, NothingIsSettledBeforeTheAnswer) {
  auto first = Device("a");
  EXPECT_TRUE(first->model->IsSettled());
  first->Play(5);
  auto second = Device("b");
  EXPECT_FALSE(second->model->IsSettled());
  second->device.settings.Set({});  // no more saves in the cloud
  // Switching copies off is no answer. The question stays open until the player applies or
  // discards the save.
  EXPECT_FALSE(second->model->IsSettled());
  second->model->DiscardCloudSave();
  EXPECT_TRUE(second->model->IsSettled());
}

// It offers the very file that his game has gone on from.
TEST_F(CloudSaveTest, ASupportLinksQuestionHoldsUploadsBackAlsoWhenHeSignsInAgain) {
  auto device = Device("a");
  device->Play(1);
  device->Play(1);
  // The game stands at 2 and the cloud at 1, as the second play came too soon. The offer is the
  // device's own file, so a mere comparison of the two would see no conflict.
  device->model->ValidateIncomingCloudSave(*device->persistence.SaveFile(), true);
  device->Backend().Get<IAuthService>().SignOut();
  // Long enough to be signed in again, which the next line checks; without that, the cloud would
  // stay at 1 for the wrong reason.
  device->Pass(60 + CloudPlayer::kLongEnough);
  ASSERT_EQ(device->device.Account().FirebaseAuthState(), AuthState::Connected);
  PassCooldown();
  device->GoAway();
  EXPECT_TRUE(device->IsAsked());
  // The cooldown is over and the player has left, which would otherwise send the 2. The open
  // question is what holds it back.
  EXPECT_EQ(ProgressInCloud(*device), 1);
}

TEST_F(CloudSaveTest, AnUpdatedGameUploadsAtOnce) {
  // The temporary is closed at the end of this statement, before the updated game starts on the
  // same folder.
  Device("a")->Play(7);
  auto updated = Device("a", {1, 31, 0});  // within the five minutes
  EXPECT_EQ(SaveInCloud(*updated).version, SemanticVersion(1, 31, 0));
  EXPECT_FALSE(updated->IsAsked());
}

TEST_F(CloudSaveTest, WhatThePlayerSavesIsSentAlsoBehindABackup) {
  auto device = Device("a");
  device->Play(1);
  // A reference that follows later changes of the save, which is why the time is copied into
  // before and compared afterwards.
  const GameSaveFile& save = *device->persistence.SaveFile();
  PassCooldown();
  device->Backend().delay = 1;
  // Started first and slowed down, so the player's save arrives while the backup is still under
  // way. It must not be dropped on that account.
  const Task<bool> backup = device->device.Account().CloudPersistence()->BackupSaveAsync(
      std::make_shared<const GameSaveFile>(save), "IAP");
  const DateTime before = save.metadata->UpdatedTimeUtc();
  device->Save(true);
  EXPECT_GT(save.metadata->UpdatedTimeUtc(), before);
}

TEST_F(CloudSaveTest, PutsACopyAsideAfterAPurchaseAndBeforeAChoice) {
  auto first = Device("a");
  IIAPFulfillmentModel purchases;
  const CloudBackupManager backups(*first->model, purchases, *first->start,
                                   first->device.Account());
  purchases.OnPurchaseCompleted.Raise({}, true);  // delivered again: no backup
  first->Pass(CloudPlayer::kLongEnough);
  EXPECT_THAT(Backups(), IsEmpty());
  for (int i = 0; i < 2; ++i) {
    purchases.OnPurchaseCompleted.Raise({}, false);
    first->Pass(CloudPlayer::kLongEnough);
    // Exactly one name after the second round too: another purchase does not add a second file
    // here.
    EXPECT_THAT(Backups(), ElementsAre(StartsWith("Backup_IAP_CloudSave_")));
  }
  first->Play(1);
  auto second = Device("b");
  second->model->DiscardCloudSave();
  second->Play(3, true);
  // The second device has put its own game into the cloud, so this forced play ends in a question.
  // Nobody answers it below, and the copies must exist all the same.
  first->Play(1, true);
  EXPECT_TRUE(first->IsAsked());
  first->Pass(CloudPlayer::kLongEnough);
  // One pattern for each of the two games. As "CloudSave_" follows the prefix directly, the file
  // with "Own_" cannot satisfy the first pattern as well.
  for (const char* game : {"", "Own_"}) {
    const std::string name = std::string("Backup_ConflictDiscard_240515120000_") + game;
    EXPECT_THAT(Backups(), Contains(StartsWith(name + "CloudSave_")));
  }
}

TEST_F(CloudSaveTest, BothGamesHaveACopyHoweverSoonThePlayerChooses) {
  auto device = Device("a");
  device->Play(1);
  IIAPFulfillmentModel purchases;
  auto backups = std::make_unique<CloudBackupManager>(*device->model, purchases, *device->start,
                                                      device->device.Account());
  device->model->ValidateIncomingCloudSave(*device->persistence.SaveFile(), true);
  device->model->ApplyCloudSave();
  // The manager goes immediately after the choice, and the sign-out follows. Both copies have to
  // get through nonetheless.
  backups = nullptr;  // the game ends
  device->Backend().Get<IAuthService>().SignOut();
  device->FinishReload();
  EXPECT_EQ(Backups().size(), 2u);
}

TEST_F(CloudSaveTest, ABackupIsTriedAgainAfterAShortOutage) {
  auto device = Device("a");
  IIAPFulfillmentModel purchases;
  const CloudBackupManager backups(*device->model, purchases, *device->start,
                                   device->device.Account());
  device->Backend().isOffline = true;
  purchases.OnPurchaseCompleted.Raise({}, false);
  device->Pass(5);
  device->Backend().isOffline = false;
  // No second purchase is raised, so a backup that appears now comes from a new attempt at the
  // first one.
  device->Pass(10);
  EXPECT_THAT(Backups(), Contains(StartsWith("Backup_IAP_")));
}

TEST_F(CloudSaveTest, AnAnswerGivenWithoutANetworkHolds) {
  auto first = Device("a");
  first->Play(5);
  auto second = Device("b");
  ASSERT_TRUE(second->IsAsked());
  second->Backend().isOffline = true;
  second->model->DiscardCloudSave();
  second->Pass(CloudPlayer::kLongEnough);
  // Makes 1, unsent. After the restart the answer still holds and another 1 is added, so 2
  // replaces the 5 in the cloud.
  second->Play(1);
  second = nullptr;
  second = Device("b");
  EXPECT_FALSE(second->IsAsked());
  second->Play(1);
  EXPECT_EQ(ProgressInCloud(*first), 2);
}

TEST_F(CloudSaveTest, AnAnswerThatWasNotSentHoldsWhenTheOtherDevicePlaysOn) {
  auto first = Device("a");
  first->Play(5, true);
  auto second = Device("b");
  second->model->DiscardCloudSave();
  second->Play(1, true);
  PassCooldown();
  first->model->NotePlay();
  ++first->Progress();
  first->ComeBack();
  ASSERT_TRUE(first->IsAsked());
  first->Backend().isOffline = true;
  first->model->DiscardCloudSave();
  first->GoAway();
  first = nullptr;
  PassCooldown();
  // The cloud now holds a newer file than the one that was turned down. The old answer does not
  // cover it, so the player is asked again, but his game must not be replaced unasked.
  second->Play(1, true);
  first = Device("a");
  EXPECT_FALSE(first->next);
  EXPECT_TRUE(first->IsAsked());
}

// ./check sees what is used after it is gone.
TEST_F(CloudSaveTest, ThePlayerMaySignOutWhileASaveWithoutNewsIsNoted) {
  auto device = Device("a");
  device->Play(1);
  (void)device->persistence.Flush(false);
  device->Backend().Get<IAuthService>().SignOut();
  // There is nothing to compare: what is still running after the sign-out has to end without a
  // crash.
  device->Pass(1);
}

TEST_F(CloudSaveTest, AfterAnOutageAGameIsNotAskedAboutTheFileItComesFrom) {
  auto first = Device("a");
  first->Play(5);
  auto second = Device("b");
  Buy(*second, "1");  // comes along, and makes it another text
  second->model->ApplyCloudSave();
  second->Backend().isOffline = true;
  second->FinishReload();
  second->Backend().isOffline = false;
  second->Pass(20);
  for (int i = 0; i < 2; ++i) second->Play(1);
  EXPECT_FALSE(second->IsAsked());
  // 5 from the cloud and two plays. The step that came with the purchase belonged to the game
  // given up, and just the purchase itself came along.
  EXPECT_EQ(ProgressInCloud(*first), 7);
}

TEST_F(CloudSaveTest, APurchaseThatIsMadeDuringALookIsSentAfterIt) {
  auto device = Device("a");
  device->Play(1);
  PassCooldown();
  device->Backend().delay = 1;
  device->pauses.ForcePause(false);
  // Noted while the look is still waiting for the backend, so the upload has to be made up for
  // once that is done.
  device->model->NotePurchase();
  device->Play(1);
  EXPECT_EQ(ProgressInCloud(*device), 2);
}

TEST_F(CloudSaveTest, APurchaseIsSentAgainSoonAfterAFailure) {
  auto device = Device("a");
  device->Play(1);
  device->Backend().isFailing = true;
  device->model->NotePurchase();
  device->Play(1);
  device->Backend().isFailing = false;
  device->Save();
  EXPECT_EQ(ProgressInCloud(*device), 1);  // too soon
  // Ten seconds are enough for another attempt at a purchase, far less than the five minutes of an
  // ordinary save.
  device->Pass(10);
  device->Save();
  EXPECT_EQ(ProgressInCloud(*device), 2);
}

TEST_F(CloudSaveTest, AGameThatIsReplacedWhileItIsLookedAtIsTakenOnce) {
  auto first = Device("a");
  auto second = Device("b");
  second->Play(1, true);
  PassCooldown();
  first->Backend().delay = 3;
  Buy(*first, "1");  // looks what is there, and has read only its date
  // Replaces the file between the reading of its date and of its content. The first device must
  // then take the newer game once, and not be sent to it again by the older date.
  second->Play(1, true);
  first->Pass(20);
  first->Backend().delay = 0;
  EXPECT_THAT(Brought(*first), ElementsAre("1"));
  EXPECT_FALSE(first->next);
}

// The request arrives, and the game never hears of it.
TEST_F(CloudSaveTest, KnowsItsOwnUploadWhoseAnswerWasLost) {
  auto device = Device("a");
  device->Play(1);
  PassCooldown();
  device->model->NotePlay();
  device->Progress() = 2;
  // Kept unfinished on purpose. The loop below stops as soon as the 2 can be read from the
  // storage, before the device has dealt with the answer.
  const Task<bool> flush = device->persistence.Flush(false);
  while (ProgressInCloud(*device) < 2) device->device.time.Pass();
  // The next start finds the save as it was on the disk, without the new file's time.
  const std::string save = root.Read("a/GameSaves/ActiveSave.json");
  device = nullptr;
  // Undoes whatever the closing device may have written, so the save does not mention the upload.
  root.Write("a/GameSaves/ActiveSave.json", save);

  device = Device("a");
  calendar.Advance(TimeSpan::FromSeconds(400));
  device->Play(1);
  EXPECT_FALSE(device->IsAsked());
  EXPECT_EQ(ProgressInCloud(*device), 3);
}

// Each attempt of a long outage is noted, and none has an answer.
TEST_F(CloudSaveTest, KnowsItsOwnUploadAfterManyOthersThatFailed) {
  auto device = Device("a");
  for (int i = 0; i < 50; ++i) {
    // Notes the names "0" to "49". The first must still be known at the end, so older notes may
    // not be pushed out by this many newer ones.
    EXPECT_TRUE(device->Wait(device->sent.Note(std::to_string(i), 0, device->sent.Age())));
  }
  EXPECT_TRUE(device->sent.Knows("0"));
}

// Another device may have taken the game over and play on.
TEST_F(CloudSaveTest, WhatAStartBringsIsNotSentBeforeHePlays) {
  struct NextDay : CloudPlayer {
    using CloudPlayer::CloudPlayer;
    void BeginSession() override {
      // The base goes first; the change then falls at the very beginning of the session, as the
      // next day's gifts would.
      CloudPlayer::BeginSession();
      ++Progress();  // by itself, and before anybody is signed in
      (void)persistence.Flush(false);
    }
  };
  Device("a")->Play(1);
  PassCooldown();
  NextDay device(root.Path("a"), root.Path("backend"), calendar);
  device.Start();
  device.model->NotePlay();  // a touch
  device.GoAway();
  // Neither the flush, the touch nor the leaving has sent the extra step, though the cooldown was
  // over.
  EXPECT_EQ(ProgressInCloud(device), 1);
}

TEST_F(CloudSaveTest, WhatNobodyCanReadIsPutAsideAndReplaced) {
  // Three ways to be unreadable: not compressed at all, compressed but cut off in the middle, and
  // complete JSON that holds nothing but an old version.
  const std::string files[] = {"no gzip at all", Compress("{\"version\""),
                               Compress(R"({"version":"0.17.0"})")};
  for (const std::string& file : files) {
    auto device = Device("a");
    device->Play(1, true);
    device->Wait(device->Backend().Get<IStorageService>().Put(device->CloudFile(), file, {}));
    const size_t backups = Backups().size();
    calendar.Advance(TimeSpan::FromSeconds(400));
    device->Play(1);
    device->Pass(CloudPlayer::kLongEnough);
    EXPECT_FALSE(device->IsAsked());
    // Compared with the device and not with a fixed number, since the rounds share one folder and
    // progress goes on growing.
    EXPECT_EQ(ProgressInCloud(*device), device->Progress());
    // One more per round: the bad file is put aside once, however often the device saves
    // afterwards.
    EXPECT_EQ(Backups().size(), backups + 1);
  }
}

TEST_F(CloudSaveTest, TheSaveOfANewerGameIsLeftAlone) {
  auto newer = Device("a", {1, 31, 0});
  newer->Play(7);
  auto older = Device("b");
  EXPECT_TRUE(older->device.Account().CloudPersistence()->isNewerGameThere);
  EXPECT_FALSE(older->IsAsked());
  PassCooldown();
  older->Play(1, true);
  // Even a forced upload does not replace a save that this version is too old for.
  EXPECT_EQ(ProgressInCloud(*newer), 7);

  // Once it is as new, the player chooses.
  older = nullptr;
  older = Device("b", {1, 31, 0});
  EXPECT_TRUE(older->IsAsked());
}

TEST_F(CloudSaveTest, LookingAtAnotherPlayersSaveChangesNothing) {
  auto device = Device("a");
  device->Play(1, true);
  const auto own = device->persistence.SaveFile()->metadata;
  const auto lookAt = [&](const char* id, const std::string& file) {
    // A second persistence with another player's id. Whatever it finds must not touch the metadata
    // of the device's own game.
    CloudPersistence other(id, *device->start, true);
    const std::string path = other.DefaultFilePath() + ".json.gzip";
    device->Wait(device->Backend().Get<IStorageService>().Put(path, file, {}));
    EXPECT_FALSE(device->Wait(other.GetLatestSaveAsync(CloudFetch::Forced)).save);
    EXPECT_EQ(device->persistence.SaveFile()->metadata, own);
  };
  lookAt("damaged", "no gzip at all");
  lookAt("newer", Compress(R"({"version":"9.0.0"})"));
  // In the device's own place a damaged file is put aside, as the test before the last shows; in
  // somebody else's it is left as it is.
  EXPECT_TRUE(Backups().empty());
  PassCooldown();
  device->Play(1);
  // A newer save at the other player's place must not block uploads to this one's either.
  EXPECT_EQ(ProgressInCloud(*device), 2);
}

TEST_F(CloudSaveTest, AnySaveCanTakeThePlaceOfTheOneInTheCloud) {
  auto device = Device("a");
  device->Play(1, true);
  const auto other = std::make_shared<GameSaveFile>(*device->persistence.SaveFile());
  other->model.playerData->karma = 50;
  const auto& cloud = device->device.Account().CloudPersistence();
  EXPECT_FALSE(device->Wait(cloud->SendCloudSave(other, {})));  // too soon
  EXPECT_TRUE(device->Wait(cloud->SendCloudSave(other, {.ignoreCooldown = true})));
  EXPECT_EQ(ProgressInCloud(*device), 50);
  // The new metadata goes to the save that was sent. The device's own game keeps its old one, and
  // thereby counts as different from the cloud's.
  EXPECT_NE(other->metadata, device->persistence.SaveFile()->metadata);

  // It was not what is played here, so the player chooses.
  device->Play(1, true);
  EXPECT_TRUE(device->IsAsked());
  EXPECT_EQ(ProgressInCloud(*device), 50);
}

TEST_F(CloudSaveTest, AnOlderGameStripsItsCopyButNotTheOneInTheCloud) {
  auto device = Device("a", {1, 31, 0});
  device->Play(7);
  device->Save();
  device = nullptr;
  device = Device("a");
  // The older version has dropped the metadata from its copy, so the game can no longer be matched
  // with the one in the cloud. The forced play below therefore leaves the 7 alone.
  EXPECT_FALSE(device->persistence.LocalMeta());
  device->Play(1, true);
  EXPECT_EQ(ProgressInCloud(*device), 7);
  device = nullptr;
  device = Device("a", {1, 31, 0});
  EXPECT_TRUE(device->IsAsked());
}

TEST_F(CloudSaveTest, ASaveThatCannotBeLoadedIsOfferedByTheNextStart) {
  auto first = Device("a");
  first->Play(5);
  auto second = Device("b");
  second->model->ApplyCloudSave();
  // Here false makes the loading fail. The question is gone for this session, but uploads stay
  // held back, so the 5 remains for the next start to offer.
  second->FinishReload(false);
  EXPECT_FALSE(second->IsAsked());
  second->Play(1, true);
  EXPECT_EQ(ProgressInCloud(*first), 5);
  second = nullptr;
  second = Device("b");
  EXPECT_TRUE(second->IsAsked());
}

// He may ask for his own copy by a link.
TEST_F(CloudSaveTest, WhatHeHasPlayedSinceHisCopyIsNewsAlsoWhereThatCannotBeLoaded) {
  auto device = Device("a");
  device->Play(5, true);
  device->Play(1);
  const auto& cloud = device->device.Account().CloudPersistence();
  CloudLook look = device->Wait(cloud->GetLatestSaveAsync(CloudFetch::Forced));
  // What is offered is his own copy at 5, while the game stands at 6. Taking the value throws if
  // the look has brought no save.
  device->model->ValidateIncomingCloudSave(std::move(look.save).value(), true);
  device->model->ApplyCloudSave();
  device->FinishReload(false);
  EXPECT_EQ(device->Progress(), 6);
  // Choosing the copy must not mark the sixth step as sent, because the failed load leaves him in
  // the game that has it.
  EXPECT_TRUE(device->sent.HasNews());
}

TEST_F(CloudSaveTest, ADayWithoutTheBackendCostsFewRequests) {
  auto device = Device("a");
  device->Play(1);
  PassCooldown();
  int requests = 0;
  // Ties the backend to the same calendar, so its time moves on with the minutes counted below.
  device->Backend().clock = [&] { return calendar.UtcNow(); };
  device->Backend().isFailing = true;
  // Reports from before the outage are left out of the count.
  const size_t before = device->device.reports.list.size();
  for (int minute = 0; minute < 24 * 60; ++minute) {
    calendar.Advance(TimeSpan::FromMinutes(1));
    device->model->NotePlay();
    device->Progress()++;
    (void)device->persistence.Flush(false);
    device->Pass(60);
  }
  for (size_t i = before; i < device->device.reports.list.size(); ++i) {
    if (device->device.reports.list[i].starts_with("storage error")) ++requests;
  }
  EXPECT_GT(requests, 0);
  // A request in each round would make 24 * 60 = 1440. One in five minutes would make 288, so the
  // limit leaves little room beyond the ordinary cooldown.
  EXPECT_LE(requests, 300);
}
