/*
 * Looks terms up in the texts of the current language and falls back to the first language of the
 * table, then to the term itself. GetTranslation leads to GetTranslationIn, which asks FindText
 * for each language in turn; that tries the overrides first and then the terms that TermsOf reads
 * on first use. SetCurrentLanguage settles on a language, hands its font to the text setter and
 * raises OnLocalize.
 */
#include "toolkit/view/localization.h"

#include <algorithm>

#include "base/json.h"
#include "base/log.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/text/text_setter.h"
#include "platform/storage/resources.h"

// Adds terms only once the whole file is parsed, so a broken file adds none and leaves those of
// other files alone. A term that is in two files gets the text of the one read last.
template <class Terms>
static void AddTerms(const Resources& resources, const std::string& file, Terms& terms) {
  try {
    for (const auto& [term, text] : FromJson<Terms>(resources.Read(file).value_or("{}"))) {
      terms[term] = text;
    }
  } catch (...) {
    LogException(std::current_exception(), file + " cannot be read");
  }
}

LocalizationProvider::LocalizationProvider(const Resources& resources, Stage& stage)
    : resources_(resources), stage_(stage) {
  for (const LanguageInfo& info : kLanguages) languages_.push_back({.info = &info});
  SetFallbackFonts({std::begin(kFallbackFonts), std::end(kFallbackFonts)});
  SetCurrentLanguage(kLanguages[0].code);
}

const LocalizationProvider::Language* LocalizationProvider::Find(std::string_view code) const {
  const auto found = std::ranges::find_if(
      languages_, [code](const Language& language) { return language.info->code == code; });
  return found == languages_.end() ? nullptr : &*found;
}

const LocalizationProvider::Terms& LocalizationProvider::TermsOf(const Language& language) const {
  if (!language.terms) {
    // Set before reading, so a language without a folder or with broken files counts as read and
    // is not tried, or logged, again.
    language.terms.emplace();
    const std::string folder = "Texts/" + std::string(language.info->texts);
    for (const std::string& file : resources_.List(folder, ".json")) {
      AddTerms(resources_, folder + "/" + file, *language.terms);
    }
  }
  return *language.terms;
}

std::vector<const LanguageInfo*> LocalizationProvider::EnabledLanguages() const {
  std::vector<const LanguageInfo*> enabled;
  for (const Language& language : languages_) {
    if (!language.isDisabled) enabled.push_back(language.info);
  }
  return enabled;
}

void LocalizationProvider::DisableLanguage(std::string_view code) {
  for (Language& language : languages_) {
    if (language.info->code == code) language.isDisabled = true;
  }
}

void LocalizationProvider::SetCurrentLanguage(std::string_view code) {
  const Language* language = Find(code);
  if (!language || language->isDisabled) {
    const auto enabled = EnabledLanguages();
    // Even with all languages disabled this gives a code from the table, so Find below cannot
    // return null.
    code = enabled.empty() ? kLanguages[0].code : enabled.front()->code;
  }
  if (current_ == code) return;
  // The language and its font are in place before the event, so a listener that asks for its text
  // again gets the new one.
  current_ = code;
  if (stage_.texts) stage_.texts->SetLanguageFont(Find(code)->info->font);
  OnLocalize.Raise();
}

void LocalizationProvider::SetFallbackFonts(std::vector<std::string> families) {
  fallbackFonts_ = std::move(families);
  if (stage_.texts) stage_.texts->SetFallbackFonts(fallbackFonts_);
}

std::string LocalizationProvider::GetTranslation(std::string_view term) const {
  return GetTranslationIn(current_, term);
}

std::string LocalizationProvider::GetTranslationIn(std::string_view code,
                                                   std::string_view term) const {
  if (auto text = FindText(code, term)) return *std::move(text);
  return FindText(kLanguages[0].code, term).value_or(std::string(term));
}

std::optional<std::string> LocalizationProvider::FindText(std::string_view code,
                                                          std::string_view term) const {
  if (overrides_) {
    if (auto mended = overrides_(code, term)) return mended;
  }
  const Language* language = Find(code);
  const std::string* text = language ? TermsOf(*language).Find(term) : nullptr;
  return text ? std::optional(*text) : std::nullopt;
}
