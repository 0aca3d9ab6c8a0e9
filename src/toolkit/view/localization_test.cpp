/*
 * Tests the provider, the texts bound to it and the filling of numbered places, first with small
 * text files of its own and then with those that ship. The fixture writes language folders with
 * different gaps into a temporary folder and starts an engine on it with InstallUi. The current
 * language starts as English, the first in the table, so what is expected before a change is
 * English.
 */
#include "toolkit/view/localization.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/text/text.h"
#include "toolkit/languages.h"
#include "toolkit/localized_text.h"
#include "toolkit/texts.h"
#include "toolkit/view/install.h"

namespace {

class LocalizationTest : public testing::Test {
 protected:
  // The files are written before the first lookup, since the provider reads a language's folder
  // once and keeps it. French is empty, German is cut off in the middle and Korean has no folder,
  // and all three end up with English.
  LocalizationTest() {
    folder_.Write("Texts/en/main.json", R"({"Main/play": "Play", "Main/win": "Win {0} of {1}"})");
    folder_.Write("Texts/pt/main.json", R"({"Main/play": "Jogar", "Main/win": "Ganhe {2}"})");
    folder_.Write("Texts/fr/main.json", "{}");
    folder_.Write("Texts/de/main.json", R"({"Main/play": )");
    folder_.Write("Texts/ja/main.json", R"({"Main/play": "遊ぶ"})");
    InstallUi(engine_.scope);
    texts_ = &engine_.scope.Get<LocalizationProvider>();
  }

  std::vector<std::string_view> Enabled() const {
    std::vector<std::string_view> codes;
    for (const LanguageInfo* language : texts_->EnabledLanguages()) codes.push_back(language->code);
    return codes;
  }

