// Albums of live events: every envelope can be filled, and every photo has its picture and page.
#include <set>

#include "checks.h"
#include "json_values.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

constexpr char kBalances[] = "live-ops-balance-catalog-settings-";

class AlbumsCheck {
 public:
  explicit AlbumsCheck(Content& content) : content_(content), items_(IdsOfMainBoard(content)) {
    for (const char* table :
         {"CardPackDatabase", "CollectionCardDatabase", "CollectionPageDatabase"}) {
      CheckPictures(std::string("Databases/") + table + ".json");
    }
  }

  void Check(const std::string& file, const json::value& balance) {
    const json::value& album = Member(balance, "progressionSettings");
    if (TextIn(album, "type") != "CardCollection") return;
    const std::set<int> rarities = CheckCards(file, album);
    const std::set<int> packs = CheckPacks(file, album, rarities);
    const json::value& orders = Member(balance, "participationSettings");
    for (const json::value& step : List(Member(orders, "rewardThresholdSettings"))) {
      const int pack = IntIn(step, "rewardAmount");
      if (!packs.contains(pack))
        content_.Report(file,
                        "orders bring pack " + std::to_string(pack) + ", which it does not know");
    }
  }

 private:
  void CheckPictures(const std::string& table) {
    if (!content_.HasFile(table)) return;
    for (const json::value& entry : List(Member(content_.Json(table), "entries"))) {
      for (const auto& [member, value] : entry.get_object()) {
        if (value.is_string()) content_.Need(table, "sprite", TextOf(value));
      }
    }
  }

  void CheckRewards(const std::string& file, const json::value& rewards) {
    for (const json::value& reward : List(rewards)) {
      if (PaysSomething(reward, items_)) continue;
      content_.Report(file, "there is no such reward: " + json::serialize(reward));
    }
  }

  std::set<int> CheckCards(const std::string& file, const json::value& album) {
    std::set<int> pages;
    for (const json::value& page : List(Member(Member(album, "pageCatalogSettings"), "pages"))) {
      pages.insert(IntIn(page, "pageId"));
      content_.Need(file, "text", TextIn(page, "pageName"));
      CheckRewards(file, Member(page, "rewards"));
    }
    CheckRewards(file, Member(album, "albumRewards"));
    std::set<int> rarities;
    for (const json::value& card : List(Member(Member(album, "cardCatalogSettings"), "cards"))) {
      rarities.insert(IntIn(card, "rarity"));
      content_.Need(file, "text", TextIn(card, "name"));
      const int id = IntIn(card, "id");
      if (!pages.contains(IntIn(card, "page")))
        content_.Report(file, "photo " + std::to_string(id) + " lies on no page");
    }
    return rarities;
  }

  std::set<int> CheckPacks(const std::string& file, const json::value& album,
                           const std::set<int>& rarities) {
    std::set<int> packs;
    for (const json::value& pack : List(Member(Member(album, "packCatalogSettings"), "packs"))) {
      const int id = IntIn(pack, "packId");
      packs.insert(id);
      std::set<int> drawn;
      for (const json::value& rarity : List(Member(pack, "guaranteedDrops"))) {
        drawn.insert(static_cast<int>(Number(rarity)));
      }
      for (const json::value& chance : List(Member(pack, "randomizedDrops"))) {
        drawn.insert(IntIn(chance, "rarity"));
      }
      for (const int rarity : drawn) {
        if (!rarities.contains(rarity))
          content_.Report(file,
                          "no photo has rarity " + std::to_string(rarity) + ", which it draws");
      }
    }
    return packs;
  }

  Content& content_;
  const std::set<int> items_;
};

}  // namespace

void CheckAlbums(Content& content) {
  AlbumsCheck check(content);
  for (const std::string& file : content.Files(".json")) {
    const size_t start = file.find(kBalances);
    if (start == file.npos) continue;
    const std::string name = file.substr(start, file.rfind('.') - start);
    for (const json::value& balance : List(Member(content.Settings(name), "entries"))) {
      check.Check(name, balance);
    }
  }
}
