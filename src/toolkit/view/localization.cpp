#include "toolkit/view/localization.h"

#include <algorithm>

#include "base/json.h"
#include "base/log.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/text/text_setter.h"
#include "platform/storage/resources.h"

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
    : stage_(stage) {
  for (const LanguageInfo& info : kLanguages) {
    Language& language = languages_.emplace_back(Language{.info = &info});
    const std::string folder = "Texts/" + std::string(info.texts);
    for (const std::string& file : resources.List(folder, ".json")) {
      AddTerms(resources, folder + "/" + file, language.terms);
    }
  }
  SetCurrentLanguage(kLanguages[0].code);
}

const LocalizationProvider::Language* LocalizationProvider::Find(std::string_view code) const {
  const auto found = std::ranges::find_if(
      languages_, [code](const Language& language) { return language.info->code == code; });
  return found == languages_.end() ? nullptr : &*found;
}

bool LocalizationProvider::IsEnabled(const Language& language) const {
  if (language.isDisabled || language.terms.empty()) return false;
  return language.info->isLatin ||
         std::ranges::any_of(fallbackFonts_, [&](const FallbackFont& font) {
           return std::ranges::find(font.languages, language.info->code) != font.languages.end();
         });
}

bool LocalizationProvider::IsEnabled(std::string_view code) const {
  const Language* language = Find(code);
  return language && IsEnabled(*language);
}

std::vector<const LanguageInfo*> LocalizationProvider::EnabledLanguages() const {
  std::vector<const LanguageInfo*> enabled;
  for (const Language& language : languages_) {
    if (IsEnabled(language)) enabled.push_back(language.info);
  }
  return enabled;
}

void LocalizationProvider::DisableLanguage(std::string_view code) {
  for (Language& language : languages_) {
    if (language.info->code == code) language.isDisabled = true;
  }
}

void LocalizationProvider::SetCurrentLanguage(std::string_view code) {
  if (!IsEnabled(code)) {
    const auto enabled = EnabledLanguages();
    code = enabled.empty() ? kLanguages[0].code : enabled.front()->code;
  }
  if (current_ == code) return;
  current_ = code;
  OnLocalize.Raise();
}

void LocalizationProvider::SetFallbackFonts(std::vector<FallbackFont> fonts) {
  fallbackFonts_ = std::move(fonts);
  if (!stage_.texts) return;
  std::vector<std::string> families;
  for (const FallbackFont& font : fallbackFonts_) families.push_back(font.family);
  stage_.texts->SetFallbackFonts(std::move(families));
}

std::string LocalizationProvider::GetTranslation(std::string_view term) const {
  return GetTranslationIn(current_, term);
}

std::string LocalizationProvider::GetTranslationIn(std::string_view code,
                                                   std::string_view term) const {
  const Language* language = Find(code);
  const std::string* text = language ? language->terms.Find(term) : nullptr;
  return text ? *text : std::string(term);
}
