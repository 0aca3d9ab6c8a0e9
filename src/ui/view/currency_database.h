#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "persistence/map_id.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "values/currency_type.h"

// How a currency looks. Pictures and the text style are named.
struct CurrencyUIInfo {
  MapId mapId = {};
  CurrencyType currencyType = {};
  std::string emojiIcon = {};
  ButtonColors buttonColor = {};
  std::string glowColor = {};  // "#RRGGBB"
  std::string textStyle = {};
  std::string highQualityIcon = {};
  std::string alternativeIcon = {};
  std::string itemBoardIcon = {};

  static constexpr auto fields = Fields(
      Field{"mapId", &CurrencyUIInfo::mapId}, Field{"currencyType", &CurrencyUIInfo::currencyType},
      Field{"icon", &CurrencyUIInfo::emojiIcon}, Field{"buttonColor", &CurrencyUIInfo::buttonColor},
      Field{"glowColor", &CurrencyUIInfo::glowColor},
      Field{"textStyle", &CurrencyUIInfo::textStyle},
      Field{"highQualityIcon", &CurrencyUIInfo::highQualityIcon},
      Field{"alternativeIcon", &CurrencyUIInfo::alternativeIcon},
      Field{"itemBoardIcon", &CurrencyUIInfo::itemBoardIcon});
};

// Asked for by its type, in any scope.
struct CurrencyDatabase {
  static constexpr const char* kName = "CurrencyDatabase";
  std::vector<CurrencyUIInfo> database = {};

  // Gems are the same on every map. Throws when there is no entry.
  const CurrencyUIInfo& Get(MapId mapId, CurrencyType type) const;

  static constexpr auto fields = Fields(Field{"database", &CurrencyDatabase::database});
};
