/*
 * Writes down in an Account what the player gets and gives, as the game's models announce it. The
 * constructor subscribes to orders, quests, sales, events and the rest, whose currencies and
 * energy are booked as the signals come. Changes of things on a board are merely noted during the
 * frame, and EndFrame settles them with the snapshots from before and after it. It has to run at
 * the end of each frame with those two, or the notes are matched with the wrong cells. OnPaidFor
 * gives a payment a name by which it can be known again.
 */
#include "app/testing/books/bookkeeper.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "app/testing/test_game.h"
#include "board/active_board.h"
#include "board/cells/board_grid.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_settings.h"
#include "economy/level/level.h"
#include "events/almanac/almanac_model.h"
#include "events/dash/dash_event_model.h"
#include "events/findings/findings_event_model.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "features/surveys/user_feedback_model.h"
#include "items/encyclopedia/encyclopedia_model.h"
#include "items/event_boards/alternative_source.h"
#include "items/removal/item_remover.h"
#include "items/surprise_box/surprise_box_manager_model.h"
#include "liveops/kinds/collection/card_collection_progression.h"
#include "liveops/kinds/race/race_progression.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/reward_track.h"
#include "offers/cyclical_bundle_offer_model.h"
#include "options/game_global_settings.h"
#include "orders/order_manager_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "quests/choices/choice_model.h"
#include "quests/choices/choices_manager.h"
#include "quests/quest_manager.h"
#include "shop/products/iap_settings.h"
#include "shop/purchases/store_listener.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"
#include "shop/treasure/random_treasure_generator.h"
#include "shop/treasure/random_treasure_reward_purchase.h"

static int GoodOf(CurrencyType currency) { return currency == CurrencyType::Hard ? kGems : kCoins; }

// A good that was given but not got shows up as negative: 5 got and 7 given leave -2. The map is a
// copy, so FollowLoan may book while it walks over one.
Goods Account::Balance() const {
  Goods balance = got;
  for (const auto& [good, amount] : given) balance[good] -= amount;
  return balance;
}

Bookkeeper::Bookkeeper(TestGame& game, Account& account) : game_(game), account_(account) {
  HearOfOrders();
  HearOfTheStory();
  HearOfMornings();
  HearOfSurveys();
  HearOfFinds();
  HearOfEnergy();
  HearOfItems();
  HearOfPurchases();
  HearOfLiveEvents();
  HearOfTimedEvents();
  HearOfSales();
  HearOfEventBoards();
  // A loan may already be running when the game starts, and its families must be known before its
  // end is announced.
  FollowLoan();
}

void Bookkeeper::HearOfOrders() {
  subscriptions_ += game_.Get<IOrderManagerModel>().OnOrderRewarded.Subscribe(
      [this](const OrderPtr& order, const std::vector<GenericRewardSettings>& paid) {
        BookRewards(paid);
        OnPaidFor.Raise(NameOfOrder(order->Data()));
      });
  auto& special = game_.Get<SpecialOrdersNotifierModel>();
  subscriptions_ += special.OnStartSpecialOrderActCompleted.Subscribe(
      [this] { OnPaidFor.Raise(fmt::format("the loan of {}", lentFamilies_)); });
  // Merely marked here. FollowLoan takes the goods back at the end of the frame, when the changes
  // on the boards are booked and the balance is complete.
  subscriptions_ +=
      special.OnEndSpecialOrderActCompleted.Subscribe([this] { hasLoanEnded_ = true; });
}

void Bookkeeper::HearOfTheStory() {
  auto& quests = game_.Get<IQuestManagerModel>();
  subscriptions_ += quests.OnQuestRewarded.Subscribe([this, &quests](int id) {
    const QuestSettings quest = quests.TryGetQuestSettings(id).value();
    for (const CurrencyRewardSettings& price : quest.objectives) BookPrice(price, -1);
    BookRewards(quest.rewards);
    OnPaidFor.Raise(fmt::format("quest {}", id));
  });
  subscriptions_ +=
      game_.Get<ILevelModel>().OnLevelChange.Subscribe([this](int level, const auto& rewards) {
        BookRewards(rewards);
        OnPaidFor.Raise(fmt::format("level {}", level));
      });
  subscriptions_ +=
      game_.Get<IChoicesManagerModel>().OnDecisionTaken.Subscribe([this] { BookChoice(); });
}

