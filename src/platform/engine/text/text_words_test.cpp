/*
 * Puts brackets around the found spans and compares the marked text with the expected one, so each
 * row shows what is kept whole.
 */
#include "platform/engine/text/text_words.h"

#include <gtest/gtest.h>

#include <string>

namespace {

TEST(TextWords, ThatBelongTogetherAreFound) {
  struct {
    std::string_view text, words;
  } cases[] = {
      {"", ""},
      {"Tap to go on", "Tap to go on"},
      {"Holds 3. Two bags hold 6", "Hold[s 3]. Two bags hol[d 6]"},
      {"3 gems, 1,000 coins", "3 gems, 1,000 coins"},
      {"请问问猫。", "请问问猫。"},
      {"고양이에게 물어보세요.", "[고양이에게] [물어보세요.]"},
      {"빵 둘, Agnes", "빵 [둘,] Agnes"},
      {"ネコに聞いてください。", "[ネコに][聞いてください。]"},
      {"9人が朝ごはん", "[9人が][朝ごはん]"},
      {"まず、お茶とパンを", "[まず、][お茶と][パンを]"},
  };
  for (const auto& [text, words] : cases) {
    std::string marked(text);
    const std::vector<WholeWord> found = WordsToKeepWhole(text);
    // From the last span to the first, and the end before the start, so that no bracket shifts a
    // position still to be used.
    for (auto word = found.rbegin(); word != found.rend(); ++word) {
      marked.insert(word->to, "]").insert(word->from, "[");
    }
    EXPECT_EQ(marked, words);
  }
}

}  // namespace
