/*
 * Reads live event settings, records and template catalogs from JSON, and checks both the result
 * and the errors logged on the way. The tests fix how far a bad value reaches: an unknown type
 * makes one interaction invalid, a fault in saved settings loses the balance settings, and a bad
 * catalog entry is dropped alone. LoggedErrors has to exist before the reads it watches.
 */
#include <gmock/gmock.h>

#include "base/testing/logged_errors.h"
#include "liveops/kinds/merge_event/merge_event_interaction.h"
#include "liveops/kinds/soft_currency/soft_currency_participation.h"
#include "liveops/settings/settings_copy.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(LiveOpsKinds, AnUnknownOneIsInvalidAndCostsNoOther) {
  LoggedErrors log;
  const auto read = [&](const std::string& json) {
    log.texts.clear();
    return FromJson<LiveOpsInteractionSettings>(json);
  };
  EXPECT_TRUE(
      read(R"({"type": "MergeEvent", "points": "P"})").As<LiveOpsMergeEventInteractionSettings>());
  // Case counts in the value and in the key: with "Type" no type is found, so the logged text ends
  // empty. A number in a string gives the invalid kind too, but logs nothing.
  const struct {
    const char* json;
    std::vector<std::string> errors;
  } unknown[] = {{R"({"type": "mergeevent"})", {"Invalid step type. Type: mergeevent"}},
                 {R"({"Type": "MergeEvent"})", {"Invalid step type. Type: "}},
                 {R"({"type": "0"})", {}},
                 {R"({"type": "99"})", {}}};
  for (const auto& [json, errors] : unknown) {
    EXPECT_TRUE(read(json).As<InvalidLiveOpsInteractionSettings>()) << json;
    EXPECT_EQ(log.texts, errors) << json;
  }
}

TEST(LiveOpsKinds, AnEventCarriesItsSettingsThroughTheSave) {
  LiveOpsData event = {.liveOpsId = 5, .templateId = 1400};
  LiveOpsSettingsCopy copy;
  // Without a templateId, so that the 1400 read back below can only come from the record.
  copy.scheduleSettings = LiveOpsScheduleSettings{.uid = 5, .balanceId = 14001};
  copy.balanceSettings = LiveOpsBalanceSettings{.balanceId = 14001};
  LiveOpsSoftCurrencyParticipationSettings coins;
  coins.type = "SoftCurrency";
  coins.pointsMultiplier = 0.5f;
  copy.balanceSettings->participationSettings = coins;
  copy.Keep(event);

  const std::string json = ToJson(event);
  EXPECT_THAT(json, testing::HasSubstr(R"("$type":"LiveOpsScheduleSettings, Duskward")"));
  const auto read = LiveOpsSettingsCopy::Of(FromJson<LiveOpsData>(json));
  EXPECT_EQ(read.scheduleSettings->templateId, 1400);  // the record knows it
  EXPECT_EQ(*read.balanceSettings, *copy.balanceSettings);
  EXPECT_FALSE(read.templateSettings);

  LoggedErrors log;
  // A number in place of an object, then an unknown subType deep inside: either costs the whole
  // balanceSettings and logs one error.
  for (const char* broken :
       {R"({"balanceSettings": 7})", R"({"balanceSettings": {"participationSettings":
           {"type": "EventPointsSource", "pointsSettings": [{"subType": "Napping"}]}}})"}) {
    log.texts.clear();
    event.settingsData.SetJson(broken);
    EXPECT_FALSE(LiveOpsSettingsCopy::Of(event).balanceSettings) << broken;
    EXPECT_EQ(log.texts.size(), 1u) << broken;
  }
}

TEST(LiveOpsKinds, OldCatalogsKeepTheirGoodTemplates) {
  LoggedErrors log;
  const auto read = [](const char* json) {
    return FromJson<LiveOpsTemplateCatalogSettings>(json).Entries();
  };
  EXPECT_EQ(
      read(R"({"entries": [{"templateId": 3}, {"templateId": 0}, {"templateId": 3}]})").size(), 1u);
  EXPECT_EQ(read("{}").size(), 0u);
  // The log is not cleared between the two reads, so the texts stand in reading order: the 0, the
  // second 3, then the empty catalog.
  EXPECT_THAT(log.texts,
              ElementsAre("Trying to add liveOps with invalid template id 0.",
                          "Trying to add two or more liveOps with the same template id 3.",
                          "No entries found on template catalog settings."));
}
