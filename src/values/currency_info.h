#pragma once

#include <string>
#include <string_view>

#include "persistence/map_id.h"
#include "values/currency_type.h"

class ILocalizationProvider;

// An amount of currency as the player reads it.
struct CurrencyInfo {
  int value = {};
  CurrencyType type = {};
  MapId sourceWalletId = {};

  static std::string GetEmojiName(MapId map, CurrencyType type);  // "Hard", "Soft0"
  static std::string GetEmoji(MapId map, CurrencyType type);      // its tag for a text
  // Only coins and gems have one.
  static std::string GetLocalizedName(CurrencyType type, const ILocalizationProvider& texts);

  std::string EmojiName() const { return GetEmojiName(sourceWalletId, type); }
  std::string Emoji() const { return GetEmoji(sourceWalletId, type); }
  std::string LocalizedName(const ILocalizationProvider& texts) const {
    return GetLocalizedName(type, texts);
  }

  std::string ToFormattedString(std::string_view languageCode) const;  // 1,500
  // The picture, then the amount. `size` scales the picture alone.
  std::string ToEmojiString(std::string_view languageCode, float size = 1) const;
  std::string ToRewardString(const ILocalizationProvider& texts) const;  // 1500 coins

  bool operator==(const CurrencyInfo&) const = default;
};
