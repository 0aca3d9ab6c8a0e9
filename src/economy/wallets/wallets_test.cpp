/*
 * Checks the wallets from single operations up to the analytics built on them. The first tests
 * work on bare save data, and a diary turns the events into one text, so that their order counts
 * too. The later ones go through a TestPurse, which starts with 50 gems, and look at balances, the
 * saved JSON and the texts sent to ads and analytics.
 */
#include <fmt/core.h>
#include <gmock/gmock.h>

#include <climits>

#include "economy/spare/number_currency_wallet.h"
#include "economy/testing/test_purse.h"
#include "economy/wallets/wallet_reports.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr auto kFromNowhere = CurrencyEarnSource::Unknown;

// Everything that a wallet tells, as one text: "change 70, spend 30, ".
template <class Wallet>
class WalletDiary {
 public:
  explicit WalletDiary(const Wallet& wallet) {
    Note(wallet.OnChange, "change");
    Note(wallet.OnEarn, "earn");
    Note(wallet.OnEarnSilent, "silent earn");
    Note(wallet.OnSpend, "spend");
    Note(wallet.OnSpendSilent, "silent spend");
    Note(wallet.OnUndo, "undo");
    Note(wallet.OnUndoSilent, "silent undo");
    Note(wallet.OnSpendFail, "missing");
  }
  std::string text;

 private:
  void Note(const auto& event, const char* what) {
    // The first argument is the amount; the rest, such as the source of an earning, is ignored.
    // The handler holds this, so a diary must stay where it was built.
    subscriptions_ += event.Subscribe([this, what](const auto& amount, const auto&...) {
      text += fmt::format("{}{} {}", text.empty() ? "" : ", ", what, static_cast<int>(amount));
    });
  }
  Subscriptions subscriptions_;
};

}  // namespace

// A refused spending tells only what is missing, 120 - 100 = 20, and its silent form tells
// nothing. An undo takes the amount out as a spending and then reports itself, so 30 gives three
// entries, while an undo of 0 gives only its own. Negative spendings and earnings leave the
// balance at 100 and raise no event.
TEST(Wallet, ChangesAndTellsExactlyWhatWasAskedFor) {
  using W = IntCurrencyWallet;
  const struct {
    std::function<bool(W&)> deed;
    bool succeeds;
    int balance;
    const char* told;
  } cases[] = {
      {[](W& w) { return w.Spend(120); }, false, 100, "missing 20"},
      {[](W& w) { return w.SpendSilent(120); }, false, 100, ""},
      {[](W& w) { return w.Spend(100); }, true, 0, "change 0, spend 100"},
      {[](W& w) { return w.Spend(-5); }, true, 100, ""},
      {[](W& w) { return w.Undo(30); }, true, 70, "change 70, spend 30, undo 30"},
      {[](W& w) { return w.UndoSilent(30); }, true, 70,
       "change 70, silent spend 30, silent undo 30"},
      {[](W& w) { return w.Undo(0); }, true, 100, "undo 0"},
      {[](W& w) { return w.Undo(101); }, false, 100, "missing 1"},
      {[](W& w) { return w.Earn(5, kFromNowhere), true; }, true, 105, "change 105, earn 5"},
      {[](W& w) { return w.EarnSilent(5, kFromNowhere), true; }, true, 105,
       "change 105, silent earn 5"},
      {[](W& w) { return w.Earn(-5, kFromNowhere), true; }, true, 100, ""},
      {[](W& w) { return w.ResetWallet(), true; }, true, 0, "change 0"},
  };
  for (const auto& each : cases) {
    // Built anew for each case, since the wallet writes into it and the next case counts on 100
    // again.
    CurrencyData<int> data = {100, 100};
    W wallet(data, CurrencyType::Soft);
    const WalletDiary diary(wallet);
    EXPECT_EQ(each.deed(wallet), each.succeeds) << each.told;
    EXPECT_EQ(data.current, each.balance) << each.told;
    EXPECT_EQ(diary.text, each.told);
  }
}

// One number starts one short of INT_MAX and the other at 10. Adding INT_MAX would overflow both,
// yet each stops at the limit.
TEST(Wallet, StopsAtTheLargestNumber) {
  CurrencyData<int> data = {INT_MAX - 1, 10};
  IntCurrencyWallet wallet(data, CurrencyType::Hard);
  wallet.Earn(INT_MAX, kFromNowhere);
  EXPECT_EQ(data, (CurrencyData<int>{INT_MAX, INT_MAX}));
}

// Unlike the int wallet, this one tells a shortage even when the spending is silent, and it
// refuses a negative amount, with -5 - 100 = -105 as what is missing. An amount a trace above the
// balance still passes.
TEST(Wallet, OfLargeNumbersHasRulesOfItsOwn) {
  const struct {
    double spent;
    bool succeeds;
    const char* told;
  } cases[] = {{30, true, "change 70, silent spend 30"},
               {0, true, ""},
               {100.04, true, "change 0, silent spend 100"},  // the same digits as it holds
               {120, false, "missing 20"},
               {-5, false, "missing -105"}};
  for (const auto& each : cases) {
    CurrencyData<Number> data = {Number(100), Number(100)};
    NumberCurrencyWallet wallet(data, CurrencyType::Soft);
    const WalletDiary diary(wallet);
    EXPECT_EQ(wallet.Spend(Number(each.spent), {}, true), each.succeeds) << each.spent;
    EXPECT_EQ(diary.text, each.told);
  }
}

