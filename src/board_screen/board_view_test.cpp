/*
 * Tests the board's screen inside a simulated set of screens, where time passes only as the
 * journey is told to wait or to run frames. The fixture makes a board of the full 9 by 7 cells
 * with slots of 142, and tests reach cells by row and column. They cover layout, effects in step,
 * resting, lifted cells and the panel's fade. The last test needs no screen and checks the order
 * in which presenters are called.
 */
#include "board_screen/board_view.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "board/board_visuals.h"
#include "board_screen/board_presenter.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/install.h"
#include "board_screen/panel/board_item_info_view.h"
#include "platform/engine/motion/clip_player.h"
#include "ui/testing/test_screens.h"

namespace {

class BoardViewTest : public testing::Test {
 protected:
  BoardViewTest() {
    InstallBoardScreenParts(screens.Get<PersistentUIView>().GetObject().GetScope());
    board = Make<BoardView>("Board/BoardView");
    board->SetStructure({.slotCountWidth = 7, .slotCountHeight = 9, .scale = 1, .slotSize = 142});
  }

  template <class T>
  T& Make(const std::string& name) {
    return screens.Get<Templates>().Create<T>(
        name, screens.Get<PersistentUIView>().FullScreenUIContainer());
  }
  BoardEntryView& Cell(int row, int column) { return board->GetEntryByPosition({row, column}); }

