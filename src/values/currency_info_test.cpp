/*
 * Checks the texts made from a currency amount: the picture tag with its number, and the words
 * that only coins and gems have.
 */
#include "values/currency_info.h"

#include <gtest/gtest.h>

#include "toolkit/localization_provider.h"

TEST(CurrencyInfo, ShowsThePictureOfItsWalletBeforeTheAmount) {
  const CurrencyInfo coins = {1500, CurrencyType::Soft, MapId::Map2};
  EXPECT_EQ(coins.ToEmojiString("en"), "<sprite name=Soft2> 1,500");
  // The space belongs to the picture's tag, so it is scaled too. Portuguese groups thousands with
  // a dot.
  EXPECT_EQ(coins.ToEmojiString("pt", 0.8f), "<size=80%><sprite name=Soft2> </size>1.500");
  EXPECT_EQ(CurrencyInfo::GetEmojiName(MapId::Map3, CurrencyType::Hard), "Hard");
  EXPECT_EQ(CurrencyInfo::GetEmojiName(MapId::Map3, CurrencyType::LiveOps), "LiveOps");
}

TEST(CurrencyInfo, HasWordsForCoinsAndGemsOnly) {
  struct Texts : ILocalizationProvider {
    // Echoes the term with a placeholder, so one result shows both which term was asked for and
    // which number was filled in.
    std::string GetTranslation(std::string_view term) const override {
      return std::string(term) + " {0}";
    }
  } texts;
  EXPECT_EQ((CurrencyInfo{1500, CurrencyType::Hard}).ToRewardString(texts),
            "Main/reward_description_hard 1500");
  EXPECT_EQ((CurrencyInfo{3, CurrencyType::Ad}).ToRewardString(texts), "");
  EXPECT_EQ(CurrencyInfo::GetLocalizedName(CurrencyType::Ad, texts), "");
}
