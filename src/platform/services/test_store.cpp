/*
 * Plays a shop whose sales live in a JSON file. A purchase runs from Purchase through Sell, which
 * settles the answer, to Deliver, which writes the sale before it raises OnDelivered. Open brings
 * back sales that were not consumed yet, and Restore those bought for ever. The file is read and
 * written through Books, which the coroutines call on workers.
 */
#include "platform/services/test_store.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"
#include "base/files.h"
#include "base/json.h"
#include "base/log.h"
#include "base/task_runner.h"
#include "platform/services/secrets.h"

namespace {

struct SoldProduct {
  std::string productId = {};
  std::string transactionId = {};
  bool isForever = {};  // can be restored
  bool isConsumed = {};
  bool isWaiting = {};  // somebody has yet to approve it

  static constexpr auto fields = Fields(Field{"productId", &SoldProduct::productId},
                                        Field{"transactionId", &SoldProduct::transactionId},
                                        Field{"isForever", &SoldProduct::isForever},
                                        Field{"isConsumed", &SoldProduct::isConsumed},
                                        Field{"isWaiting", &SoldProduct::isWaiting});
};

// Gives the file an object at its top, with the list under "sold".
struct SoldProducts {
  std::vector<SoldProduct> sold = {};

  static constexpr auto fields = Fields(Field{"sold", &SoldProducts::sold});
};

constexpr double kSecondsUntilApproval = 40;

}  // namespace

StoreAnswer StoreAnswer::Named(std::string_view name) {
  if (name.empty()) return {};
  if (name == "Buy") return {Kind::Buy};
  if (name == "BuyLater") return {Kind::BuyLater};
  if (name == "Nothing") return {Kind::Nothing};
  // The name "PaymentDeclined" gives a refusal with that reason; a misspelt one matches nothing
  // and throws.
  for (const EnumName& reason : EnumNames<PurchaseFailureReason>::all) {
    if (reason.name == name) return Refuse(static_cast<PurchaseFailureReason>(reason.value));
  }
  throw ArgumentError(fmt::format("the test store has no answer \"{}\"", name));
}

// Each change reads and writes the whole file.
struct TestStore::Books {
  // A missing file counts as no sales. The lock is held while change runs, so change must not call
  // Do, Find or Write: the mutex is not recursive.
  template <class Change>
  auto Do(Change change) {
    const std::scoped_lock guard(lock);
    const std::optional<std::string> text = ReadFile(file);
    SoldProducts products = text ? FromJson<SoldProducts>(*text) : SoldProducts();
    return change(products.sold);
  }
  // An error of ReplaceFile goes to the caller, and Deliver relies on that to call off the sale.
  template <class Change>
  void Write(Change change) {
    Do([&](std::vector<SoldProduct>& sold) {
      change(sold);
      ReplaceFile(file, ToJson(SoldProducts{std::move(sold)}));
    });
  }

  std::vector<StoreDelivery> Find(bool (*isWanted)(const SoldProduct&)) {
    return Do([&](const std::vector<SoldProduct>& sold) {
      std::vector<StoreDelivery> found;
      for (const SoldProduct& each : sold) {
        if (isWanted(each)) found.push_back({each.productId, each.transactionId});
      }
      return found;
    });
  }
  std::vector<StoreDelivery> FindOpen() {
    return Find([](const SoldProduct& each) { return !each.isConsumed && !each.isWaiting; });
  }
  void Approve() {
    const auto isWaiting = [](const SoldProduct& each) { return each.isWaiting; };
    // Without a waiting sale the file is not written. Find has released the lock before Write
    // takes it.
    if (Find(isWaiting).empty()) return;
    Write([](std::vector<SoldProduct>& sold) {
      for (SoldProduct& each : sold) each.isWaiting = false;
    });
  }
  void Consume(const std::string& transactionId) {
    Write([&](std::vector<SoldProduct>& sold) {
      // The |= keeps the mark of sales that were consumed before; an unknown id changes no flag.
      for (SoldProduct& each : sold) each.isConsumed |= each.transactionId == transactionId;
    });
  }

  const std::string file;
  // Without it two sales at once could read the same list, and the later write would drop the
  // other's sale.
  std::mutex lock;
};

TestStore::TestStore(std::string file, StoreAnswer answer, IsReachable isReachable,
                     ITaskRunner& workers, const IEntropy& entropy)
    : answer_(answer),
      isReachable_(std::move(isReachable)),
      workers_(workers),
      entropy_(entropy),
      books_(new Books{std::move(file), {}}) {}

