/*
 * Answers what the player can see and reach, from the game's models and the objects on screen. The
 * Press methods find an object in their own way and hand it to Tap, which decides whether a finger
 * would really hit it. Most answers cost no time; those that wait until something is read let
 * frames pass through the finger.
 */
#include "app/testing/player/player_mind.h"

#include "app/testing/story_moves.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "economy/wallets/wallets.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_model.h"
#include "ui/closeable_ui_manager.h"

const Object* PlayerMind::Find(std::string_view name) const {
  return game_.journey.IsShown(name) ? &game_.journey.Find(name) : nullptr;
}

std::string PlayerMind::Read(std::string_view name) const {
  if (!game_.journey.IsShown(name)) return "";
  const Text* text = game_.journey.Find(name).InChildren<Text>(false);
  return text ? text->GetText() : "";
}

int PlayerMind::Purse(CurrencyType currency) const {
  return game_.Get<IWalletsProvider>().GetActiveWalletByCurrencyId(currency).Current();
}

const TutorialSubStepSettings* PlayerMind::Lesson() const {
  return See<TutorialManagerModel>().CurrentSubStep();
}

bool PlayerMind::IsStoryOn() const { return StoryMoves(game_).IsBusy(); }

bool PlayerMind::IsUpstairs() const { return See<ActiveBoardChangeNotifier>().IsAlt(); }

bool PlayerMind::IsBoardHis() const {
  constexpr Vec2Int kMiddle = {4, 3};
  // In a lesson only its enableHelpers counts, and the story is not asked.
  if (Lesson() ? !Lesson()->enableHelpers : IsStoryOn()) return false;
  if (!See<IBoardModel>().IsOpen() || See<ICloseableUIManager>().OpenCloseableCount() > 1) {
    return false;
  }
  // Outside a lesson the middle cell stands for the whole board: if a touch there lands on
  // something else, the board is covered.
  return Lesson() || Tap(See<BoardView>().GetEntryByPosition(kMiddle).GetObject());
}

Intent PlayerMind::Tap(const Object& object) const {
  if (!object.IsActiveInHierarchy()) return {};
  const Rect screen = {0, 0, kScreenSize.x, kScreenSize.y};
  // The middle of the visible part: an object from x = -100 to 100 is touched at 50, not at the
  // screen's edge.
  const Vec2 place = Intersection(object.WorldRect(), screen).Center();
  const Input& input = game_.Engine().input;
  const Object* touched = input.ObjectAt(place);
  // Whatever lies on top gets the touch, so it must belong to this object.
  if (!touched || !touched->IsBelow(object) || input.IsEcho(place)) return {};
  return Gesture{place, place};
}

Intent PlayerMind::Press(std::string_view name) const {
  const Object* button = Find(name);
  return button ? Tap(*button) : Intent();
}

Intent PlayerMind::TapWhenRead(const Object& object) {
  constexpr int kLongestWait = 60 * 2;  // frames
  // Frames pass while he waits, and the object may vanish in one of them; hence the Ref, tested
  // before each use.
  const Ref<const Object> button = object;
  for (int frame = 0; button && frame < kLongestWait; ++frame) {
    if (!game_.Engine().input.IsEcho(button->WorldCenter())) break;
    Watch();
  }
  // After 120 frames, 2 seconds, he gives up waiting, but Tap still refuses a place that is an
  // echo.
  return button ? Tap(*button) : Intent();
}

Intent PlayerMind::PressWhenRead(std::string_view name) {
  const Object* button = Find(name);
  return button ? TapWhenRead(*button) : Intent();
}

Intent PlayerMind::PressPicture(std::string_view sprite) const {
  for (const Shown& shown : game_.Engine().stage.CollectShown()) {
    const Image* image = shown.object->Get<Image>();
    if (!image || image->Sprite() != sprite) continue;
    // The picture's parent takes the tap. One that is out of reach does not end the search, for
    // the same picture may be shown again elsewhere.
    if (const Intent press = Tap(*shown.object->Parent())) return press;
  }
  return {};
}

Intent PlayerMind::PressFrontmost(std::string_view id) const {
  for (const Shown& shown : game_.Engine().stage.CollectShown()) {
    if (shown.object->name != id) continue;
    if (const Intent press = Tap(*shown.object)) return press;
  }
  return {};
}

Intent PlayerMind::PressOneOf(std::initializer_list<std::string_view> names) const {
  for (const std::string_view name : names) {
    if (const Intent press = Press(name)) return press;
  }
  return {};
}
