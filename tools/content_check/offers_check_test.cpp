/*
 * Builds a small content folder with one or more faults for several of the checks and expects
 * exactly the reports that they cause, in whatever order.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(OffersCheck, NamesWhatCannotBeOffered) {
  const TemporaryFolder folder;
  const auto write = [&](const std::string& name, const std::string& text) {
    folder.Write("made/Settings/Remote/" + name + ".json", text);
  };
  folder.Write("made/sprites.txt", "crate\n");
  folder.Write("assets/Styles/skins.xml", R"(<Styles><Skin name="paper"/></Styles>)");
  write("bundle-property-settings", R"({"bundleSettings": [{"bundleId": 1}, {"bundleId": 1}]})");
  // Bundle 1 has a product and a look but is listed twice; bundle 2 has neither. The duration
  // keeps the complaint about the missing badge away.
  write("raffle-bundle-settings", R"({
      "generalSettings": {"bundleDuration": 60},
      "raffleBundlesVisualSettings": [{"bundleId": 1, "visualSettings": {"visualId": 5}}],
      "raffleBundles": [{"bundleId": 1}, {"bundleId": 1}, {"bundleId": 2}]})");
  // Neither bundleDuration nor showOnInitialize, so these offers would have to be shown at the
  // start.
  write("progression-bundle-settings", R"({"generalSettings": {"maxBundleAmount": 1}})");
  write("order-bundle-item-reward-settings", R"({"bundleItemPriceSettings": [{"itemId": 7}]})");
  // Item 7 is also asked for by orders and is reported; item 8 is not.
  write("order-bundle-backfill-reward-settings",
        R"({"backfillRewardPriceSettings": [{"itemId": 7}, {"itemId": 8}]})");
  folder.Write("assets/Databases/CyclicalBundleVisualDatabase.json", R"({"oldLayoutEntries": [
      {"visualsId": 5, "bundleType": "Raffle", "popupIllustration": "crate",
       "popupBackground": "paper", "shopIllustration": "crate", "shopBackgroundOutline": "paper",
       "shopBackgroundGradient": "paper", "fulfillmentIllustration": "crate"}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckOffers(content);
  using testing::HasSubstr;
  // The same text stands twice because two files repeat bundle 1: the products and the raffle.
  // Each matcher takes one report.
  EXPECT_THAT(content.Problems(),
              testing::UnorderedElementsAre(
                  HasSubstr("bundle 1 is there twice"), HasSubstr("bundle 1 is there twice"),
                  HasSubstr("bundle 2 has no product"), HasSubstr("bundle 2 has no look"),
                  HasSubstr("must be shown at the start"), HasSubstr("orders ask for 7")));
}