Task<std::vector<StoreProduct>> TestStore::Open(std::vector<StoreDefinition> catalog) {
  if (!isReachable_()) throw Error("the store cannot be reached");
  catalog_ = std::move(catalog);
  const auto open = co_await workers_.Run([books = books_] {
    // Approves first, so that a sale that was waiting when the game ended is among the open ones.
    books->Approve();
    return books->FindOpen();
  });
  for (const StoreDelivery& delivery : open) OnDelivered.Raise(delivery);

  std::vector<StoreProduct> products;
  for (const StoreDefinition& each : catalog_) {
    products.push_back({each.id, fmt::format("${:.2f}", each.usdPrice), each.usdPrice, "USD"});
  }
  co_return products;
}

void TestStore::Purchase(const std::string& productId) {
  // Finished purchases are dropped here, else the list would grow with each sale.
  std::erase_if(purchases_, [](const Task<>& purchase) { return purchase.IsDone(); });
  purchases_.push_back(Sell(productId));
}

// Takes the id by value, because the coroutine goes on after Purchase has returned.
Task<> TestStore::Sell(std::string productId) {
  using enum PurchaseFailureReason;
  const auto wanted = std::ranges::find(catalog_, productId, &StoreDefinition::id);
  if (wanted == catalog_.end()) {
    OnPurchaseFailed.Raise(productId, ProductUnavailable);
    co_return;
  }
  // Copied before the first wait: Open may replace catalog_ meanwhile, and wanted would then point
  // nowhere.
  const double price = wanted->usdPrice;
  co_await workers_.Delay(0);  // no store answers within the call
  StoreAnswer answer = answer_;
  if (!isReachable_()) answer = StoreAnswer::Refuse(PurchasingUnavailable);
  if (answer.kind == StoreAnswer::Kind::Ask) {
    answer = co_await AskPlayer({productId, fmt::format("${:.2f}", price), price, "USD"});
  }
  switch (answer.kind) {
    case StoreAnswer::Kind::Buy:
    case StoreAnswer::Kind::BuyLater:
      co_await Deliver(productId, answer.kind == StoreAnswer::Kind::BuyLater);
      break;
    case StoreAnswer::Kind::Refuse:
      OnPurchaseFailed.Raise(productId, answer.reason);
      break;
    // Only a player's own answer can still be Ask here; like Nothing it ends without an event.
    case StoreAnswer::Kind::Ask:
    case StoreAnswer::Kind::Nothing:
      break;
  }
}

Task<StoreAnswer> TestStore::AskPlayer(StoreProduct product) {
  const TaskSource<StoreAnswer> answer;
  // Without a listener nobody would fill in the answer, and the purchase would wait for ever.
  if (!OnQuestion.HasListeners()) {
    co_return StoreAnswer::Refuse(PurchaseFailureReason::UserCancelled);
  }
  OnQuestion.Raise({std::move(product), answer});
  co_return co_await answer.GetTask();
}

Task<> TestStore::Deliver(std::string productId, bool isLater) {
  const auto wanted = std::ranges::find(catalog_, productId, &StoreDefinition::id);
  // A product that a newer catalog has dropped counts as consumable.
  const bool isForever = wanted != catalog_.end() && !wanted->isConsumable;
  // Counted ids would meet those of another device with the same save.
  const StoreDelivery delivery = {productId, entropy_.Digits(16)};
  try {
    co_await workers_.Run([=, books = books_] {
      books->Write([&](std::vector<SoldProduct>& sold) {
        sold.push_back({delivery.productId, delivery.transactionId, isForever, false, isLater});
      });
    });
  } catch (...) {
    LogException(std::current_exception(), "a sale in the test store");
    OnPurchaseFailed.Raise(productId, PurchaseFailureReason::Unknown);
    co_return;
  }
  if (isLater) {
    // The sale is in the file already, marked as waiting. When the game ends within these 40
    // seconds, the next Open that succeeds approves and delivers it.
    co_await workers_.Delay(kSecondsUntilApproval);
    co_await workers_.Run([books = books_] { books->Approve(); });
  }
  OnDelivered.Raise(delivery);
}

// When that cannot be written, the store delivers it again.
void TestStore::Consume(const std::string& transactionId) {
  (void)workers_.Run([books = books_, transactionId] { books->Consume(transactionId); });
}

Task<> TestStore::Restore() {
  if (!isReachable_()) throw Error("the store cannot be reached");
  const auto owned = co_await workers_.Run([books = books_] {
    // Does not look at isConsumed, so a product bought for ever comes back even after it was
    // consumed.
    return books->Find([](const SoldProduct& each) { return each.isForever && !each.isWaiting; });
  });
  for (const StoreDelivery& delivery : owned) OnDelivered.Raise(delivery);
}

// Reads the file on the calling thread, without the workers.
std::vector<StoreDelivery> TestStore::OpenDeliveries() const { return books_->FindOpen(); }

std::vector<StoreDelivery> TestStore::Sales() const {
  return books_->Find([](const SoldProduct&) { return true; });
}
