/*
 * Changes a running game from the "Gameplay" rows of the debug panel: sales, tutorials, time,
 * wallets, energy, level and boards. GameplayOptionsDoor puts GameplayChoices into the application
 * scope and hands over AddGameplayRows, which fills one DebugOptions for a map and gives it to
 * MapOptions. The rows keep callbacks that capture the map scope by reference and look up their
 * models when they are read or pressed, so they must not outlive that map. The reset functions for
 * the sales write stored data only, while most others go through the models.
 */
#include <algorithm>
#include <cstdlib>

#include "base/feature.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/board_context_data_provider.h"
#include "board/cells/first_board_settings.h"
#include "catalog/board_item_settings_provider.h"
#include "devtools/gameplay_options/skip_tutorials.h"
#include "devtools/map_options.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/level/level_data.h"
#include "economy/level/level_settings.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "hud/view/persistent_ui_controller.h"
#include "items/generators/source_item_drop_injector.h"
#include "items/generators/source_refresh_model.h"
#include "persistence/game_context_data.h"
#include "persistence/game_reload.h"
#include "persistence/game_save_data.h"
#include "persistence/player_data.h"
#include "shop/sales/flash_sale_refresher.h"
#include "shop/shop_data.h"
#include "toolkit/clocks.h"

namespace {

constexpr int kMainBoard = 0;
constexpr int kEventBoard = 1;
// The key of the one injection made here. Both drop buttons use it, so that the second takes away
// what the first has set.
constexpr int kInjection = 0;
constexpr int kInjectedItem = 107000;
constexpr int kEventBoardItem = 206001;

// What the developer has chosen stays while the program runs.
struct GameplayChoices {
  CurrencyType currencyType = {};
  int giveExperienceAmount = {};