void Bookkeeper::HearOfMornings() {
  const auto& mornings = game_.Get<DailyRewardsModel>();
  subscriptions_ += mornings.OnWeeklyRewardsCollected.Subscribe(
      [this, &mornings](const DailyRewardSettings& today) {
        BookRewards(today.rewards);
        for (const DailyRewardSettings& milestone : mornings.MonthlyRewards()) {
          // A milestone pays on the exact day: with 14 days collected the one of day 14 is added
          // to the reward of today, and on day 15 it no longer matches.
          if (milestone.day == mornings.TotalDays()) BookRewards(milestone.rewards);
        }
        OnPaidFor.Raise("the morning of " + game_.clock.Today().ToString());
      });
}

void Bookkeeper::HearOfSurveys() {
  subscriptions_ += game_.Get<UserFeedbackModel>().OnAnswered.Subscribe(
      [this](const UserFeedbackSettings& survey) {
        account_.Book(kGems, survey.hcReward);
        OnPaidFor.Raise(fmt::format("survey {}", survey.uid));
      });
}

void Bookkeeper::HearOfFinds() {
  auto& list = game_.Get<EncyclopediaModel>();
  subscriptions_ += list.OnRewardClaimed.Subscribe([this](int itemId, const auto& rewards) {
    BookRewards(rewards);
    OnPaidFor.Raise(fmt::format("find {}", itemId));
  });
  subscriptions_ += list.OnAllSectionRewardsClaimed.Subscribe(
      [this](int, const auto& rewards) { BookRewards(rewards); });
  subscriptions_ +=
      list.OnFinalRewardsClaimed.Subscribe([this](const auto& rewards) { BookRewards(rewards); });
}

// Only how much has come back by itself is taken on trust.
void Bookkeeper::HearOfEnergy() {
  auto& energy = game_.Get<IEnergyModel>();
  energy_ = energy.CurrentEnergy();
  // The step is what a passive return books below, so this signal has to come before
  // OnEnergyRestored. From 10 to 13 it notes 3 and remembers 13. The value read above makes the
  // first step right.
  subscriptions_ += energy.OnEnergyValueChanged.Subscribe(
      [this](int now) { energyStep_ = now - std::exchange(energy_, now); });
  subscriptions_ += energy.OnEnergyConsumed.Subscribe([this] { account_.Book(kEnergy, -1); });
  subscriptions_ += energy.OnEnergyRestored.Subscribe([this, &energy](EnergyRestoreSource source) {
    if (source == EnergyRestoreSource::Passive) account_.Book(kEnergy, energyStep_);
    if (source == EnergyRestoreSource::ActiveAds) {
      account_.Book(kEnergy, energy.RecoveryAdAmount());
    }
    // Other sources book nothing. A refill for gems adds the configured amount and costs what
    // RechargeCost says when the signal comes; at 0 it is announced as a payment, too.
    if (source != EnergyRestoreSource::ActiveCurrency) return;
    account_.Book(kEnergy, energy.Settings()->recoveryHCAmount);
    const int gems = energy.RechargeCost().Value();
    account_.Book(kGems, -gems);
    if (gems == 0) OnPaidFor.Raise("the refill of the lesson");
  });
}

void Bookkeeper::HearOfItems() {
  subscriptions_ += game_.Get<IBoardChangeNotifierModel>().OnEntriesChanged.Subscribe(
      [this](const EntryChanges& changes) {
        for (const EntryChangeData& change : changes) NoteChange(change);
      });
  subscriptions_ += game_.Get<RewardInventoryModel>().OnItemAdded.Subscribe([this](int id, bool) {
    // When a board has scrolled, what is added to the box in that frame is taken to come from the
    // board and not to be new. The mark lasts until BookEventBoards clears it.
    const bool hasOnlyMoved = !scrolled_.empty();
    const bool isItem = game_.Get<IBoardItemSettingsProvider>().Find(id) != nullptr;  // no envelope
    if (isItem && !hasOnlyMoved) account_.Book(id, 1);
  });
  subscriptions_ += game_.Get<IItemRemoverManager>().OnStorageEntryRemoved.Subscribe(
      [this](int id) { account_.Book(id, -1); });
  // Only the coins are booked here; the thing itself leaves, and returns when the sale is undone,
  // through NoteChange.
  subscriptions_ += game_.Get<ItemSaleManagerModel>().OnItemSold.Subscribe(
      [this](const auto&, int price) { account_.Book(kCoins, price); });
  subscriptions_ += game_.Get<ItemSaleManagerModel>().OnSaleUndone.Subscribe(
      [this](const auto&, int price) { account_.Book(kCoins, -price); });
  subscriptions_ += game_.Get<SurpriseBoxManagerModel>().OnRewardCollected.Subscribe(
      [this](const GenericRewardSettings& reward) { BookRewards({reward}); });
}

