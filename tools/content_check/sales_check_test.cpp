/*
 * Runs CheckSales on a small made-up content folder in which each of its four checks has something
 * to find. The files are written under `assets` and `made` first, since Content is built from
 * these two paths, and the problems are then compared in the order of the checks.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"
#include "economy/shop/shop_section.h"

TEST(SalesCheck, NamesASlotThatStaysEmptyAndWhatIsMissing) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("assets/Texts/en/shop.json", "{}");
  const auto write = [&](const std::string& name, const std::string& text) {
    folder.Write("made/Settings/Remote/" + name + ".json", text);
  };
  write("board-item-settings", R"({"items": [
      {"id": 100001, "itemType": "Source"}, {"id": 101003, "itemType": "PrimaryDrop"}]})");
  // Item 101003 is on the board above, item 7 is not.
  write("daily-sale-settings", R"({"dailySaleItems": [{"id": 101003}, {"id": 7}]})");
  write("flash-sale-price-settings", R"({"flashSalePrices": [
      {"itemId": 100001, "purchasable": {"price": [{"currencyType": "Hard"}]}},
      {"itemId": 101003, "purchasable": {"price": [{"currencyType": "Soft"}]}}]})");
  // Slot 1 takes 100001 and slot 2 takes 101003, so slot 3, which asks for the same as slot 2,
  // finds nothing left. Four entries make the check look for slots 1 to 4, hence the missing 4.
  write("flash-sale-settings", R"({"flashSale": [
      {"slot": 1, "currencyType": "Hard", "itemCategory": "SourceItem"},
      {"slot": 2, "currencyType": "Soft", "itemCategory": "QuestItem"},
      {"slot": 3, "currencyType": "Soft", "itemCategory": "QuestItem"},
      {"slot": 5}]})");
  const std::string levels = R"([{"level": 1}, {"level": 2}, {"level": 3}, {"level": 4},
      {"level": 5}, {"level": 6}, {"level": 7}, {"level": 8}])";
  // One empty reward is enough for the list not to be empty. The first level list is whole, and
  // the second leaves out 4.
  write("random-rewards-settings", R"({"hcRewardSettings": {"rewards": [{}]},
      "adOfferLevelSettings": )" + levels +
                                       R"(, "hcOfferLevelSettings": [{"level": 1}, {"level": 2},
      {"level": 3}, {"level": 5}, {"level": 6}, {"level": 7}, {"level": 8}]})");

  std::string places;
  for (const EnumName& section : EnumNames<ShopSection>::all) {
    // FlashSale is the one section left without a place.
    if (section.value == static_cast<int>(ShopSection::FlashSale)) continue;
    if (!places.empty()) places += ", ";
    places += R"({"section": ")" + std::string(section.name) + "\"}";
  }
  write("shop-layout-settings", R"({"shopLayoutSettings": [)" + places + "]}");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckSales(content);
  using testing::HasSubstr;
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(HasSubstr("no item 7"), HasSubstr("slot 3 cannot be filled"),
                                   HasSubstr("slot 4 is missing"), HasSubstr("lacks level 4"),
                                   HasSubstr("no place for FlashSale")));
}
