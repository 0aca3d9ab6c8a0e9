/*
 * Checks the messages about rows against a scope with two small classes, while a listener collects
 * what is logged. OrderedPump takes an OrderedWell in its constructor, so building the pump makes
 * the well as well.
 */
#include "app/start_order.h"

#include <gmock/gmock.h>

#include "base/log.h"

using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct OrderedWell {
  void Initialize() {}
};
struct OrderedPump {
  explicit OrderedPump(OrderedWell&) {}
  void Initialize() {}
};

class StartOrder : public testing::Test {
 protected:
  StartOrder() {
    scope.Add<Starts>();
    scope.Add<OrderedWell>();
    scope.Add<OrderedPump>();
  }

  Scope scope{"town"};
  std::vector<std::string> log;
  // Stands after log, so that it is destroyed first and never writes into a dead vector.
  const LogListener listener{[this](const LogEntry& entry) { log.push_back(entry.text); }};
};

}  // namespace

TEST_F(StartOrder, NamesWhoHasNoRow) {
  scope.Get<Starts>().Add<OrderedWell>();
  scope.Get<Starts>().Add<OrderedPump>();
  const StartRow rows[] = {Starting<OrderedWell>()};
  ReportForgotten({rows}, scope);
  EXPECT_THAT(log, ElementsAre(HasSubstr("OrderedPump never starts")));
}

TEST_F(StartOrder, NamesRowsWithoutClassOrStart) {
  // OrderedBucket is declared only here and never defined or registered, which is enough for a
  // row.
  const StartRow rows[] = {Starting<OrderedWell>(), Starting<struct OrderedBucket>()};
  BuildInOrder(rows, scope);
  // The well was built, but no start was added for it, so it is missing in this pass only.
  RunInOrder(rows, scope);
  EXPECT_THAT(log, ElementsAre(HasSubstr("no class: OrderedBucket"),
                               ContainsRegex("no start: .*OrderedWell, OrderedBucket")));
}

TEST_F(StartOrder, NamesWhoIsMadeBeforeHisRow) {
  const StartRow rows[] = {Starting<OrderedPump>(), Starting<OrderedWell>()};
  BuildInOrder(rows, scope);
  // By now both are made, so the second pass adds no message.
  BuildInOrder(rows, scope);
#ifndef NDEBUG
  EXPECT_THAT(log, ElementsAre(HasSubstr("OrderedWell is made before its row, for ")));
#endif
}
