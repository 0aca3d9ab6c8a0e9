/*
 * Sets up the purchase windows that live as long as the session, and the empty list of shop
 * sections for the map. Views and controllers are added first, and StartShopSessionViews then
 * fetches the controllers.
 */
#include "shop/view/install_views.h"

#include "shop/view/purchase_feedback.h"
#include "shop/view/shop_sections.h"
#include "shop/view/test_store_window.h"
#include "ui/view/persistent_ui_view.h"

void InstallShopTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  // The name lacks the "UI" of the type, so one cannot be derived from the other.
  templates.Register<IAPWaitingFeedbackUI>("IAPWaitingFeedback");
  templates.Register<IAPPurchaseErrorPopupUIView>("IAPPurchaseErrorPopupUIView");
  templates.Register<TestStoreView>("TestStoreView");
}

void InstallShopSessionViews(Scope& session) {
  using Ui = PersistentUIView;
  AddLazyView<IAPWaitingFeedbackUI>(session, "Shop/IAPWaitingFeedback",
                                    ContainerOf(&Ui::FeedbackContainer));
  AddLazyView<IAPPurchaseErrorPopupUIView>(session, "Shop/IAPPurchaseErrorPopupUIView",
                                           ContainerOf(&Ui::PopupsContainer));
  AddLazyView<TestStoreView>(session, "Shop/TestStoreView", ContainerOf(&Ui::PopupsContainer));
  session.Add<IAPWaitingFeedbackUIController>();
  session.Add<IAPPurchaseErrorUIController>();
  session.Add<TestStoreController>();
}

void StartShopSessionViews(Scope& session) {
  // The results are dropped on purpose. The feedback controllers subscribe to the store in their
  // constructors, so until they are built they hear of no purchase.
  session.Get<IAPWaitingFeedbackUIController>();
  session.Get<IAPPurchaseErrorUIController>();
  session.Get<TestStoreController>();
}

void InstallShopSections(Scope& map) { map.Add<ShopSectionRows>(); }