  TestScreens screens;
  Ref<BoardView> board;
};

TEST_F(BoardViewTest, TakesTheSizeOfEachBoardAndOffsetsDoNotAddUp) {
  const Vec2 home = board->BoardContainer().at;
  // Five columns, six rows, scale 1, offsets 10 and 0, paddings 20 and 30, slots of 100.
  BoardStructureEntry small = {5, 6, 1, 10, 0, 20, 30, 100};
  board->SetStructure(small);
  small.offsetX = 0;
  small.offsetY = 5;  // upwards
  board->SetStructure(small);

  EXPECT_EQ(board->BoardContainer().size, (Vec2{520, 630}));
  // Only the second offset counts: the 10 to the right from the first call is gone, and 5 upwards
  // means minus 5 in y.
  EXPECT_EQ(board->BoardContainer().at, (home + Vec2{0, -5}));
  // Three columns and two rows apart, at 100 each.
  EXPECT_EQ(Cell(2, 3).ScreenPosition() - Cell(0, 0).ScreenPosition(), (Vec2{300, 200}));
  // Column 7 lies outside even the full board. Columns 5 and 6 are hidden here but still have
  // cells.
  EXPECT_THROW(Cell(0, 7), ArgumentError);
}

TEST_F(BoardViewTest, GlowsThatAreShownAtDifferentMomentsPulseInStep) {
  const auto phase = [](BoardEntryView& cell) {
    return cell.Effect(CellEffect::SourceGlow).GetObject().Get<ClipPlayer>()->Time();
  };
  Cell(0, 0).ShowEffect(CellEffect::SourceGlow, true);
  // Lets the first glow run on alone, so a second one that started from zero would be out of step.
  screens.journey.Wait(3.1);
  Cell(5, 5).ShowEffect(CellEffect::SourceGlow, true);
  screens.journey.Wait(0.4);
  // Shows that the clip has really advanced; two clips stuck at zero would also agree with each
  // other.
  EXPECT_GT(phase(Cell(0, 0)), 0.5);
  EXPECT_NEAR(phase(Cell(5, 5)), phase(Cell(0, 0)), 0.001);
}

TEST_F(BoardViewTest, ShowsFewerPicturesOnlyWhileNobodyTouchesItAndNothingButGlintsMoves) {
  Shell& shell = screens.journey.GetShell();
  const auto restsAfter = [&](double seconds) {
    for (double passed = 0; passed < seconds; passed += 1.0 / 60) {
      // Nothing is drawn in this test, so the list of shown pictures has to be gathered by hand
      // for the board to compare.
      screens.journey.GetEngine().stage.CollectShown();  // as drawing does
      screens.journey.Frames();
    }
    return shell.HasRested();
  };
  shell.SetFrameRate(120);
  const int usual = shell.FrameRate();
  Cell(0, 0).ShowEffect(CellEffect::SourceGlow, true);
  // Two seconds are still within the three that must pass untouched; the next two take it past
  // them.
  EXPECT_FALSE(restsAfter(2));
  EXPECT_TRUE(restsAfter(2));
  // Resting leaves the shell's reported frame rate as it was.
  EXPECT_EQ(shell.FrameRate(), usual);

  Cell(5, 5).Play(BoardEntryView::kSourceDropAnimation);  // a hen has laid
  // A clip is no touch, so it does not restart the three seconds. Its motion alone keeps the board
  // from resting, and rest returns once it has settled.
  EXPECT_FALSE(restsAfter(0.1));
  EXPECT_TRUE(restsAfter(3));
  // The diagonal of 300 x 300 is about 424, far above the size up to which glints are ignored.
  Object& window = screens.Make<Component>("<Image size='300 300'/>").GetObject();
  screens.journey.GetEngine().motions.Move(window, {540, 960}, 1);
  EXPECT_FALSE(restsAfter(0.5));
  EXPECT_TRUE(restsAfter(1));

  // A finger that stays down renews the time of the last touch in each frame, so even four seconds
  // bring no rest.
  shell.GetEngine().input.Press(0, {540, 1000});
  EXPECT_FALSE(restsAfter(4));
  shell.GetEngine().input.Release(0, {540, 1000});
  EXPECT_TRUE(restsAfter(4));
  // An inactive board gets no updates and so asks for no rest.
  board->GetObject().SetActive(false);
  EXPECT_FALSE(restsAfter(0.1));
}

TEST_F(BoardViewTest, ALiftedCellIsTouchedAboveADimmerUntilItsHoldGoes) {
  screens.Make<Component>(R"(<Dimmer stretch="both" color="#00000080" layer="5000"/>)");
  const auto isTouched = [&] {
    return screens.journey.GetEngine().input.ObjectAt(Cell(4, 3).ScreenPosition()) ==
           &Cell(4, 3).GetObject();
  };
  // One layer above the dimmer, which would otherwise be the topmost thing under the finger.
  UIHold lifted = board->LiftEntry(Cell(4, 3), 5001);
  EXPECT_TRUE(isTouched());
  // Assigning an empty hold drops the old one, and the cell returns to its home layer beneath the
  // dimmer.
  lifted = {};
  EXPECT_FALSE(isTouched());
}

TEST_F(BoardViewTest, ThePanelChangesWhileItsWordsAreFadedOut) {
  BoardItemInfoView& panel = board->ItemInfoView();
  const Object& words = panel.FindPart("content");
  // Starts at 1 so that the test fails if the change is never made.
  float opacityAtTheChange = 1;
  panel.AnimateStateChange([&] { opacityAtTheChange = words.opacity; });
  screens.journey.Wait(0.5);
  EXPECT_EQ(opacityAtTheChange, 0);
  EXPECT_EQ(words.opacity, 1);
}

TEST(BoardPresenters, CallInTheirOrderCatchUpWithLatecomersAndSkipTheDead) {
  struct Telling : BoardPresenter {
    Telling(std::string name, std::string& log) : name(std::move(name)), log(log) {}
    void InitializeBoard() override { log += " build-" + name; }
    void Enable() override { log += " open-" + name; }
    void Disable() override { log += " close-" + name; }
    std::string name;
    std::string& log;
  };
  std::string log;
  BoardPresenters presenters;
  // Declared after the log and the presenters' list, and joined below in the reverse of the
  // expected building order, so the result cannot come from the order of joining.
  Telling orders("orders", log), panel("panel", log);
  presenters.Join(BoardPresenterId::InfoPanel, panel);
  presenters.Join(BoardPresenterId::OrderBar, orders);
  presenters.InitializeBoard();
  presenters.Enable();
  {
    Telling hand("hand", log);
    // Joins after both calls, and so is built and opened at once.
    presenters.Join(BoardPresenterId::MergeHelperHand, hand);
  }
  presenters.Disable();
  // Building goes orders first, while opening and closing go panel first. The hand has no closing
  // entry because it was destroyed before Disable.
  EXPECT_EQ(log,
            " build-orders build-panel open-panel open-orders build-hand open-hand"
            " close-panel close-orders");
}

}  // namespace
