/*
 * Declares a ticket with a reward tile and a button, and the controller that places it in the
 * energy popup. The controller reads the energy and event models to decide whether to show the
 * offer, and acts on the popup and the event only after a click. All that it is given is held by
 * reference and must outlive it.
 */
#pragma once

#include "events/almanac/almanac_model.h"
#include "toolkit/lazy.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "ui/view/widgets/item_product_ui_view.h"

class ActiveBoardChangeNotifier;
class BoardItemDatabase;
class EnergyRecoveryUIController;
class EnergyRecoveryUIView;
class IEnergyModel;
class ZidezadePassEditions;

// In the popup that sells energy: the way to the Hardback edition.
class EnergyTicketUIView : public View {
 public:
  using View::View;

  Part<ItemProductUIView> reward{*this, "reward"};
  Part<ColoredButtonUI> ticketButton{*this, "ticketButton"};
};

// Refreshes on the popup's opening alone, so a change while the popup is open shows the next time.
class EnergyTicketUIController {
 public:
  EnergyTicketUIController(ZidezadePassEventModel& almanac, const ZidezadePassEditions& editions,
                           const IEnergyModel& energy, EnergyRecoveryUIController& popup,
                           const ILazy<Ref<EnergyRecoveryUIView>>& popupView,
                           const BoardItemDatabase& pictures,
                           const ActiveBoardChangeNotifier& boards)
      : almanac_(almanac),
        editions_(editions),
        energy_(energy),
        popup_(popup),
        popupView_(popupView),
        pictures_(pictures),
        boards_(boards) {}

  void Initialize();

 private:
  void SyncView();

  ZidezadePassEventModel& almanac_;
  const ZidezadePassEditions& editions_;
  const IEnergyModel& energy_;
  EnergyRecoveryUIController& popup_;
  // Asked for its value in SyncView, not on construction.
  const ILazy<Ref<EnergyRecoveryUIView>>& popupView_;
  const BoardItemDatabase& pictures_;
  const ActiveBoardChangeNotifier& boards_;
  // Empty until the offer is first shown.
  Ref<EnergyTicketUIView> view_;
  Subscriptions subscriptions_;
};
