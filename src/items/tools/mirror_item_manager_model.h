#pragma once

#include <optional>

#include "board/input/confirmations.h"
#include "config/settings.h"

class BoardActions;
class BoardFlights;
class BoardItemGenerator;
class MirrorItemModel;
struct MirrorSettings;

// A mirror that is dropped on an item raises it by one level, once the player has said yes.
class IMirrorItemManagerModel {
 public:
  virtual ~IMirrorItemManagerModel() = default;

  // True: the player is being asked. Nothing has changed yet.
  [[nodiscard]] virtual bool TryEvolveItem(BoardEntryModel& origin,
                                           BoardEntryModel& destination) = 0;

  Event<EntryRef> OnItemEvolved;  // when he is asked, and again when it is done
  Event<MirrorUse> OnMirrorCancelled;
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class MirrorItemManagerModel final : public IMirrorItemManagerModel {
 public:
  MirrorItemManagerModel(const ISettings<MirrorSettings>& settings, BoardItemGenerator& generator,
                         BoardActions& actions, BoardFlights& flights,
                         MirrorConfirmationModel& confirmation);

  [[nodiscard]] bool TryEvolveItem(BoardEntryModel& origin, BoardEntryModel& destination) override;

 private:
  std::optional<ToastNotificationType> RefuseUse(const MirrorItemModel& mirror,
                                                 const BoardItemModel& target) const;
  void Evolve(const MirrorUse& use);
  void Cancel(const MirrorUse& use);

  const ISettings<MirrorSettings>& settings_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  BoardFlights& flights_;
  MirrorConfirmationModel& confirmation_;
  Subscriptions subscriptions_;
};