void Bookkeeper::HearOfPurchases() {
  subscriptions_ += game_.Get<IVantorelStoreListener>().OnPurchaseComplete.Subscribe(
      [this](const CompletePurchaseData& purchase) {
        const auto products = game_.Get<ISettings<ProductCatalogSettings>>().Value();
        for (const ProductSettings& product : products->iaps) {
          // Where the contents were chosen for him, they are all items.
          const bool isChosen =
              purchase.additionalData && purchase.additionalData->Contains(kItemsNote);
          // Chosen items are booked by OnItemAdded when they reach the reward box, so the payouts
          // of the product are passed over.
          if (product.id == purchase.productId && !isChosen) BookRewards(product.payouts);
        }
        OnPaidFor.Raise("transaction " + purchase.storeTransactionId.value());
      });
}

void Bookkeeper::HearOfLiveEvents() {
  const auto& events = game_.Get<LiveOpsManagerModel>();
  for (LiveOpsModel* event : events.RunningLiveOps()) HearOf(*event);
  subscriptions_ +=
      events.OnLiveOpsInstantiated.Subscribe([this](LiveOpsModel& event) { HearOf(event); });
}

void Bookkeeper::HearOf(LiveOpsModel& event) {
  if (auto* collection =
          dynamic_cast<LiveOpsCardCollectionProgressionModel*>(&event.Progression())) {
    HearOf(collection->Album(), event.Uid());
  }
  subscriptions_ += event.Interaction().OnRewardsCollected().Subscribe(
      [this, &event](const LiveOpsRewards& rewards) {
        BookRewards(rewards);
        const auto& progression = event.Progression();
        if (const auto* track =
                dynamic_cast<const LiveOpsSimpleRewardTrackProgressionModel*>(&progression)) {
          // The claimed steps are counted to give the payment its number: if three are claimed by
          // now, it is step 3.
          const auto paid = std::ranges::count_if(track->Rewards(),
                                                  [](const auto& step) { return step->Claimed(); });
          OnPaidFor.Raise(fmt::format("step {} of event {}", paid, event.Uid()));
        }
        if (const auto* contest =
                dynamic_cast<const LiveOpsContestProgressionModel*>(&progression)) {
          OnPaidFor.Raise(fmt::format("race {} of event {}", contest->CurrentRound(), event.Uid()));
        }
      });
}

void Bookkeeper::HearOfTimedEvents() {
  const auto hearOf = [this](const TrackEventModel& event) {
    subscriptions_ += event.OnRewardsGranted.Subscribe([this](const EventPayment& paid) {
      BookRewards(paid.rewards);
      OnPaidFor.Raise(fmt::format("side {} of step {} of event {}", static_cast<int>(paid.side),
                                  paid.rewardId, paid.eventId));
    });
  };
  hearOf(game_.Get<DashEventModel>());
  hearOf(game_.Get<ZidezadePassEventModel>());
  subscriptions_ +=
      game_.Get<FindingsEventModel>().OnDisplayEarnedItem.Subscribe([this](const FoundBox& box) {
        account_.Book(kGems, -box.priceInGems);
        BookRewards(box.rewards);
        OnPaidFor.Raise(fmt::format("box {} of event {}", box.number, box.eventId));
      });
}

void Bookkeeper::HearOf(CollectionAlbumModel& album, int uid) {
  subscriptions_ += album.OnPageRewarded.Subscribe([this, uid](const CollectionPageModel* page) {
    BookRewards(page->Rewards());
    OnPaidFor.Raise(fmt::format("page {} of album {}", page->PageNumber(), uid));
  });
  subscriptions_ += album.OnAlbumRewarded.Subscribe([this, &album, uid] {
    BookRewards(album.AlbumRewards());
    OnPaidFor.Raise(fmt::format("album {}", uid));
  });
}

