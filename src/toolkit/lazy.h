#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>

#include "base/error.h"

// A value that is made when somebody first reads it: ILazy<Ref<ShopView>>.
template <class T>
class ILazy {
 public:
  virtual ~ILazy() = default;
  virtual bool IsValueCreated() const = 0;
  virtual const T& Value() const = 0;
};

// Any thread may read it first; the others wait. The value is tried once: a failure is thrown again
// at every read. Copies share the value.
template <class T>
class LazyWrapper final : public ILazy<T> {
 public:
  explicit LazyWrapper(std::function<T()> valueFactory)
      : lazy_(std::make_shared<State>(std::move(valueFactory))) {}

  bool IsValueCreated() const override { return lazy_->isCreated; }
  const T& Value() const override {
    if (lazy_->maker == std::this_thread::get_id()) {
      throw InvalidOperationError("a lazy value needs itself to be made");
    }
    std::call_once(lazy_->once, [this] { lazy_->Create(); });
    if (lazy_->error) std::rethrow_exception(lazy_->error);
    return *lazy_->value;
  }

 private:
  struct State {
    explicit State(std::function<T()> valueFactory) : factory(std::move(valueFactory)) {}
    void Create() {
      maker = std::this_thread::get_id();
      try {
        value.emplace(factory());
        isCreated = true;
      } catch (...) {
        error = std::current_exception();
      }
      factory = nullptr;
      maker = std::thread::id();
    }

    std::function<T()> factory;
    std::optional<T> value;
    std::exception_ptr error;
    std::once_flag once;
    std::atomic<bool> isCreated = false;
    std::atomic<std::thread::id> maker;  // while it is being made
  };

  std::shared_ptr<State> lazy_;
};
