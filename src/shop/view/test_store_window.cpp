/*
 * Puts a question of the test store before the player and sends back what he chooses. Ask fills
 * the window and opens it; the buy button answers with a purchase, and the window's OnClose with a
 * cancellation. Both go through Answer, which takes the stored answer out, so that only the first
 * of them counts. Picture and title are looked up by the product's id, with fallbacks where
 * nothing is found.
 */
#include "shop/view/test_store_window.h"

#include <algorithm>

#include "base/log.h"
#include "shop/bundles/bundle_products.h"
#include "shop/products/currency_products.h"
#include "shop/products/iap_fulfillment_factory.h"
#include "shop/purchases/iap_fulfillment_model.h"
#include "shop/view/purchase_feedback.h"
#include "toolkit/view/localization.h"

static constexpr StoreAnswer kCancel = StoreAnswer::Refuse(PurchaseFailureReason::UserCancelled);

void TestStoreView::OnCreated() {
  AnimatedCloseableUI::OnCreated();
  Listen(cancel_->OnClick.Subscribe([this] { Close(); }));
}

void TestStoreView::Setup(std::string_view picture, std::string_view name, std::string_view price) {
  picture_->SetSprite(picture);
  name_->SetText(name);
  price_->SetText(price);
}

TestStoreController::TestStoreController(const TestStore& store,
                                         const IAPFulfillmentModel& payments,
                                         const IIAPProductManagerModel& products,
                                         const ISettings<BundlePropertySettings>& bundles,
                                         const ILazy<Ref<TestStoreView>>& view,
                                         const ILazy<Ref<IAPWaitingFeedbackUI>>& waiting,
                                         const LocalizationProvider& texts)
    : payments_(payments),
      products_(products),
      bundles_(bundles),
      view_(view),
      waiting_(waiting),
      texts_(texts) {
  subscriptions_ +=
      store.OnQuestion.Subscribe([this](const StoreQuestion& question) { Ask(question); });
}

void TestStoreController::Ask(const StoreQuestion& question) {
  Answer(kCancel);  // to one that is still open
  const bool isFirst = !view_.IsValueCreated();
  TestStoreView& view = *view_.Value();
  // The window is made once and used for later questions too, so its events are subscribed to only
  // the first time. Otherwise one tap would run the handler several times.
  if (isFirst) {
    subscriptions_ += view.OnBuyClick().Subscribe([this] {
      // The purchase is answered before the window closes: OnClose sends kCancel, which then finds
      // no open question. The other way round, a purchase would end as cancelled.
      Answer(StoreAnswer::Buy());
      view_.Value()->Close();
    });
    subscriptions_ += view.OnClose.Subscribe([this] { Answer(kCancel); });
  }
  const std::string& id = question.product.id;
  const ProductPicture picture = PictureOf(id);
  view.Setup(picture.sprite, TitleOf(id, picture), question.product.priceText);
  waiting_.Value()->SetCounting(false);
  view.Open();
  answer_ = question.answer;
}

void TestStoreController::Answer(StoreAnswer answer) {
  // Emptied before SetResult, so that whatever the result sets off finds no question open here.
  auto question = std::exchange(answer_, {});
  if (!question) return;
  if (const Ref<IAPWaitingFeedbackUI> counter = waiting_.Value()) counter->SetCounting(true);
  question->SetResult(answer);
}

ProductPicture TestStoreController::PictureOf(const std::string& productId) const {
  // A failed lookup costs only the picture: the error is logged and the question is still asked.
  try {
    if (const auto* products = payments_.Factory()) return products->PictureOf(productId, {});
  } catch (...) {
    LogException(std::current_exception(), "the picture of " + productId);
  }
  return {};
}

std::string TestStoreController::TitleOf(const std::string& productId,
                                         const ProductPicture& picture) const {
  if (!picture.titleTerm.empty()) return texts_.GetTranslation(picture.titleTerm);
  const auto* product = products_.Find(productId);
  if (const auto* pack = dynamic_cast<const BaseCurrencyIAPModel*>(product)) {
    return pack->RewardText(texts_.CurrentLanguage());
  }
  const auto bundles = bundles_.Value();
  const auto bundle =
      std::ranges::find(bundles->bundleProducts, productId, &BundleProductSettings::productId);
  if (bundle != bundles->bundleProducts.end()) return texts_.GetTranslation(bundle->localization);
  // The last part of the id: "shop.gems.small" gives "small". Without a dot rfind gives npos, and
  // npos + 1 is 0, so the whole id is returned.
  return productId.substr(productId.rfind('.') + 1);
}
