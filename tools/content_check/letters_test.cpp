/*
 * Tries Complaint on Korean, Japanese and Chinese texts with the made fonts: some pass, one lacks
 * a letter, and one word needs two fonts.
 */
#include "letters.h"

#include <gtest/gtest.h>

TEST(Letters, MissingOnesAndMixedWordsAreFound) {
  const auto complaint = [](std::string_view language, const std::string& text) {
    return Letters(MADE_ASSETS "/Fonts", language).Complaint(text);
  };
  EXPECT_EQ(complaint("ko", "레벨 3: 좋아요!"), "");
  EXPECT_EQ(complaint("ko", "Duskward가"), "");
  EXPECT_EQ(complaint("ja", "設定、音楽。"), "");
  EXPECT_EQ(complaint("zh-CN", "设置，音乐。"), "");
  // Only the second letter is named, so the first one was found.
  EXPECT_EQ(complaint("ko", "뷁힣"), "no font has 힣");
  EXPECT_NE(complaint("zh-CN", "日本語"), "");  // in two fonts
}
