/*
 * Checks what RewardUtils writes into a row by reading the row back as one string. Each case is a
 * piece of JSON that goes through SetupOutcome into a fresh WrittenRow, so nothing carries over
 * from one case to the next. The catalog comes from TestCatalog, while the pictures, packs and
 * texts are small stand-alone sets defined here. The cases cover both text styles, setbacks, the
 * info button, emoji and data that names nothing known.
 */
#include "economy/view/reward_rows/reward_utils.h"

#include <gmock/gmock.h>

#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "catalog/testing/test_catalog.h"
#include "toolkit/localization_provider.h"
#include "ui/view/reward_entry_view.h"

namespace {

// Reads "icon text", with " i" where it has an info button.
struct WrittenRow : IRewardEntryView {
  void SetActive(bool) override {}
  void SetIcon(std::string_view sprite) override { icon = sprite; }
  void SetEmojiIcon(std::string_view tag) override { icon = tag; }
  void SetRewardText(std::string_view to) override { text = to; }
  void SetRewardTextActive(bool isActive) override { hasText = isActive; }
  void SetInfoButtonActive(bool isActive) override { hasInfo = isActive; }
  // Text that is switched off is left out even if it was set. With an empty icon the result starts
  // with a space, as in " +5".
  std::string Read() const { return icon + (hasText ? " " + text : "") + (hasInfo ? " i" : ""); }

  std::string icon;
  std::string text;
  bool hasText = false;
  bool hasInfo = false;
};

struct RowTestTexts : ILocalizationProvider {
  std::string GetTranslation(std::string_view term) const override {
    if (term == "Main/item_100001_name") return "Bucket";
    // Builds a pattern from the last word of the term: "Main/reward_description_soft" becomes "{0}
    // soft", which an amount of 50 turns into "50 soft".
    return "{0} " + std::string(term.substr(term.rfind('_') + 1));
  }
};

class RewardRowTest : public testing::Test {
 protected:
  std::string RowOf(const std::string& outcome, const RewardRowStyle& style = {}) {
    WrittenRow row;
    utils.SetupOutcome(FromJson<OutcomeSettings>(outcome), row, style);
    return row.Read();
  }
  // Takes only the inside of the reward object and adds the braces, so an empty string means a
  // reward with no parts.
  std::string Reward(const std::string& reward, const RewardRowStyle& style = {}) {
    return RowOf(R"({"reward": {)" + reward + "}}", style);
  }

  TestCatalog catalog;
  // An id outside this list, such as 999000 below, reads as an empty icon.
  BoardItemDatabase pictures{{"Item-100001", "Item-204000", "Item-900000", "Item-901000",
                              "Item-902000", "Item-902001", "Item-903004"},
                             {},
                             {}};
  RowTestTexts texts;
  const CardPackDatabase packs{{{4, "4"}}, "plain"};
  RewardUtils utils{catalog.provider, pictures, packs, texts};
};

}  // namespace

TEST_F(RewardRowTest, EveryKindHasItsPictureSignAndText) {
  const struct {
    std::string reward, simple, named;
  } cases[] = {
      {R"("currencyReward": {"currencyAmount": 50})", "Item-901000 +50", "Item-901000 50 soft"},
      {R"("currencyReward": {"currencyType": 1, "currencyAmount": 5})", "Item-900000 +5",
       "Item-900000 5 hard"},
      {R"("energyReward": {"amount": 20})", "Item-902000 +20", "Item-902000 20 energy"},
      {R"("experienceReward": {"amount": 8})", "Item-903004 +8", "Item-903004 8 xp"},
      {R"("itemReward": {"itemId": 100001, "amount": 1})", "Item-100001 +1 i",
       "Item-100001 Bucket i"},
      {R"("itemReward": {"itemId": 100001, "amount": 3})", "Item-100001 +3 i",
       "Item-100001 3Bucket i"},
      {R"("itemReward": {"itemId": 902001, "amount": 2})", "Item-902001 +9 <sprite name=Energy> ",
       "Item-902001 9 energy"},
      {R"("genericLiveOpsReward": {"eventCardPackId": 4})", "4", "4"},
  };
  // The named style is expected to drop the plus sign, and the card pack to show no text in either
  // style.
  for (const auto& [reward, simple, named] : cases) {
    EXPECT_EQ(Reward(reward), simple);
    EXPECT_EQ(Reward(reward, {.simplifiedText = false}), named);
  }
  // A stopwatch is collected, but pays no counter.
  EXPECT_EQ(Reward(R"("itemReward": {"itemId": 204000, "amount": 1})"), "Item-204000 +1 i");
  // Setbacks use the same JSON keys as rewards; only the sign differs in the row.
  EXPECT_EQ(RowOf(R"({"setback": {"currencyReward": {"currencyAmount": 7}}})"), "Item-901000 -7");
  EXPECT_EQ(RowOf(R"({"setback": {"itemReward": {"itemId": 100001, "amount": 1}}})"),
            "Item-100001 -1 i");
}

// The same reward reads "Item-100001 +1 i" in the first test. After the switch to board 20 the
// picture and the amount stay, and only the button goes.
TEST_F(RewardRowTest, AnItemThatTheShownBoardLacksHasNoInfoButton) {
  catalog.provider.SubscribeBoardSettings(20, TestCatalog::Attic());
  catalog.provider.SwitchSettings(20);
  EXPECT_EQ(Reward(R"("itemReward": {"itemId": 100001, "amount": 1})"), "Item-100001 +1");
}

TEST_F(RewardRowTest, OnlyCoinsGemsAndEnergyBecomeEmoji) {
  // With the text off, Read returns the icon alone, so these checks see nothing but the choice
  // between tag and sprite.
  const RewardRowStyle emoji = {.enableText = false, .useEmoji = true};
  // Only part of the tag is compared, so its size markup can change without breaking the test.
  EXPECT_THAT(Reward(R"("currencyReward": {})", emoji), testing::HasSubstr("Soft0"));
  EXPECT_THAT(Reward(R"("energyReward": {})", emoji), testing::HasSubstr("<sprite"));
  EXPECT_EQ(Reward(R"("experienceReward": {})", emoji), "Item-903004");
}

TEST_F(RewardRowTest, WhatNamesNothingKeepsNoWindowShut) {
  EXPECT_EQ(Reward(R"("currencyReward": {"currencyType": "Ad", "currencyAmount": 5})"), " +5");
  EXPECT_EQ(Reward(R"("itemReward": {"itemId": 999000, "amount": 2})"), " +2");
  EXPECT_EQ(Reward(""), "");
  // Both of these are logged before the view is touched, so the row keeps its initial state, with
  // text and button off. The empty reward above does reach the view, which then has its text
  // switched off.
  EXPECT_EQ(RowOf(R"({"setback": {}})"), "");
  EXPECT_EQ(RowOf("{}"), "");
}