// Things are booked when they reach the reward box.
void Bookkeeper::HearOfSales() {
  auto& dailySale = game_.Get<DailySaleModel>();
  subscriptions_ += dailySale.OnItemStockChanged.Subscribe([this, &dailySale](int itemId, int) {
    BookPrice(dailySale.GetCurrencyPrice(itemId).value(), -1);
  });
  auto& flashSale = game_.Get<FlashSaleModel>();
  subscriptions_ += flashSale.OnItemStockChanged.Subscribe([this, &flashSale](int itemId, int) {
    // Here a missing price is allowed, and nothing is booked for it; the item still counts when it
    // reaches the box.
    if (const auto* price = flashSale.GetCurrencyPrice(itemId)) BookPrice(*price, -1);
  });
  subscriptions_ += flashSale.Refresher().OnPaidInGems.Subscribe(
      [this](int gems) { account_.Book(kGems, -gems); });
  subscriptions_ += game_.Get<RandomTreasureRewardPurchase>().OnGranted.Subscribe(
      [this](const TreasureReward& treasure) {
        if (treasure.price) BookPrice(*treasure.price, -1);
        BookRewards({treasure.settings});
      });
}

// An order pays as many trips up the ladder as sweeps.
void Bookkeeper::HearOfEventBoards() {
  subscriptions_ += game_.Get<IOrderManagerModel>().OnOrderRewarded.Subscribe(
      [this](const OrderPtr& order, const auto&) {
        const auto& reward = order->Extras().boardEventReward;
        if (!reward || !reward->genericLiveOpsReward) return;
        const int dusters = reward->genericLiveOpsReward->eventPointsReward.value().amount;
        account_.Book(kTrips, dusters);
        account_.Book(kSweeps, dusters);
      });
  // The climb is only marked, since whether it costs a trip depends on a cell being filled, which
  // BookEventBoards looks up at the end of the frame.
  subscriptions_ += game_.Get<AlternativeSourceManagerModel>().OnSourceInteracted.Subscribe(
      [this](const auto&) { hasClimbed_ = true; });
}

void Bookkeeper::NoteChange(const EntryChangeData& change) {
  using enum EntryChangeType;
  if (!change.entry) return;
  const int board = game_.Get<ActiveBoardChangeNotifier>().ActiveBoard();
  const Vec2Int at = change.entry->Position();
  // Cells are numbered row by row as in Belongings: with 7 columns, x 2 and y 3 give 17. The board
  // is the one active now, so this has to run while the change happens.
  const Cell cell = {board, at.x * game_.Get<BoardGrid>().Columns() + at.y};
  if (change.changeType == BoardScrolling) scrolled_.insert(board);
  // These changes use up the old thing and may leave a new one, so the cell is noted on both
  // sides. A cell merged into loses its old thing and gains the result; one left empty adds
  // nothing.
  for (const auto type : {Merge, Remove, Sell, UndoSale, Collected, ScissorCut, MirrorEvolved,
                          BubbleExpired, BubblePurchased, AcceleratorDestroyed}) {
    if (change.changeType != type) continue;
    usedUp_.emplace(cell, type);
    filled_.insert(cell);
  }
  if (change.changeType == SourceGenerated || change.changeType == MergeReward) {
    filled_.insert(cell);
  }
}

void Bookkeeper::EndFrame(const Belongings& before, const Belongings& now) {
  Goods gone, come;
  // This must come first: it drops notes on boards that ended or scrolled, which would otherwise
  // be settled a second time below.
  BookEventBoards(before, now);
  for (const auto& [cell, how] : std::exchange(usedUp_, {})) {
    // The old snapshot tells what was used up, the new one what has come. Two noted cells that
    // held item 11, of which one now holds 12 and the other nothing, give 11 twice and 12 once.
    // What appeared and vanished within the frame is in neither.
    const Belongings::Thing& thing = before.boards.at(cell.first).cells.at(cell.second);
    thing.CountInto(gone);
    if (how == EntryChangeType::Collected) BookGift(thing.id, cell.first);
  }
  for (const auto& [board, cell] : std::exchange(filled_, {})) {
    if (now.boards.contains(board)) now.boards.at(board).cells.at(cell).CountInto(come);
  }
  for (const auto& [id, count] : gone) account_.Book(id, -count);
  for (const auto& [id, count] : come) account_.Book(id, count);
  // Last, because the return of a loan empties the balance of its goods, and the things of this
  // frame must be in it by then.
  FollowLoan();
}