  // AddFields makes rows of these entries, and AddGameplayRows finds them again by the same names.
  // An entry that is renamed here must be renamed there too.
  static constexpr auto fields =
      Fields(Field{"CurrencyType", &GameplayChoices::currencyType},
             Field{"GiveExperienceAmount", &GameplayChoices::giveExperienceAmount});
};

// The shop data is that of Map0, whichever map the scope belongs to.
ShopData& FirstMapShop(Scope& map) {
  return map.Get<IGameContextDataProvider>()
      .GetOrCreateGameContextData(MapId::Map0)
      .shopData.OrNew();
}

// Empties the marked families, sets the four reset times back to their default value and both
// counters to zero. Only the stored data changes: no refresher is called from here.
void ResetFlashSale(Scope& map) {
  FlashShopData& sale = FirstMapShop(map).flashShopData;
  sale.markedItemFamilies = {};
  sale.markedItemFamilyResetData.nextResetTime = {};
  sale.refreshCurrencyResetData.nextResetTime = {};
  sale.refreshAdResetData.nextResetTime = {};
  sale.saleRefreshData.nextResetTime = {};
  sale.currencyRefreshCount = 0;
  sale.adPurchaseCount = 0;
}

// Works like ResetFlashSale on the three reset times of the daily sale, which has no marks or
// counters to clear here.
void ResetDailySale(Scope& map) {
  DailyShopData& sale = FirstMapShop(map).dailyShopData;
  sale.saleRefreshData.nextResetTime = {};
  sale.refreshAdResetData.nextResetTime = {};
  sale.refreshCurrencyResetData.nextResetTime = {};
}

// The currency is looked up at each call, so the "Currency" row reads and writes another wallet as
// soon as "CurrencyType" is changed.
ICurrencyWalletModel& ChosenWallet(Scope& map) {
  return map.Get<IWalletsProvider>().GetActiveWalletByCurrencyId(
      map.Get<GameplayChoices>().currencyType);
}

// Reaches the amount through a difference, spent or earned. With 50 in the wallet, a target of 20
// spends 30 and a target of 80 earns 30.
void SetCurrency(Scope& map, int amount) {
  ICurrencyWalletModel& wallet = ChosenWallet(map);
  const int current = wallet.Current();
  // A negative target counts as zero: with 50 in the wallet, -5 spends 50 and not 55.
  if (amount < current) {
    (void)wallet.SpendSilent(current - std::max(amount, 0));
  } else {
    wallet.EarnSilent(amount - current, CurrencyEarnSource::Hack);
  }
}

// Turns the target into a difference as SetCurrency does: from 30 to 100 it adds 70, from 100 to
// 30 it consumes 70. The bars are updated at the end, after the model has its new value.
void SetEnergy(Scope& map, int amount) {
  auto& energy = map.Get<IEnergyModel>();
  const int current = energy.CurrentEnergy();
  if (amount < current) {
    (void)energy.Consume(current - amount);
  } else {
    energy.Add(amount - current, EnergyRestoreSource::Passive);
  }
  map.Get<PersistentUIController>().ImmediateUpdate();
}

// The last point is earned, so that the game looks at the level anew.
void SetExperience(Scope& map, int experience) {
  // For a target of 250 the field holds 249 until the model adds the last point. The field is
  // written past the model, so the order of these two lines matters.
  map.Get<PlayerData>().level->experience = experience - 1;
  map.Get<ILevelModel>().AddExperience(1);
  map.Get<PersistentUIController>().ImmediateUpdate();
}

void SetLevel(Scope& map, int level) {
  // The level is held between 1 and the highest one: with a maximum of 40, 0 becomes 1 and 99
  // becomes 40. The experience keeps its value, but is set again through SetExperience so that the
  // model and the bars take up the new level.
  LevelData& data = *map.Get<PlayerData>().level;
  data.level = std::clamp(level, 1, map.Get<ILevelModel>().MaxLevel());
  SetExperience(map, data.experience);
}

// Gives the "Experience" row its upper limit. Objectives of 10, 20 and 30 make 60; an empty list
// makes 0, which still leaves the row a valid range of 1 to 1.
int ExperienceOfAllLevels(Scope& map) {
  const auto settings = map.Get<ISettings<LevelProgressionSettings>>().Value();
  int sum = 0;
  for (const LevelSettings& level : settings->levels) sum += level.experienceObjective;
  return sum;
}

// Adds just the points that are missing and then upgrades: with an objective of 100 and 30 points,
// 70 are added. The points must come first, so that the objective is met when Upgrade is called.
// At the highest level nothing happens.
void LevelUp(Scope& map) {
  auto& level = map.Get<ILevelModel>();
  if (level.IsMaxLevel()) return;
  level.AddExperience(level.ExperienceObjective() - level.Experience());
  level.Upgrade();
}

// The uses of ads are kept in three places, the item sources, the flash sale and the energy, and
// one button resets them together.
void ResetAdUses(Scope& map) {
  map.Get<ISourceRefreshModel>().ResetAdUses();
  map.Get<FlashSaleRefresher>().ResetAdUses();
  map.Get<IEnergyModel>().ResetAdCost();
}

// The cells of the board that is loaded stand on its data.
void RemoveEventConfigs(Scope& map) {
  // The settings of the event board are unsubscribed in either case. Its context data is removed
  // only when another board is active.
  const bool isLoaded = map.Get<ActiveBoardChangeNotifier>().ActiveBoard() == kEventBoard;
  map.Get<IBoardItemSettingsProvider>().UnsubscribeBoardSettings(kEventBoard);
  map.Get<FirstBoardSettingsProvider>().UnsubscribeBoardSettings(kEventBoard);
  if (!isLoaded) map.Get<BoardContextDataProvider>().RemoveBoardContextData(kEventBoard);
}

void AddSales(DebugOptions& rows, Scope& map) {
  rows.AddButton("ResetFlashSale", [&map] { ResetFlashSale(map); }).order = 0;
  rows.AddButton("ResetDailySale", [&map] { ResetDailySale(map); }).order = 1;
  rows.AddButton("SkipTutorial",
                 [&map] {
                   // SkipTutorials only changes the save, so the reload must follow it for the
                   // game to take up the change.
                   SkipTutorials(map);
                   map.Get<IGameReload>().Reload();
                 })
      .order = 2;
}

void AddPurse(DebugOptions& rows, Scope& map) {
  rows.AddValue<int>(
          "Currency", [&map] { return ChosenWallet(map).Current(); },
          [&map](int amount) { SetCurrency(map, amount); })
      .order = 9;
  DebugOption& energy = rows.AddValue<int>(
      "Energy", [&map] { return map.Get<IEnergyModel>().CurrentEnergy(); },
      [&map](int amount) { SetEnergy(map, amount); });
  energy.order = 10;
  // The range belongs to this row alone. RechargeEnergy calls SetEnergy directly with MaxEnergy,
  // whatever that is.
  energy.range = {1, 200};
  rows.AddButton("RechargeEnergy", [&map] { SetEnergy(map, map.Get<IEnergyModel>().MaxEnergy()); })
      .order = 10;
  rows.AddButton("ResetEnergyCost",
                 [&map] {
                   map.Get<IEnergyModel>().ResetCurrencyCost();
                   map.Get<IEnergyModel>().ResetAdCost();
                 })
      .order = 10;
}

void AddLevel(DebugOptions& rows, Scope& map) {
  rows.AddValue<int>(
          "Level", [&map] { return map.Get<ILevelModel>().Level(); },
          [&map](int level) { SetLevel(map, level); })
      .order = 11;
  rows.AddButton("LevelUp", [&map] { LevelUp(map); }).order = 11;
  rows.AddValue<int>(
          "Experience", [&map] { return map.Get<ILevelModel>().Experience(); },
          [&map](int experience) {
            // With objectives that sum to 60, an entry of 500 becomes 61 and an entry of 0 becomes
            // 1. The lower limit keeps SetExperience from storing a negative number before it adds
            // the last point.
            SetExperience(map, std::clamp(experience, 1, ExperienceOfAllLevels(map) + 1));
          })
      .order = 12;
  rows.AddButton("GiveExperience",
                 [&map] {
                   // The amount is 0 until the developer chooses one. It is raised to 1, so that
                   // SetExperience stores 0 and not -1 before the last point.
                   SetExperience(map, std::max(map.Get<GameplayChoices>().giveExperienceAmount, 1));
                 })
      .order = 15;
}

void AddBoards(DebugOptions& rows, Scope& map) {
  rows.AddButton("ResetAdUses", [&map] { ResetAdUses(map); }).order = 18;
  rows.AddButton("InjectDrops",
                 [&map] {
                   // The callback ignores the item type it is given and answers with the same item
                   // each time.
                   map.Get<SourceItemDropInjector>().SubscribeInjection(
                       kInjection, [](BoardItemType) { return kInjectedItem; });
                 })
      .order = 27;
  rows.AddButton("RemoveInjectedDrops",
                 [&map] { map.Get<SourceItemDropInjector>().UnsubscribeInjection(kInjection); })
      .order = 27;
  rows.AddButton("ChangeToMainBoard",
                 [&map] { map.Get<IBoardChangeModel>().TryChangeBoard(kMainBoard); })
      .order = 28;
  rows.AddButton("ChangeToAlternativeBoard",
                 [&map] { map.Get<IBoardChangeModel>().TryChangeBoard(kEventBoard); })
      .order = 28;
  rows.AddButton("RemoveEventConfigs", [&map] { RemoveEventConfigs(map); }).order = 29;
  rows.AddButton("GrantItemForDifferentBoardInventory",
                 [&map] {
                   // The item is addressed to the event board, whichever board is active at the
                   // moment.
                   map.Get<IRewardManagerModel>().GrantReward(
                       GenericRewardSettings::CreateItemRewardSettings(kEventBoardItem, 1), false,
                       RewardType::Other, RewardSource::Event, kEventBoard);
                 })
      .order = 30;
}

void AddGameplayRows(Scope& map) {
  DebugOptions rows("Gameplay");
  AddSales(rows, map);
  DebugOption& timeScale = rows.AddValue<float>(
      "TimeScale", [&map] { return map.Get<ITimeProvider>().TimeScale(); },
      [&map](float scale) { map.Get<ITimeProvider>().SetTimeScale(scale); });
  timeScale.order = 7;
  timeScale.range = {0.1, 100};
  // This must come before the two lookups by name below, which set the order of the rows it makes.
  rows.AddFields(map.Get<GameplayChoices>());
  rows["CurrencyType"].order = 8;
  rows["GiveExperienceAmount"].order = 14;
  AddPurse(rows, map);
  AddLevel(rows, map);
  AddBoards(rows, map);
  // The rows are moved away here, so whatever belongs to this group must be added before.
  MapOptions::Of(map).Show(std::move(rows), DebugPlace::First);
}

}  // namespace

// The choices live in the application scope and so outlast a map, while the rows are built anew
// for each one.
Feature GameplayOptionsDoor() {
  return {.application = [](Scope& application) { application.Add<GameplayChoices>(); },
          .mapUiControllers = AddGameplayRows};
}
