/*
 * Tells the player how a purchase is going. The store's events put a cover over the screen, and a
 * completed operation or restore takes it away. If 30 seconds pass without that, the waiting
 * controller may raise OnNoAnswer, which the error controller turns into a popup. The same popup,
 * filled anew each time through Open, also tells of failed purchases and of delayed ones.
 */
#include "shop/view/purchase_feedback.h"

#include <utility>

#include "base/log.h"
#include "shop/products/iap_fulfillment_factory.h"
#include "shop/purchases/iap_fulfillment_model.h"
#include "shop/purchases/iap_manager_model.h"
#include "shop/purchases/store_listener.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"

IAPWaitingFeedbackUIController::IAPWaitingFeedbackUIController(
    const IVantorelStoreListener& store, const IAPFulfillmentModel& payments,
    const ILazy<Ref<IAPWaitingFeedbackUI>>& view, ICoroutineRunner& runner)
    : view_(view), showing_(runner) {
  subscriptions_ += store.OnPurchaseInitiated.Subscribe(
      [this](const std::string& productId) { showing_.Start(Show(*this, productId)); });
  // A restore has no product, so it passes an empty id. Its cover goes after the same wait, but
  // OnNoAnswer is not raised.
  subscriptions_ +=
      store.OnRestorePurchaseStarted.Subscribe([this] { showing_.Start(Show(*this, "")); });
  subscriptions_ += store.OnRestorePurchaseComplete.Subscribe([this] { Hide(); });
  subscriptions_ += payments.OnOperationCompleted.Subscribe([this] { Hide(); });
}

// A store may answer days later, or never. What comes then is still paid.
Routine IAPWaitingFeedbackUIController::Show(IAPWaitingFeedbackUIController& self,
                                             std::string productId) {
  constexpr double kLongestWait = 30;
  const Ref<IAPWaitingFeedbackUI> view = self.view_.Value();
  view->GetObject().SetActive(true);
  co_await RealSeconds(kLongestWait);
  // The view is tested again because it may have gone during the wait. One that only covers,
  // without counting, raises nothing.
  if (!productId.empty() && view && view->IsCounting()) self.OnNoAnswer.Raise(productId);
  // Hide also stops showing_, the coroutine this line runs in, so it has to stay last.
  self.Hide();
}

void IAPWaitingFeedbackUIController::Hide() {
  // Asking for the value would create the view just to hide it, so it is touched only if it
  // exists.
  if (view_.IsValueCreated()) view_.Value()->GetObject().SetActive(false);
  // Ends the wait as well, or an answer after 5 seconds would still be followed by OnNoAnswer at
  // 30.
  showing_.Stop();
}

void IAPPurchaseErrorPopupUIView::OnCreated() {
  OverlayedCloseableUI::OnCreated();
  Listen(okButton_->OnClick.Subscribe([this] { Close(); }));
}

void IAPPurchaseErrorPopupUIView::Setup(std::string_view title, std::string_view description) {
  title_->SetText(title);
  description_->SetText(description);
}

void IAPPurchaseErrorPopupUIView::SetProduct(const ProductPicture& picture) {
  // Without a sprite the picture is hidden, and the title and text stand alone.
  if (picture.sprite.empty()) return product_->GetObject().SetActive(false);
  switch (picture.kind) {
    case ProductPicture::Kind::Item:
      return product_->ShowItem(picture.sprite);
    case ProductPicture::Kind::Currency:
      return product_->ShowIAP(picture.sprite);
    case ProductPicture::Kind::Bundle:
      return product_->ShowPortraitBundle(picture.sprite);
  }
}

IAPPurchaseErrorUIController::IAPPurchaseErrorUIController(
    const IVantorelStoreListener& store, const IAPWaitingFeedbackUIController& waiting,
    const IAPManager& manager, const IAPFulfillmentModel& payments,
    const ILazy<Ref<IAPPurchaseErrorPopupUIView>>& view, const ILocalizationProvider& texts)
    : manager_(manager), payments_(payments), view_(view), texts_(texts) {
  subscriptions_ += store.OnPurchaseError.Subscribe(
      [this](const PurchaseFailure& failure) { HandleError(failure); });
  subscriptions_ += waiting.OnNoAnswer.Subscribe([this](const std::string& productId) {
    Open(productId, {}, texts_.GetTranslation("Main/generic_server_error_title"),
         texts_.GetTranslation("Main/shop_no_answer"));
    // Set after Open, because Open clears it.
    tellsOfNoAnswer_ = true;
  });
  subscriptions_ += payments.OnOperationCompleted.Subscribe([this] {
    // The exchange reads and clears the flag in one step. A completed operation thus closes only
    // the popup about the missing answer; one about an error or a delayed payment stays until it
    // is closed.
    if (std::exchange(tellsOfNoAnswer_, false)) view_.Value()->Close();
  });
  subscriptions_ += payments.OnPaymentDelayed.Subscribe([this](const BoughtProduct& bought) {
    Open(bought.settings.id, bought.note, texts_.GetTranslation("Main/shop_paid_title"),
         texts_.GetTranslation("Main/shop_paid_later"));
  });
}

void IAPPurchaseErrorUIController::HandleError(const PurchaseFailure& failure) {
  // Failures reported before the manager has tried to open are not shown, and neither is a
  // purchase the player cancelled.
  const bool isStoreStarting = !manager_.HasTriedToOpen();
  if (isStoreStarting || failure.reason == PurchaseFailureReason::UserCancelled) return;
  const bool isOffline = failure.reason == PurchaseFailureReason::PurchasingUnavailable;
  // The reason becomes part of a larger text. PurchasingUnavailable gives the text about no
  // internet, any other reason puts its name into "Main/shop_not_paid", and the result goes into
  // "Generic/shop_purchase_error".
  const std::string reason =
      isOffline ? texts_.GetTranslation("Generic/generic_no_internet")
                : LocalizedText(texts_, "Main/shop_not_paid").Format(NameOf(failure.reason));
  Open(failure.productId, failure.note, texts_.GetTranslation("Generic/shop_purchase_error_title"),
       LocalizedText(texts_, "Generic/shop_purchase_error").Format(reason));
}

void IAPPurchaseErrorUIController::Open(const std::string& productId, const PurchaseNote& note,
                                        const std::string& title, const std::string& description) {
  // The popup is reused. A flag left from an earlier message would let the next completed
  // operation close this one.
  tellsOfNoAnswer_ = false;
  IAPPurchaseErrorPopupUIView& view = *view_.Value();
  ProductPicture picture;
  // The picture is an extra: if looking it up throws, that is logged and the popup still opens
  // with the default picture. The same default serves when there is no factory yet.
  try {
    if (const auto* products = payments_.Factory()) picture = products->PictureOf(productId, note);
  } catch (...) {
    LogException(std::current_exception(), "the picture of " + productId);
  }
  view.SetProduct(picture);
  view.Setup(title, description);
  view.Open();
}
