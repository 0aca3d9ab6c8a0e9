/*
 * Gives tests a running game and names for the items they use. A test makes a TestItems, may
 * change settings, calls Start, and then acts through cells, taps and passing time. The save that
 * Close returns can be passed to a second TestItems to play a restart.
 */
#pragma once

#include <functional>
#include <stdexcept>
#include <vector>

#include "board/testing/test_board.h"
#include "items/item_parts.h"
#include "ui/toast_notification_type.h"

// Items that tests often need.
struct Items {
  static constexpr int kBucket = 100001, kToolbox = 100002, kToolCabinet = 100003, kBeaver = 100005;
  static constexpr int kBolt = 101000, kScrewdriver = 101001, kWrench = 101002, kHammer = 101003;
  static constexpr int kToolSet = 101007, kFirefly = 102000, kCandle = 102001, kTorch = 102003;
  static constexpr int kBasket = 103002, kHen = 112002, kEgg = 113000;
  static constexpr int kBoat = 114002, kHook = 115001, kRod = 115002, kPinata = 117000;
  static constexpr int kHandbag = 200000, kBriefcase = 200001, kSuitcase = 200002;
  static constexpr int kPaperBags = 201000, kScissors = 202000, kCrab = 202001;
  static constexpr int kMirror = 203000, kPeacock = 203001, kStopwatch = 204000;
  static constexpr int kFlute = 205000, kDrum = 205001, kPresent = 206000, kTea = 604000;
  static constexpr int kGem = 900000, kCoin = 901000, kEnergy = 902000;
};

// The real board with every kind of item at work, and the game's settings.
class TestItems : public TestBoard {
 public:
  explicit TestItems(BoardSave from = {});

  void Start();

  template <class Part>
  Part& PartAt(Vec2Int cell) {
    Part* part = PartOn<Part>(At(cell));
    // A wrong cell or item fails here with a message instead of handing out a null reference.
    if (part == nullptr) throw std::logic_error("The cell holds no item of that kind");
    return *part;
  }
  template <class T>
  void Change(const std::function<void(T&)>& change) {  // a setting
    // Copies the value, changes the copy and sets it whole, so the settings in use are not altered
    // halfway.
    T value = *Settings<T>().Value();
    change(value);
    Settings<T>().Set(value);
  }
  BoardItemModel& PutBubble(Vec2Int cell, int itemId, DynamicCostType costType = {});  // 4 gems

  void Use(Vec2Int cell);  // selects it if need be, and taps it
  void Pass(double minutes) { purse.Pass(TimeSpan::FromMinutes(minutes)); }  // as one frame
  int Charges(Vec2Int cell);
  int Gems() { return purse.Gems().Current(); }
  int Energy() { return purse.energy.CurrentEnergy(); }

  std::vector<ToastNotificationType> refusals;

 private:
  // Declared after refusals, so it is destroyed first and no callback writes to a list that is
  // gone.
  Subscriptions subscriptions_;
};
