/*
 * Gives each product, bundle and look a fault of its own and expects the reports in the order in
 * which CheckProducts goes through them.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(ProductsCheck, NamesWhatCannotBePaidOrShown) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "gem\nlunch\n");
  folder.Write("made/Settings/Remote/board-item-settings.json", R"({"items": [{"id": 100001}]})");
  // The jar pays currency without a picture, the tools pay item 7, which the board lacks, and the
  // last product has neither price nor rewards, which makes two reports.
  folder.Write("made/Settings/Remote/iap-settings.json", R"({"values": [
      {"id": "a.hardcurrency.jar", "baseUsdPrice": 1.99,
       "rewards": [{"currencyReward": {"currencyType": 1, "currencyAmount": 5}}]},
      {"id": "a.bundle.tools", "baseUsdPrice": 1.99,
       "rewards": [{"itemReward": {"itemId": 7, "amount": 1}}]},
      {"id": "a.bundle.empty", "rewards": []}]})");
  folder.Write("made/Settings/Remote/bundle-property-settings.json", R"({"bundleSettings": [
      {"bundleId": 1, "localization": "Main/lunch", "productId": "a.bundle.lunch"}]})");
  // Bundle 1 exists, but the only look below has the number 2, so the missing look 3 is enough for
  // a report.
  folder.Write("made/Settings/Remote/daily-bundle-settings.json", R"({"dailyBundleSettings": [
      {"bundleId": 1, "visualSettings": {"visualId": 3}}]})");
  // Starts at 10 while the jar pays 5, and has no id, so the jar is reported once for its amount
  // and once as a pack.
  folder.Write("assets/Databases/CurrencySpriteDatabase.json", R"({"entries": [
      {"sprite": "gem", "currencyType": 1, "minAmount": 10, "maxAmount": -1}]})");
  folder.Write("made/Databases/DailyBundleVisualDatabase.json", R"({"entries": [
      {"visualsId": 2, "shopIllustration": "lunch", "fulfillmentIllustration": "supper"}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckProducts(content);
  using testing::HasSubstr;
  EXPECT_THAT(
      content.Problems(),
      testing::ElementsAre(HasSubstr(R"("currencyAmount":5)"), HasSubstr("a.hardcurrency.jar"),
                           HasSubstr(R"("itemId":7)"), HasSubstr("a.bundle.empty is free"),
                           HasSubstr("a.bundle.empty pays nothing"), HasSubstr("Main/lunch"),
                           HasSubstr("no product a.bundle.lunch"), HasSubstr("supper"),
                           HasSubstr("no product or no look")));
}
