#pragma once

#include <optional>

#include "board/changes/board_actions.h"
#include "config/settings.h"

class BoardFlights;
class BoardItemGenerator;
class EmptyEntryFinder;
struct ScissorSettings;

// Scissors that are dropped on an item cut it into two of the level below.
class IScissorItemManagerModel {
 public:
  virtual ~IScissorItemManagerModel() = default;

  // False: refused, nothing changed.
  virtual bool CutItem(BoardEntryModel& origin, BoardEntryModel& destination) = 0;

  Event<EntryWay> OnCutItemSuccessful;                // from the cut to each piece
  Event<EntryWay, ScissorUsageResult> OnCutFinished;  // from the scissors' cell to the cut
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class ScissorItemManagerModel final : public IScissorItemManagerModel {
 public:
  ScissorItemManagerModel(const ISettings<ScissorSettings>& settings,
                          const EmptyEntryFinder& finder, BoardItemGenerator& generator,
                          BoardActions& actions, BoardFlights& flights)
      : settings_(settings),
        finder_(finder),
        generator_(generator),
        actions_(actions),
        flights_(flights) {}

  bool CutItem(BoardEntryModel& origin, BoardEntryModel& destination) override;

 private:
  std::optional<ToastNotificationType> RefuseCut(const BoardItemModel& target, int charges) const;
  void Cut(const EntryWay& way);
  EntryRef LayPiece(int itemId, const EntryRef& cut);

  const ISettings<ScissorSettings>& settings_;
  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  BoardFlights& flights_;
};