TEST(Wallets, GiveTheStartingGemsOnceAndARaiseOnlyToThoseWhoHaveFewer) {
  TestPurse first;
  EXPECT_EQ(first.Gems().Current(), 50);
  EXPECT_TRUE(first.Gems().Spend(20));

  // Takes over the save of the first, where 50 are already recorded as given, so starting again
  // adds nothing to the 30.
  TestPurse second(first.Close());
  EXPECT_EQ(second.Gems().Current(), 30);
  second.gemSettings.Set({.initialHardCurrency = 80});
  EXPECT_EQ(second.Gems().Current(), 60);

  second.Gems().Earn(40, kFromNowhere);
  second.gemSettings.Set({.initialHardCurrency = 90});
  EXPECT_EQ(second.Gems().Current(), 100);
  // The raise to 90 met 100 gems, so neither the balance nor this record moved.
  EXPECT_EQ(second.save.player.initialHardCurrencyEarned, 80);
}

TEST(Wallets, KeepCoinsForEachMapAndGemsForAll) {
  TestPurse purse;
  AbsoluteCurrency(purse.wallets, 7, CurrencyType::Soft, MapId::Map2).Earn(kFromNowhere);
  // The map named here makes no difference for gems: 8 of the 50 leave the shared wallet, which is
  // saved under the invalid map with 42, while totalEarned stays at 50.
  EXPECT_TRUE(AbsoluteCurrency(purse.wallets, 8, CurrencyType::Hard, MapId::Map1).Spend());
  EXPECT_EQ(purse.Coins().Current(), 0);
  purse.wallets.HandleGameContextChange(MapId::Map2);
  EXPECT_EQ(purse.Coins().Current(), 7);
  EXPECT_THAT(ToJson(purse.save.player),
              HasSubstr(R"("invalid":{"hard":{"totalEarned":50,"current":42}})"));
}

TEST(WalletReports, FollowCoinsAndGemsOfTheMapThatIsPlayed) {
  TestPurse purse;
  const PlaytimeWalletListener listener(purse.wallets, purse.playtime);
  purse.Coins().Earn(1000, kFromNowhere);  // before any map was announced
  purse.wallets.HandleGameContextChange(MapId::Map0);
  purse.wallets.HandleGameContextChange(MapId::Map1);
  CurrencyFlowManagerModel flow(purse.wallets, purse.ads);
  flow.Initialize();

  // The 500 go to a map that was left behind and the 3 to a currency that is not followed, so
  // neither may show up below. The silent 25 are counted, the refused 1000 are not.
  purse.wallets.GetSoftCurrencyWallet(MapId::Map0).Earn(500, kFromNowhere);
  purse.wallets.GetActiveWalletByCurrencyId(CurrencyType::Ad).Earn(3, kFromNowhere);
  purse.Coins().EarnSilent(25, kFromNowhere);
  EXPECT_TRUE(purse.Gems().Spend(10));
  EXPECT_FALSE(purse.Gems().Spend(1000));
  purse.playtime.SendAnalytics({}, 0, 0);

  EXPECT_THAT(purse.ads.tracked, ElementsAre("virtual_resource_transaction 25 COINS",
                                             "virtual_resource_transaction -10 GEMS"));
  EXPECT_THAT(purse.analytics.events,
              Contains(HasSubstr(R"({"sc_earned_main":25,"hc_earned_main":0,)")));
  EXPECT_THAT(purse.analytics.events,
              Contains(HasSubstr(R"({"sc_spent_main":0,"hc_spent_main":10,)")));
}

// What costs 0 leaves no event, and 3 of the ad currency go out under the sc names.
TEST(WalletReports, TellWhatWasBoughtUnlessItWasFree) {
  TestPurse purse;
  purse.spending.LogPurchase(CurrencySpentSource::Bubble, CurrencyType::Hard, 0);
  purse.spending.LogPurchase(CurrencySpentSource::FlashSale, CurrencyType::Hard, 50);
  purse.spending.LogPurchase(CurrencySpentSource::DailySale, CurrencyType::Ad, 3);
  using testing::StartsWith;
  EXPECT_THAT(purse.analytics.events,
              ElementsAre(StartsWith(R"(transaction_hc {"source_name":"FlashSale","hc_cost":50,)"),
                          StartsWith(R"(transaction_hc_FlashSale {"hc_paid":50,)"),
                          StartsWith("spend_virtual_currency"),
                          StartsWith(R"(transaction_sc {"source_name":"DailySale","sc_cost":3,)"),
                          StartsWith(R"(transaction_sc_DailySale {"sc_paid":3,)")));
}