  // Declared before the engine, which is opened on its path.
  const TemporaryFolder folder_;
  Engine engine_{{folder_.Path()}};
  LocalizationProvider* texts_ = nullptr;
};

TEST_F(LocalizationTest, ChangingTheLanguageChangesStaticTexts) {
  folder_.Write("Menu.xml",
                R"(<Object><Text id="play" term="Main/play"/><Text id="lost" term="Main/lost"/>
                       </Object>)");
  Object& menu = engine_.templates.Create("Menu", engine_.stage.Root());
  const Text& play = *menu.Find("play")->Get<Text>();
  // LocalizedText keeps the text it was made with, StaticLocalizedText follows the language until
  // it is disposed; the values after the change tell them apart.
  const LocalizedText screen(*texts_, "Main/play");
  StaticLocalizedText table(*texts_, "Main/play");
  StaticLocalizedText disposed(*texts_, "Main/play");
  EXPECT_EQ(play.GetText(), "Play");
  EXPECT_EQ(menu.Find("lost")->Get<Text>()->GetText(), "Main/lost");
  EXPECT_EQ(screen.Value() + table.Value() + disposed.Value(), "PlayPlayPlay");

  disposed.Dispose();
  texts_->SetCurrentLanguage("pt-BR");
  EXPECT_EQ(play.GetText(), "Jogar");
  EXPECT_EQ(table.Value(), "Jogar");
  EXPECT_EQ(screen.Value(), "Play");
  EXPECT_EQ(disposed.Value(), "Play");
  EXPECT_EQ(texts_->GetTranslationIn("en-US", "Main/play"), "Play");
}

TEST_F(LocalizationTest, SpeaksEnglishWhereALanguageHasNoText) {
  EXPECT_EQ(Enabled().size(), 14u);
  const struct {
    const char* language;
    const char* play;
    const char* win;
  } cases[] = {{"ja", "遊ぶ", "Win {0} of {1}"},
               {"fr-FR", "Play", "Win {0} of {1}"},
               {"de-DE", "Play", "Win {0} of {1}"},  // cannot be read
               {"ko", "Play", "Win {0} of {1}"}};    // has no folder
  for (const auto& [language, play, win] : cases) {
    texts_->SetCurrentLanguage(language);
    EXPECT_EQ(texts_->CurrentLanguage(), language);
    EXPECT_EQ(texts_->GetTranslation("Main/play"), play) << language;
    EXPECT_EQ(texts_->GetTranslation("Main/win"), win) << language;
    EXPECT_EQ(texts_->GetTranslation("Hammer"), "Hammer") << language;
  }
  texts_->DisableLanguage("pt-BR");
  texts_->SetCurrentLanguage("pt-BR");
  EXPECT_EQ(texts_->CurrentLanguage(), "en-US");
  EXPECT_EQ(Enabled().size(), 13u);
}

// Its own word comes first, also before what was mended in English.
TEST_F(LocalizationTest, WhatWasMendedComesBeforeWhatWasBuilt) {
  // Only English is mended: Portuguese keeps its own word, while Korean has none and ends at the
  // mended English.
  texts_->SetOverrides([](std::string_view language, std::string_view term) {
    const bool isMended = term == "Main/play" && language == "en-US";
    return isMended ? std::optional<std::string>("Go") : std::nullopt;
  });
  EXPECT_EQ(texts_->GetTranslation("Main/play"), "Go");
  EXPECT_EQ(texts_->GetTranslationIn("pt-BR", "Main/play"), "Jogar");
  EXPECT_EQ(texts_->GetTranslationIn("ko", "Main/play"), "Go");
  texts_->SetOverrides({});
  EXPECT_EQ(texts_->GetTranslation("Main/play"), "Play");
}

TEST_F(LocalizationTest, AWrongPlaceShowsTheTextAsItStandsAndIsLoggedOnce) {
  std::vector<std::string> errors;
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  // A value that was filled in is not searched for places again, so its {0} stays.
  EXPECT_EQ(LocalizedText(*texts_, "Main/win").Format(3, "{0}"), "Win 3 of {0}");
  EXPECT_EQ(LocalizedText(*texts_, "Main/play").Format(3), "Play");
  EXPECT_TRUE(errors.empty());

  texts_->SetCurrentLanguage("pt-BR");
  const LocalizedText wrong(*texts_, "Main/win");
  // The text asks for a third value and only two are given, so it is shown unfilled; the second
  // call adds no error.
  EXPECT_EQ(wrong.Format(3, 5), "Ganhe {2}");
  EXPECT_EQ(wrong.Format(3, 5), "Ganhe {2}");
  EXPECT_EQ(errors.size(), 1u);
}

TEST(FillPlaces, UnderstandsBracesAndRefusesBrokenOnes) {
  EXPECT_EQ(FillPlaces("{{{0}}} {1}{0}", {"a", "b"}), "{a} ba");
  // A width pads on the left, a negative one on the right, so 07 in -3 gets one space after it. A
  // number format leaves ab as it is.
  EXPECT_EQ(FillPlaces("{0:D2}|{1,4}|{0,-3:00}|{1:D3}|{2:F1}", {"7", "ab", "2.25001"}),
            "07|  ab|07 |ab|2.3");
  EXPECT_EQ(FillPlaces("{0:N0}|{0:N}|{0:#,0.0}|{1:P0}|{2:N0}", {"1234", "0.25", "Nan"}),
            "1,234|1,234.00|1,234.0|25%|Nan");
  // The part before the bar is for one, and # is the value. 1 takes the first part but 1.000 the
  // second, so the way the number is written counts.
  EXPECT_EQ(
      FillPlaces("{0:# day|# days}, {1:once|# times}, {2:# coin|# coins}", {"1", "1", "1.000"}),
      "1 day, once, 1.000 coins");
  // Unclosed, empty and negative places, a width that is too large and a place past the two values
  // each make the whole text fail.
  for (const char* broken : {"{", "}", "{}", "{0", "{x}", "{-1}", "{0,}", "{0,99999}", "{2}",
                             "{99999999999999999999}"}) {
    EXPECT_EQ(FillPlaces(broken, {"a", "b"}), std::nullopt) << broken;
  }
}

// What the game ships.
TEST(Texts, EveryLanguageHasAllTermsWithTheSamePlaces) {
  using Terms = OrderedMap<std::string, std::string>;
  const Resources assets({"assets", "build/assets"});
  // Without English files the loops below would check nothing and pass.
  ASSERT_FALSE(assets.List("Texts/en", ".json").empty());
  for (const LanguageInfo& language : kLanguages) {
    const std::string folder = "Texts/" + std::string(language.texts) + "/";
    // A language without text files speaks English and is passed over; one that has some must have
    // every term.
    if (assets.List(folder.substr(0, folder.size() - 1), ".json").empty()) continue;
    for (const std::string& file : assets.List("Texts/en", ".json")) {
      SCOPED_TRACE(folder + file);
      const auto english = FromJson<Terms>(assets.Read("Texts/en/" + file).value());
      const auto terms = FromJson<Terms>(assets.Read(folder + file).value_or("{}"));
      EXPECT_EQ(terms.size(), english.size());
      for (const auto& [term, text] : english) {
        const std::string* translation = terms.Find(term);
        ASSERT_TRUE(translation) << term;
        EXPECT_EQ(CountArguments(*translation), CountArguments(text)) << term;
        // As many values as the English text takes, so a translation with a malformed or higher
        // place fails to fill.
        const std::vector<std::string> values(static_cast<size_t>(CountArguments(text)), "1");
        EXPECT_TRUE(FillPlaces(*translation, values)) << term;
      }
    }
  }
}

}  // namespace
