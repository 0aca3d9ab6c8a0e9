/*
 * Declares the two controllers between the super charge model and its views. The button controller
 * takes part in the board's opening and closing, while the popup controller just follows the
 * model's events. Both need Initialize before they react to anything.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "board_screen/board_presenter.h"
#include "toolkit/lazy.h"

class ILocalizationProvider;
class SuperChargeButtonUIView;
class SuperChargePopupUIView;
class SuperChargeUIModel;
struct SuperChargeDatabase;

// Also tells the model when the board opens and closes.
class SuperChargeButtonUIController : public BoardPresenter {
 public:
  // Keeps references alone, so the model, the lazy view and the presenters must outlive the
  // controller.
  SuperChargeButtonUIController(SuperChargeUIModel& model,
                                const ILazy<Ref<SuperChargeButtonUIView>>& view,
                                const SuperChargeDatabase& icons, BoardPresenters& presenters)
      : model_(model), view_(view), icons_(icons), presenters_(presenters) {}

  void Initialize();
  void Enable() override;
  void Disable() override;

 private:
  void HandleActiveStateChanged();
  // Needs an existing view, so call it just while the button is active.
  void SyncView();

  SuperChargeUIModel& model_;
  const ILazy<Ref<SuperChargeButtonUIView>>& view_;
  const SuperChargeDatabase& icons_;
  BoardPresenters& presenters_;
  // Kept apart from subscriptions_ because it is renewed on each activation, whereas the others
  // are made once in Initialize.
  Subscription clicks_;
  Subscriptions subscriptions_;
};

class SuperChargePopupUIController {
 public:
  SuperChargePopupUIController(SuperChargeUIModel& model,
                               const ILazy<Ref<SuperChargePopupUIView>>& view,
                               const SuperChargeDatabase& icons, const ILocalizationProvider& texts)
      : model_(model), view_(view), icons_(icons), texts_(texts) {}

  void Initialize();

 private:
  bool IsOpen() const;
  void Open();
  // Fills the page that the view is on; it does not choose the page, which Open does.
  void SyncView();
  void SyncLevelUnlocked(SuperChargePopupUIView& view);
  void SyncLevelChoice(SuperChargePopupUIView& view);
  std::string News() const;
  std::string Description() const;

  SuperChargeUIModel& model_;
  const ILazy<Ref<SuperChargePopupUIView>>& view_;
  const SuperChargeDatabase& icons_;
  const ILocalizationProvider& texts_;
  // Also holds the handlers on the popup view, added when it is first opened.
  Subscriptions subscriptions_;
};