// The ladder costs a trip when it brings something, an obstacle a sweep for each of its stages.
void Bookkeeper::BookEventBoards(const Belongings& before, const Belongings& now) {
  for (const auto& [id, board] : now.boards) {
    // Fetched while the board exists, so that CatalogOf can still answer from what it kept when
    // the event has ended and its things are paid for.
    if (id != 0) (void)CatalogOf(id);
  }
  const auto sweepsOn = [](const Belongings::Board& board) {
    int sweeps = 0;
    for (const Belongings::Thing& thing : board.cells) sweeps += thing.sweeps;
    return sweeps;
  };
  // A purse that has ended takes its rest along: 4 trips, 2 sweeps and 30 points left over are
  // booked as -4, -2 and -30.
  for (const auto& [id, purse] : before.eventPurses) {
    if (now.eventPurses.contains(id)) continue;
    Goods lost;
    purse.CountInto(lost);
    for (const auto& [good, amount] : lost) account_.Book(good, -amount);
  }
  for (const auto& [id, board] : now.boards) {
    if (before.boards.contains(id)) continue;
    Goods first;
    board.CountInto(first);
    for (const auto& [good, amount] : first) account_.Book(good, amount);
  }
  for (const auto& [id, board] : before.boards) {
    if (id == 0) continue;
    const auto found = now.boards.find(id);
    if (found == now.boards.end()) {  // all that lay there is paid for
      Goods lost;
      board.CountInto(lost);
      for (const auto& [good, amount] : lost) account_.Book(good, -amount);
      for (const Belongings::Thing& thing : board.cells) BookGift(thing.id, id);
      for (const int item : board.inRewardBox) BookGift(item, id);
      // These things have just been booked as gone, and EndFrame would take them away again.
      std::erase_if(usedUp_, [id](const auto& entry) { return entry.first.first == id; });
      continue;
    }
    const Belongings::Board& is = found->second;
    // Sweeps that were spent show as stages that things on the board have gained. An obstacle that
    // is used up takes its count with it, so its full number of stages is added: one of 3 stages
    // that had had 2 sweeps gives -2 + 3, thus 1.
    int sweeps = sweepsOn(is) - sweepsOn(board);
    for (const auto& [cell, how] : usedUp_) {
      if (cell.first != id) continue;
      const ItemRecord* item = CatalogOf(id).Find(board.cells.at(cell.second).id);
      if (item && (*item)->obstacle) sweeps += static_cast<int>((*item)->obstacle->stages.size());
    }
    account_.Book(kSweeps, -sweeps);
    const bool isFilled =
        std::ranges::any_of(filled_, [id](const Cell& cell) { return cell.first == id; });
    // The mark is cleared whether or not something was filled, so a climb that brought nothing is
    // not charged in a later frame.
    if (std::exchange(hasClimbed_, false) && isFilled) account_.Book(kTrips, -1);
    if (!scrolled_.contains(id)) continue;

    // What the new rows bring is taken on trust; nothing may be missing.
    std::erase_if(filled_, [id](const Cell& cell) { return cell.first == id; });
    Goods surplus;
    is.CountInto(surplus);
    board.CountInto(surplus, -1);
    // EndFrame will still subtract what was used up, so it is added back here. With 2 of an item
    // before, 3 now and 1 used up, the surplus is 3 - 2 + 1 = 2, and after EndFrame 1 remains.
    for (const auto& [cell, how] : usedUp_) {
      if (cell.first == id) board.cells.at(cell.second).CountInto(surplus);
    }
    // A negative surplus is not booked, so a thing lost in the scrolling stays in the balance.
    for (const auto& [good, amount] : surplus) account_.Book(good, std::max(amount, 0));
  }
  scrolled_.clear();
  // What lay there when an event ended was worth points, too, and they have gone with the others.
  if (now.eventPurses.empty()) account_.Book(kPoints, -account_.Balance()[kPoints]);
}

