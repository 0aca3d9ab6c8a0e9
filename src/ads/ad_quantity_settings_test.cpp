/*
 * Checks that settings read from JSON are written back as the same text, which also pins the order
 * of the fields and that values left out stay out.
 */
#include "ads/ad_quantity_settings.h"

#include <gmock/gmock.h>

#include "base/json.h"

TEST(AdQuantitySettings, GoThroughJsonUnchanged) {
  const char* text =
      R"({"default":{"recoveryCostType":2,"recoveryAdAmount":25,"adLimit":3,"adResetSettings":)"
      R"({"resetType":1,"timer":3600.0}},"buyer":{"enable":true,"adLimit":-1}})";
  const auto energy = FromJson<EnergyAdQuantitySettings>(text);
  EXPECT_EQ(ToJson(energy), text);
  EXPECT_EQ(energy.defaultAdSettings->adResetSettings->timer, 3600);

  // Buyers differ in what they are offered and in whether it holds.
  EnergyBuyerAdSettings off = *energy.buyerAdSettings;
  off.enable = false;
  EXPECT_NE(off, *energy.buyerAdSettings);
  // Through the base type `enable` is not compared, so the two still match.
  EXPECT_EQ(static_cast<const EnergyAdSettings&>(off), *energy.buyerAdSettings);

  const char* sale =
      R"({"buyer":{"enable":true,"recoveryCostType":1},"smartSegmentation":{"adLimit":4}})";
  EXPECT_EQ(ToJson(FromJson<SaleRefreshAdQuantitySettings>(sale)), sale);
  // The empty adResetSettings must survive as an object, distinct from one that is missing.
  const char* source = R"({"default":{"adLimit":2,"adResetSettings":{}},"buyer":{"enable":true}})";
  EXPECT_EQ(ToJson(FromJson<SourceAdQuantitySettings>(source)), source);
}
