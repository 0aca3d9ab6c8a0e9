#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "board/testing/test_board.h"
#include "orders/order_manager_model.h"
#include "quests/testing/no_quests.h"

// The real orders with the game's settings, on a real board that is empty at first, without a bar.
//
//   TestOrders orders;
//   orders.Edit<OrderConfigSettings>([](auto& config) { config.minSlots = 0; });
//   orders.Start();
//   orders.Deliver(*orders.Shown().front());
class TestOrders {
 public:
  explicit TestOrders(BoardSave from = {});

  template <class T>
  void Edit(const std::function<void(T&)>& change) {
    T settings = *board.Settings<T>().Value();
    change(settings);
    board.Settings<T>().Set(std::move(settings));
  }
  void SkipScript();  // before the start; generated orders then come at once

  void StartBoard();  // items that are put on it now are there when the orders start
  void Start();
  BoardSave Close(TimeSpan away = {}) { return board.Close(away); }

  template <class T>
  T& Get() {
    return board.Get<T>();
  }
  IOrderManagerModel& Manager() { return Get<IOrderManagerModel>(); }
  OrderManagerData& Saved() { return *board.save.orderManagerData; }
  OrderDifficultySectionManagerData& Sections() {
    return *board.save.orderDifficultySectionManagerData;
  }
  std::vector<OrderPtr> Shown() { return Manager().ActiveOrders(); }
  std::vector<int> ShownIds();
  int Coins() { return board.purse.Coins().Current(); }

  Vec2Int Give(int itemId);  // on the first empty cell
  void GiveWhatIsMissing(const IOrderModel& order);
  bool Deliver(const IOrderModel& order);  // with whatever it takes
  void Pass(double seconds) { board.purse.Pass(TimeSpan::FromSeconds(seconds)); }

  void CompleteQuests(int count);  // up to so many in all
  void OfferQuest(int coins);

 private:
  struct Quests : NoQuests {
    QuestPtr ActiveQuest() const override { return active; }
    QuestPtr active;
  };

  void AddSettings();
  void AddNeighbours();

  Quests quests_;
  bool isBoardStarted_ = false;

 public:
  TestBoard board;
};
