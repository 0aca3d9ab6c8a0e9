/*
 * Checks how the story's settings are read from JSON and how fetched rows change the catalogs. The
 * step and line tests parse small texts directly; the catalog test runs a whole settings game on
 * the real assets and fetches rows into it twice.
 */
#include "story/story_settings.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "base/testing/logged_errors.h"
#include "config/testing/settings_game.h"
#include "story/acts/act_catalogs.h"
#include "story/threads/sms_settings.h"

TEST(ActSteps, AreReadByTheirType) {
  EXPECT_EQ(FromJson<ActStep>(R"({"type": "SMS", "smsId": 4, "showUI": false})")
                .As<ActSMSSettings>()
                ->smsId,
            4);
  // A type may also be written as its number in quotes; SMS is 1.
  EXPECT_EQ(FromJson<ActStep>(R"({"type": "1"})")->Type(), ActStepType::SMS);
  EXPECT_TRUE(FromJson<ActStep>(R"({"type": "TimelineAnimation"})")
                  .As<ActTimelineAnimationSettings>()
                  ->IsSkippable());

  const auto step = FromJson<ActStep>(R"({"type": "CharacterDirection", "actions": []})");
  // An empty list still counts as given, while a missing one stays unset.
  EXPECT_TRUE(step.As<ActCharacterDirectionStepSettings>()->actions);
  EXPECT_FALSE(step.As<ActCharacterDirectionStepSettings>()->reactions);

  // In turn: a name in the wrong case, a number without a type, no type at all, and the same
  // character directed twice.
  for (
      const char* broken :
      {R"({"type": "sms"})", R"({"type": "12"})", R"({"smsId": 4})",
       R"({"type": "CharacterDirection", "actions": [{"character": "fenn"}, {"character": "fenn"}]})"}) {
    EXPECT_THROW(FromJson<ActStep>(broken), FormatError) << broken;
  }
}

TEST(StorySettings, OverridesReplaceInPlaceWithinThePlayersTelling) {
  SettingsMachine machine;
  SettingsGame game(machine, {"assets", "build/assets"});
  AddStorySettings(game.app);
  game.Start();
  const ActCatalogs& acts = game.app.Get<ActCatalogs>();
  const auto& threads = game.app.Get<ISettings<SMSCatalogSettings>>();
  EXPECT_FALSE(acts.Find(3002, ActType::QuestAct)->steps.empty());

  const LoggedErrors errors;
  // An override replaces the whole act and does not merge fields: act 3002 comes without steps and
  // so loses those it had. Act 99 has no counterpart, so it is logged and not added.
  game.Fetch(R"({"questActCatalogOverrideSettings": {"acts": [{"actId": 3002}, {"actId": 99}]},
                 "smsOverrideSettings": {"sms": [{"chatId": 2}]}})");
  EXPECT_EQ(acts.Find(3002, ActType::QuestAct)->steps.size(), 0);
  EXPECT_FALSE(acts.Find(99, ActType::QuestAct));
  EXPECT_THAT(errors.texts, testing::ElementsAre("No ActSettings to override with actId 99."));
  // Chat 2 keeps its place, index 1, and has nothing left but its id.
  EXPECT_EQ(threads->sms.at(1), SMSSettings{2});

  // Variant B holds act 7 alone, so act 3002 of the baseline can no longer be found. The new-day
  // act stays, since its catalog has no variants.
  game.Fetch(R"({"loreConfigSettings": {"variantType": "VariantB"},
                 "questActCatalogVariantBSettings": {"acts": [{"actId": 7}]}})");
  EXPECT_TRUE(acts.Find(7, ActType::QuestAct));
  EXPECT_FALSE(acts.Find(3002, ActType::QuestAct));
  EXPECT_TRUE(acts.Find(998002, ActType::NewDayAct));
}

// A missing emoji is read as NoEmoji, so both spellings compare equal.
TEST(ThreadLines, WithoutAnEmojiEqualThoseThatSaySo) {
  const auto line = [](const char* text) { return FromJson<SMSMessageSettings>(text); };
  EXPECT_EQ(line("{}"), line(R"({"emoji": "NoEmoji"})"));
  EXPECT_NE(line("{}"), line(R"({"emoji": "Happy"})"));
}