// The main board is looked up anew at each call. The catalog of an event's board is kept from the
// first time, as it is asked for even after the event has ended.
const ItemCatalog& Bookkeeper::CatalogOf(int boardId) {
  const auto known = catalogs_.find(boardId);
  if (known != catalogs_.end() && boardId != 0) return known->second;
  return catalogs_[boardId] = game_.Get<IBoardItemSettingsProvider>().GetItemsFromBoardId(boardId);
}

// What a collectible is worth.
void Bookkeeper::BookGift(int itemId, int boardId) {
  const ItemRecord* item = CatalogOf(boardId).Find(itemId);
  // A thing the catalog does not know, or one without a reward, ends here. That the thing itself
  // is gone is booked by the callers.
  if (!item || !(*item)->collectible || !(*item)->collectible->reward) return;
  const GenericRewardSettings& reward = *(*item)->collectible->reward;
  BookRewards({reward});
  const auto& points = reward.genericLiveOpsReward;
  if (points && points->eventProgressionReward) {
    account_.Book(kPoints, points->eventProgressionReward->amount);
  }
}

void Bookkeeper::BookPrice(const CurrencyRewardSettings& price, int sign) {
  // The sign is -1 for what he pays and 1 for what he gets: a price of 20 coins is booked as -20.
  account_.Book(GoodOf(price.currencyType), sign * price.currencyAmount);
}

// Items are booked when they reach the reward box. Upstairs nobody tells that the one below has
// got something.
void Bookkeeper::BookRewards(const std::vector<GenericRewardSettings>& rewards) {
  // On the main board an item is left to OnItemAdded, or it would count twice. On another it is
  // booked here with its quantity. Kinds beyond item, currency and energy are passed over.
  const bool isUpstairs = game_.Get<ActiveBoardChangeNotifier>().IsAlt();
  for (const GenericRewardSettings& reward : rewards) {
    if (reward.itemReward && isUpstairs) {
      account_.Book(reward.itemReward->id, reward.GetRewardQuantityOrDefault());
    }
    if (reward.currencyReward) BookPrice(*reward.currencyReward, 1);
    if (reward.energyReward) account_.Book(kEnergy, reward.energyReward->amount);
  }
}

void Bookkeeper::BookChoice() {
  const auto& decision = *game_.Get<IChoicesManagerModel>().ActiveChoice()->SelectedDecision();
  for (const OutcomeSettings& outcome : decision.decisionOutcomes) {
    if (outcome.reward) BookRewards({*outcome.reward});
    if (!outcome.setback || !outcome.setback->currencySetback) continue;
    const CurrencyRewardSettings& loss = *outcome.setback->currencySetback;
    // A loss is booked if he can bear the whole of it: with 30 coins a loss of 50 books nothing.
    // The balance is asked anew for each outcome, so a reward from an earlier one counts.
    if (account_.Balance()[GoodOf(loss.currencyType)] >= loss.currencyAmount) BookPrice(loss, -1);
  }
  const int quest = game_.Get<IQuestManagerModel>().ActiveQuestId().value();
  OnPaidFor.Raise(fmt::format("the choice of quest {}", quest));
}

// A special order takes back its generator and all that it has made, wherever they are kept.
void Bookkeeper::FollowLoan() {
  using Numbers = GameGlobalSettings::ItemSettings;
  // The old families are settled before the loop below may put those of a new loan in their place.
  // Booking the negative of the balance brings the goods of these families to 0.
  if (std::exchange(hasLoanEnded_, false)) {
    for (const auto& [good, amount] : account_.Balance()) {
      if (lentFamilies_.contains(Numbers::GetItemFamily(good))) account_.Book(good, -amount);
    }
  }
  for (const OrderPtr& order : game_.Get<IOrderManagerModel>().ActiveOrders()) {
    const OrderData& data = order->Data();
    if (!data.sourceId) continue;
    // The families stay known after the order is gone, because the end of the loan still needs
    // them.
    lentFamilies_ = {Numbers::GetItemFamily(*data.sourceId), data.productsFamily.value()};
  }
}
