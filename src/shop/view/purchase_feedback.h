/*
 * Declares the cover shown while the store works and the popup that reports trouble, each with its
 * controller. The controllers hold their views as lazy references, so a view is asked for only
 * when there is something to show. The error controller listens to the waiting one as well as to
 * the store, and therefore needs it at construction.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "hud/view/feedback/item_earned_controller.h"
#include "platform/engine/text/text.h"
#include "shop/purchases/purchase_note.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class IAPFulfillmentModel;
class IAPManager;
class ILocalizationProvider;
class IVantorelStoreListener;
struct ProductPicture;
struct PurchaseFailure;

// Toast counts while the store thinks. Nothing below can be touched meanwhile.
class IAPWaitingFeedbackUI : public View {
 public:
  using View::View;

  void SetCounting(bool isCounting) { counting_->SetActive(isCounting); }  // else it only covers
  // Read from the part itself, so there is no second flag to keep in step with SetCounting.
  bool IsCounting() const { return counting_->IsActive(); }

 private:
  Part<Object> counting_{*this, "counting"};
};

// Show covers the screen and waits; Hide uncovers it and ends the wait. Both work on showing_, so
// the cover and its time limit end together.
class IAPWaitingFeedbackUIController {
 public:
  IAPWaitingFeedbackUIController(const IVantorelStoreListener& store,
                                 const IAPFulfillmentModel& payments,
                                 const ILazy<Ref<IAPWaitingFeedbackUI>>& view,
                                 ICoroutineRunner& runner);

  // Raised at most once for each run of Show, and never with an empty id.
  Event<std::string> OnNoAnswer;  // for so long that the player may go on; the product

 private:
  // The id is taken by value: the coroutine keeps its own copy, while the event's argument may be
  // gone by the time the wait ends.
  static Routine Show(IAPWaitingFeedbackUIController& self, std::string productId);
  void Hide();

  const ILazy<Ref<IAPWaitingFeedbackUI>>& view_;
  UniqueCoroutine showing_;
  // Declared last and so destroyed first, before the members that the handlers use.
  Subscriptions subscriptions_;
};

class IAPPurchaseErrorPopupUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "iap_error"; }
  bool CloseEverythingOnTop() const override { return false; }  // an event's end may refuse
  void Setup(std::string_view title, std::string_view description);
  // Call it before each opening, since the view keeps the picture of the product it showed last.
  void SetProduct(const ProductPicture& picture);
  void OnCreated() override;

 private:
  Part<Text> title_{*this, "titleText"};
  Part<Text> description_{*this, "descriptionText"};
  Part<Button> okButton_{*this, "okButton"};
  Part<BoughtThingView> product_{*this, "productIconView"};
};

// Says what was not bought, and why; or that it has to wait.
class IAPPurchaseErrorUIController {
 public:
  IAPPurchaseErrorUIController(const IVantorelStoreListener& store,
                               const IAPWaitingFeedbackUIController& waiting,
                               const IAPManager& manager, const IAPFulfillmentModel& payments,
                               const ILazy<Ref<IAPPurchaseErrorPopupUIView>>& view,
                               const ILocalizationProvider& texts);

 private:
  // Filters out failures the player need not hear of, words the rest and passes them to Open.
  void HandleError(const PurchaseFailure& failure);
  void Open(const std::string& productId, const PurchaseNote& note, const std::string& title,
            const std::string& description);

  const IAPManager& manager_;
  const IAPFulfillmentModel& payments_;
  const ILazy<Ref<IAPPurchaseErrorPopupUIView>>& view_;
  const ILocalizationProvider& texts_;
  // True only while the latest message is the one about a missing answer. Open and a completed
  // operation both clear it.
  bool tellsOfNoAnswer_ = false;  // until there is one
  Subscriptions subscriptions_;
};
