#pragma once

#include <string>

#include "base/fields.h"

// Where the game sends its player, from "Settings/application.json". An empty one leads nowhere:
// its buttons stay hidden.
struct Addresses {
  std::string supportMail = {};
  std::string privacyPage = {};
  std::string termsPage = {};
  std::string storePage = {};  // with the place {0} for the id of the game

  bool operator==(const Addresses&) const = default;
  static constexpr auto fields = Fields(
      Field{"supportMail", &Addresses::supportMail}, Field{"privacyPage", &Addresses::privacyPage},
      Field{"termsPage", &Addresses::termsPage}, Field{"storePage", &Addresses::storePage});
};

// The page of the game in the store; "" without one.
struct StoreUrlUtils {
  static std::string GetStoreUrl(const Addresses& addresses);
  static std::string GetStoreRateUrl(const Addresses& addresses);
};
