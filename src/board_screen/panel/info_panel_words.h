/*
 * Gives the panel kinds common access to texts, times, pictures and prices. It holds only
 * references, so the providers have to outlive it, and it keeps no changing state of its own, so
 * its calls need no order.
 */
#pragma once

#include <functional>
#include <string>

#include "board_screen/panel/info_panel_content.h"
#include "catalog/characters/emoji.h"
#include "toolkit/localized_text.h"

class BoardItemDatabase;
class BoardItemModel;
class TimeFormatter;
struct CurrencyDatabase;
struct CurrencyInfo;

// What all kinds of the panel say in the same way.
class InfoPanelWords {
 public:
  InfoPanelWords(const ILocalizationProvider& texts, const TimeFormatter& times,
                 const BoardItemDatabase& pictures, const CurrencyDatabase& currencies,
                 const EmojiDatabase& icons)
      : texts_(texts), times_(times), pictures_(pictures), currencies_(currencies), icons_(icons) {}

  // Looks up the term and formats the values into its text. Being a template, it has to stay in
  // the header.
  std::string Say(const std::string& term, const auto&... values) const {
    return LocalizedText(texts_, term).Format(values...);
  }
  const TimeFormatter& Times() const { return times_; }
  std::string IconOf(const CurrencyInfo& currency) const;
  // Returns a reference, whereas the overload for a currency returns a string of its own.
  const std::string& IconOf(EmojiType type) const { return icons_.Get(type); }

  std::string NameOf(const BoardItemModel& item) const;
  InfoPanelContent About(const BoardItemModel& item, std::string description) const;

  InfoPanelAction Price(const CurrencyInfo& price, std::function<void()> pay) const;
  InfoPanelAction Watch(std::function<void()> watch) const;

 private:
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  const BoardItemDatabase& pictures_;
  const CurrencyDatabase& currencies_;
  const EmojiDatabase& icons_;
};
