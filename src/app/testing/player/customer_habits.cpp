#include <cstdlib>
#include <string>
#include <vector>

#include "app/testing/player/screen_habits.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_settings.h"
#include "events/findings/findings_event_model.h"
#include "shop/products/iap_product_model.h"
#include "shop/purchases/user_iap_data.h"
#include "toolkit/clocks.h"

namespace habits {
namespace {

constexpr int kMonth = 30;  // days
constexpr double kHardbackDollars = 4.99;

std::vector<std::string> BoughtLately(const PlayerMind& he, int days, std::string_view kind = "") {
  const DateTime now = he.See<IDateTimeProvider>().UtcNow();
  std::vector<std::string> products;
  for (const CompletePurchaseData& purchase : he.See<UserIAPData>().completePurchases) {
    const bool isRecent = now - purchase.dateCompleted < TimeSpan::FromDays(days);
    const bool isOfKind = purchase.productId.find(kind) != std::string::npos;
    if (purchase.success && isRecent && isOfKind) products.push_back(purchase.productId);
  }
  return products;
}

double DollarsLeft(const PlayerMind& he) {
  double left = he.kind.dollarsAMonth;
  for (const std::string& product : BoughtLately(he, kMonth)) {
    const auto* known = he.See<IIAPProductManagerModel>().Find(product);
    if (known) left -= known->BaseUsdPrice();  // else it is no longer for sale
  }
  return left;
}

// The price stands on the button.
Intent Pay(PlayerMind& he, std::string_view button, double keeps = 0) {
  const std::string price = he.Read(button);
  const bool isWorthIt =
      price.starts_with("$") && std::atof(price.c_str() + 1) + keeps <= DollarsLeft(he);
  return isWorthIt ? he.PressWhenRead(button) : Intent();
}

// The month's Hardback comes first.
Intent PayForExtras(PlayerMind& he, std::string_view button) {
  const bool hasHardback = !BoughtLately(he, kMonth, ".seasonpass.").empty();
  return Pay(he, button, hasHardback ? 0 : kHardbackDollars);
}

}  // namespace

Intent PayInStore(PlayerMind& he) { return he.PressWhenRead("TestStoreView/buy"); }

// He has had enough of them for three days.
Intent TakeOffer(PlayerMind& he) {
  return BoughtLately(he, 3, ".bundle.").empty()
             ? PayForExtras(he, "IAPBundleOfferUIView/confirmButton")
             : Intent();
}

Intent BuyHardback(PlayerMind& he) {
  for (const char* shelf :
       {"ZidezadePassEventStandardIAPUIView", "ZidezadePassEventVariantIAPUIView"}) {
    if (const Intent buy = Pay(he, std::string(shelf) + "/purchaseButton")) return buy;
  }
  return DollarsLeft(he) >= kHardbackDollars ? he.Press("goldenTicketActivateButton") : Intent();
}

// On one weekend of the month he wants to see what is in all of them.
Intent BuyLostBox(PlayerMind& he) {
  constexpr size_t kBoxesForMoney = 2;
  if (BoughtLately(he, kMonth, ".scavengerhunt.").size() >= kBoxesForMoney) return {};
  const FindingsEventPackSettings* box = he.See<FindingsEventModel>().GetPack();
  return box && box->priceInGems > 0 ? he.PressWhenRead("selectedPack/purchaseButton")
                                     : PayForExtras(he, "selectedPack/purchaseButton");
}

// Once a day. The next refill costs more: that he takes when he has plenty.
Intent BuyEnergy(PlayerMind& he) {
  constexpr int kPlenty = 20;  // refills
  const auto& energy = he.See<IEnergyModel>();
  const int price = energy.RechargeCost().Value();
  const bool isWorthIt =
      price <= energy.Settings()->recoveryHCCost || price * kPlenty <= he.Purse(CurrencyType::Hard);
  return isWorthIt && !he.Lesson() ? he.PressWhenRead("buyEnergy") : Intent();
}

// The smallest pack, when the game has told him that he has too few.
Intent BuyGems(PlayerMind& he) {
  constexpr int kEnoughGems = 25;  // for whatever he wants
  if (he.Lesson() || he.Purse(CurrencyType::Hard) >= kEnoughGems) return {};
  if (const Intent shop = he.Press("openShopButton")) return shop;
  return PayForExtras(he, "ShopHardCurrencyView/currencyButton");
}

}  // namespace habits
