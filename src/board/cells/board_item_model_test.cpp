/*
 * Checks which calls an item's part gets, and in what order, from being made to being destroyed. A
 * part that only writes down its calls is hung on the ManualSource kind, and the notes are
 * compared after the item has been laid hidden, discovered, unlocked, moved and cleared away.
 */
#include "board/cells/board_item_model.h"

#include <gmock/gmock.h>

#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

using namespace BoardItemIds;
using testing::ElementsAre;

namespace {
struct NotingPart : ItemPart {
  explicit NotingPart(std::vector<std::string>& notes) : notes(notes) {}
  ~NotingPart() override { notes.push_back("end"); }
  void StartAsNew() override { notes.push_back("new"); }
  void Initialize() override { notes.push_back("laid"); }
  void Enable() override { notes.push_back("enabled"); }
  void Disable() override { notes.push_back("disabled"); }
  void SetBlocked(bool isBlocked) override { notes.push_back(isBlocked ? "blocked" : "unblocked"); }
  std::vector<std::string>& notes;
};
}  // namespace

TEST(BoardItemModel, TellsItsPartsOfEveryTurnOfItsLife) {
  std::vector<std::string> notes;
  TestBoard board;
  board.Get<ItemKinds>().Add(ItemKind::ManualSource, {.makePart = [&](BoardItemModel&) {
                               return std::make_unique<NotingPart>(notes);
                             }});
  board.Start();
  EXPECT_EQ(board.Put({5, 5}, kBolt).Part<NotingPart>(), nullptr);

  BoardItemModel& toolbox = board.Put({0, 0}, kToolbox, {.isLocked = true, .isHidden = true});
  EXPECT_NE(toolbox.Part<NotingPart>(), nullptr);
  EXPECT_THROW(toolbox.UnlockItem(), InvalidOperationError);
  // Discovering adds no note: the item is still locked, so its part stays blocked until
  // UnlockItem.
  toolbox.DiscoverItem();
  EXPECT_THAT(std::exchange(notes, {}), ElementsAre("blocked", "new", "laid"));

  toolbox.UnlockItem();
  board.Drop({0, 0}, {0, 1});
  board.Clear({0, 1});
  // The move from {0, 0} to {0, 1} notes disabled and laid, with no second enabled; clearing notes
  // disabled and then end.
  EXPECT_THAT(notes, ElementsAre("unblocked", "enabled", "disabled", "laid", "disabled", "end"));
}
