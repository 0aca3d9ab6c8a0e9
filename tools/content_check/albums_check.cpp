// Albums of live events: every envelope can be filled, and every photo has its picture and page.
#include <set>

#include "checks.h"
#include "live_balances.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

// The three tables of pictures are read once, on construction. After that Check can run for one
// balance after another and only compares ids with these sets.
class AlbumsCheck {
 public:
  explicit AlbumsCheck(Content& content)
      : content_(content),
        items_(IdsOfMainBoard(content)),
        drawnPacks_(CheckPictures("CardPackDatabase", "packId")),
        drawnCards_(CheckPictures("CollectionCardDatabase", "cardId")),
        drawnPages_(CheckPictures("CollectionPageDatabase", "pageId")) {}

  // The order matters: cards tell which rarities exist, packs are checked against these rarities,
  // and the orders against the packs. Balances of another type are passed over.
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
  // The ids that have one.
  std::set<int> CheckPictures(const std::string& database, const char* id) {
    // Without the table the set stays empty, and each id an album uses is then reported as having
    // no picture.
    const std::string table = "Databases/" + database + ".json";
    std::set<int> ids;
    if (!content_.HasFile(table)) return ids;
    for (const json::value& entry : List(Member(content_.Json(table), "entries"))) {
      // The id counts even if its sprite is missing. That is reported once for the table, not
      // again for each album that uses it.
      ids.insert(IntIn(entry, id));
      // Whatever the member is called, a string in an entry is taken for the name of a sprite. A
      // string of another meaning in these tables would be reported.
      for (const auto& [member, value] : entry.get_object()) {
        if (value.is_string()) content_.Need(table, "sprite", TextOf(value));
      }
    }
    return ids;
  }

  void NeedPicture(const std::string& file, const std::set<int>& drawn, const char* what, int id) {
    if (!drawn.contains(id)) {
      content_.Report(file, std::string(what) + " " + std::to_string(id) + " has no picture");
    }
  }

  std::set<int> CheckCards(const std::string& file, const json::value& album) {
    // Pages are gathered before the cards are looked at, so a card can be checked against all of
    // them.
    std::set<int> pages;
    for (const json::value& page : List(Member(Member(album, "pageCatalogSettings"), "pages"))) {
      pages.insert(IntIn(page, "pageId"));
      NeedPicture(file, drawnPages_, "page", IntIn(page, "pageId"));
      content_.Need(file, "text", TextIn(page, "pageName"));
      NeedPayable(content_, file, List(Member(page, "rewards")), items_);
    }
    NeedPayable(content_, file, List(Member(album, "albumRewards")), items_);
    std::set<int> rarities;
    for (const json::value& card : List(Member(Member(album, "cardCatalogSettings"), "cards"))) {
      // A rarity counts as soon as a card has it, even if that card is itself reported below.
      rarities.insert(IntIn(card, "rarity"));
      content_.Need(file, "text", TextIn(card, "name"));
      const int id = IntIn(card, "id");
      NeedPicture(file, drawnCards_, "photo", id);
      // A card without a dropRate is caught here too, as it counts as 0.
      if (Number(Member(card, "dropRate")) <= 0) {
        content_.Report(file, "photo " + std::to_string(id) + " lies in no envelope");
      }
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
      NeedPicture(file, drawnPacks_, "pack", id);
      // Guaranteed and random drops share one set, so a rarity that a pack draws several times is
      // reported once for that pack: drops of 3, 3 and 1 leave 1 and 3 to look up.
      std::set<int> drawn;
      for (const json::value& rarity : List(Member(pack, "guaranteedDrops"))) {
        drawn.insert(static_cast<int>(Number(rarity)));
      }
      for (const json::value& chance : List(Member(pack, "randomizedDrops"))) {
        drawn.insert(IntIn(chance, "rarity"));
        if (Number(Member(chance, "dropRate")) <= 0) {
          content_.Report(file, "pack " + std::to_string(id) + " has a chance of 0");
        }
      }
      for (const int rarity : drawn) {
        if (!rarities.contains(rarity))
          content_.Report(file,
                          "no photo has rarity " + std::to_string(rarity) + ", which it draws");
      }
    }
    return packs;
  }

  // Must stay above the sets: members are initialised in the order of their declaration, and
  // CheckPictures already uses content_ to fill them.
  Content& content_;
  const std::set<int> items_;
  const std::set<int> drawnPacks_;
  const std::set<int> drawnCards_;
  const std::set<int> drawnPages_;
};

}  // namespace

void CheckAlbums(Content& content) {
  // One object serves all balances. A new one for each would report the missing sprites of the
  // tables again every time.
  AlbumsCheck check(content);
  for (const auto& [file, balance] : LiveBalances(content)) check.Check(file, balance);
}
