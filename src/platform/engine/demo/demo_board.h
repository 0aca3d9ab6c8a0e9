#pragma once

#include <string>
#include <vector>

#include "platform/engine/demo/demo_cell.h"
#include "platform/engine/demo/demo_counter.h"
#include "platform/engine/demo/demo_order.h"
#include "platform/engine/motion/bursts.h"
#include "platform/engine/scene/view.h"

class Engine;
class Templates;

// A full board screen, as large as the game's: the engine's example and what its benchmarks
// measure. Drop an item on its equal, and they become the next one.
class DemoBoard : public View {
 public:
  using View::View;

  static constexpr int kColumns = 7;
  static constexpr int kRows = 9;
  static constexpr int kReward = 30;  // stars for a merge

  DemoCell& Cell(int row, int column) const { return *cells_.at(row * kColumns + column); }

  void OnCreated() override;

 private:
  void CreateCells();
  void Select(DemoCell& cell);
  void Drop(DemoCell& from, Vec2 at);
  void Merge(DemoCell& from, DemoCell& to, std::string_view next);

  Part<DemoCounter> energy_{*this, "energy"};
  Part<DemoCounter> coins_{*this, "coins"};
  Part<DemoCounter> gems_{*this, "gems"};
  Part<DemoCounter> stars_{*this, "stars"};
  Part<DemoOrder> tully_{*this, "tully"};
  Part<DemoOrder> pell_{*this, "pell"};
  Part<DemoOrder> quince_{*this, "quince"};
  Part<DemoOrder> fenn_{*this, "fenn"};
  Part<Object> grid_{*this, "cells"};
  Part<Image> infoItem_{*this, "infoItem"};
  Part<Text> infoName_{*this, "infoName"};
  Part<Text> infoLevel_{*this, "infoLevel"};
  Part<Text> infoText_{*this, "infoText"};
  Part<Bursts> reward_{*this, "reward"};
  std::vector<Ref<DemoCell>> cells_;
  Ref<DemoCell> selected_;
  std::string merged_;
  int starsAfterwards_ = 0;
};

// Tells the engine of the demo's views and opens its board.
DemoBoard& OpenDemo(Engine& engine);
