#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "platform/services/store_service.h"

class IEntropy;
class ITaskRunner;

// What the test store does with a purchase.
struct StoreAnswer {
  enum class Kind { Ask, Buy, BuyLater, Refuse, Nothing };

  Kind kind = {};
  PurchaseFailureReason reason = {};  // of a refusal

  // "" asks the player. "Buy", "BuyLater" and "Nothing" do that; the name of a reason refuses.
  static StoreAnswer Named(std::string_view name);
  static constexpr StoreAnswer Buy() { return {Kind::Buy}; }
  static constexpr StoreAnswer Refuse(PurchaseFailureReason reason) {
    return {Kind::Refuse, reason};
  }
};

// Somebody who stands between the store and the player.
struct StoreQuestion {
  StoreProduct product;
  TaskSource<StoreAnswer> answer;
};

// Sells without taking money. What it has sold stands in a file of its own, which outlives the
// saves of the game; what it cannot write there it has not sold.
class TestStore : public IStoreService {
 public:
  using IsReachable = std::function<bool()>;

  TestStore(std::string file, StoreAnswer answer, IsReachable isReachable, ITaskRunner& workers,
            const IEntropy& entropy);

  Task<std::vector<StoreProduct>> Open(std::vector<StoreDefinition> catalog) override;
  void Purchase(const std::string& productId) override;
  void Consume(const std::string& transactionId) override;
  Task<> Restore() override;

  void SetAnswer(StoreAnswer answer) { answer_ = answer; }
  // From the file, for tests: what is not consumed yet, and all that was ever sold.
  std::vector<StoreDelivery> OpenDeliveries() const;
  std::vector<StoreDelivery> Sales() const;

  Event<StoreQuestion> OnQuestion;  // when nobody listens, the purchase is cancelled

 private:
  struct Books;

  Task<> Sell(std::string productId);
  Task<StoreAnswer> AskPlayer(StoreProduct product);
  Task<> Deliver(std::string productId, bool isLater);

  StoreAnswer answer_;
  const IsReachable isReachable_;
  ITaskRunner& workers_;
  const IEntropy& entropy_;
  const std::shared_ptr<Books> books_;  // workers may outlive the store
  std::vector<StoreDefinition> catalog_;
  std::vector<Task<>> purchases_;  // under way
};
