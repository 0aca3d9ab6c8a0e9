/*
 * Builds a small tree of looks and switches between them with the state machine. The second look
 * lies below the first, so Setup has to search beneath a state, even a hidden one. The tests pin
 * down which calls leave the active state alone, which ones throw, and what happens after all
 * states were hidden.
 */
#include "toolkit/view/manual_state_machine.h"

#include <gmock/gmock.h>

#include "platform/engine/engine.h"

namespace {

class Look : public Component {
 public:
  using Component::Component;
};
class FullLook : public Look {
 public:
  using Look::Look;
};
class EmptyLook : public Look {
 public:
  using Look::Look;
};
class LockedLook : public Look {
 public:
  using Look::Look;
};

class ManualStateMachineTest : public testing::Test {
 protected:
  Engine engine{{}};
  Object& view = engine.stage.Root().AddChild("view");
  Look& full = view.AddChild("full").Add<FullLook>();
  Look& empty = full.GetObject().AddChild("empty").Add<EmptyLook>();
  ManualStateMachine<Look> looks;
};

}  // namespace

TEST_F(ManualStateMachineTest, ShowsOneStateAtATime) {
  EXPECT_THROW(looks.ChangeState<FullLook>(), InvalidOperationError);
  full.GetObject().SetActive(false);
  looks.Setup(view);
  EXPECT_TRUE(looks.Initialized());
  EXPECT_THAT(looks.States(), testing::ElementsAre(&full, &empty));
  EXPECT_EQ(looks.ActiveState(), nullptr);
  EXPECT_FALSE(empty.GetObject().IsActive());

  looks.ChangeState<FullLook>();
  EXPECT_TRUE(full.GetObject().IsActive());
  EXPECT_EQ(&looks.GetState<EmptyLook>(), &empty);
  looks.ChangeState([](const Look&) { return true; });
  EXPECT_EQ(looks.ActiveState(), &full) << "the first in the order of the tree";
  EXPECT_EQ(looks.ChangeState([](const Look&) { return false; }), nullptr);
  EXPECT_TRUE(full.GetObject().IsActive());
  looks.ChangeState<EmptyLook>();
  EXPECT_FALSE(full.GetObject().IsActive());
  EXPECT_THROW(looks.ChangeState<LockedLook>(), ArgumentError);
  // Look is only the base of the states; the lookup goes by exact type and does not accept it.
  EXPECT_THROW(looks.ChangeState(typeid(Look)), ArgumentError);
}

TEST_F(ManualStateMachineTest, TheLastStateStaysHiddenAfterAllWereHidden) {
  looks.Setup(view);
  looks.ChangeState<FullLook>();
  looks.DisableAll();
  EXPECT_EQ(&looks.ChangeState<FullLook>(), &full);
  // DisableAll hides the objects but keeps the active state, so asking for the same one changes
  // nothing; going through another look shows it again.
  EXPECT_FALSE(full.GetObject().IsActive());
  looks.ChangeState<EmptyLook>();
  looks.ChangeState<FullLook>();
  EXPECT_TRUE(full.GetObject().IsActive());

  view.AddChild("second").Add<FullLook>();
  ManualStateMachine<Look> other;
  EXPECT_THROW(other.Setup(view), ArgumentError);
  // Setup throws at the second FullLook, before it marks itself as initialized.
  EXPECT_FALSE(other.Initialized());
}
