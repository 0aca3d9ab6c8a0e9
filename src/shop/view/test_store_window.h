/*
 * A window with a product's picture, name and price, and the controller that shows it when the
 * test store asks. The controller works through its subscriptions alone: it offers nothing to call
 * after its constructor, gets the window at the first question, and sends the answer back through
 * the TaskSource that came with the question.
 */
#pragma once

#include <optional>

#include "config/settings.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "platform/services/test_store.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class IAPFulfillmentModel;
class IAPWaitingFeedbackUI;
class IIAPProductManagerModel;
class LocalizationProvider;
struct BundlePropertySettings;
struct ProductPicture;

// The till of the test store. Nobody takes it for a payment.
class TestStoreView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "test_store"; }
  bool CloseEverythingOnTop() const override { return false; }  // an event may end behind it
  void Setup(std::string_view picture, std::string_view name, std::string_view price);
  const Event<>& OnBuyClick() const { return buy_->OnClick; }
  // Makes the cancel button close the window; the controller learns of it through OnClose, not
  // from the button.
  void OnCreated() override;

 private:
  Part<Image> picture_{*this, "picture"};
  Part<Text> name_{*this, "name"};
  Part<Text> price_{*this, "price"};
  Part<Button> buy_{*this, "buy"};
  Part<Button> cancel_{*this, "cancel"};
};

// Lets the player answer for the test store.
class TestStoreController {
 public:
  TestStoreController(const TestStore& store, const IAPFulfillmentModel& payments,
                      const IIAPProductManagerModel& products,
                      const ISettings<BundlePropertySettings>& bundles,
                      const ILazy<Ref<TestStoreView>>& view,
                      const ILazy<Ref<IAPWaitingFeedbackUI>>& waiting,
                      const LocalizationProvider& texts);

 private:
  void Ask(const StoreQuestion& question);
  // Does nothing when no question is open, so it may be called more than once.
  void Answer(StoreAnswer answer);
  ProductPicture PictureOf(const std::string& productId) const;
  // Tries the picture's term, the reward of a currency pack and the bundle's text in turn, and
  // falls back on the end of the id.
  std::string TitleOf(const std::string& productId, const ProductPicture& picture) const;

  const IAPFulfillmentModel& payments_;
  const IIAPProductManagerModel& products_;
  const ISettings<BundlePropertySettings>& bundles_;
  const ILazy<Ref<TestStoreView>>& view_;
  const ILazy<Ref<IAPWaitingFeedbackUI>>& waiting_;  // Toast counts once he has paid
  const LocalizationProvider& texts_;
  std::optional<TaskSource<StoreAnswer>> answer_;  // of the open question
  Subscriptions subscriptions_;
};
