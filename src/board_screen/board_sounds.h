/*
 * Declares the object that voices what happens on the open board. It keeps the board, the sounds
 * model and its subscriptions as members, while the other models are only taken by the
 * constructor. The board and the sounds model are held by reference, so both must outlive it.
 */
#pragma once

#include <string>

#include "base/event.h"

class BoardInputManagerModel;
class IBoardChangeNotifierModel;
class IBoardModel;
class IInfiniteEnergyItemManagerModel;
class ISoundEffectsModel;
class ITimeBoosterModel;
class ItemSelectionModel;
class SourceRewardModel;

// The sounds of the open board. Merges, drops and sales play their own.
class BoardSounds {
 public:
  BoardSounds(const IBoardModel& board, const IBoardChangeNotifierModel& changes,
              const BoardInputManagerModel& input, const ItemSelectionModel& selection,
              const ITimeBoosterModel& timeBooster, const IInfiniteEnergyItemManagerModel& tea,
              const SourceRewardModel& newGenerators, ISoundEffectsModel& sounds);

 private:
  void Play(const std::string& sound);

  const IBoardModel& board_;
  ISoundEffectsModel& sounds_;
  Subscriptions subscriptions_;
};
