/*
 * Switches a piece of a place on or off, at once through Show or with a clip through the blink
 * methods. The clip player is added at the first blink, so a piece that never blinks carries none.
 */
#include "map/view/places/restoration_look.h"

#include <algorithm>

#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/templates.h"

void RestorationLook::Read(const Attributes& attributes) {
  since_ = static_cast<int>(attributes.Number("since"));
  if (attributes.Has("until")) until_ = static_cast<int>(attributes.Number("until"));
  if (attributes.Flag("fades")) clips_ = "Map/PieceFade";
  // A "blink" attribute wins over "fades", whose clips are only the fallback here.
  clips_ = attributes.Text("blink", clips_);
}

const Object& RestorationLook::LargestPicture() const {
  const std::vector<Image*> pictures = GetObject().Collect<Image>();
  if (pictures.empty()) return GetObject();
  return std::ranges::max(pictures, {},
                          [](const Image* picture) { return Length(picture->GetObject().size); })
      ->GetObject();
}

void RestorationLook::Show(bool isShown) {
  Object& object = GetObject();
  // A clip stopped halfway may leave the piece shrunk or transparent, and it would look so when
  // next shown.
  if (blinker_) {
    blinker_->Stop();
    object.scale = {1, 1};
    object.opacity = 1;
  }
  object.SetActive(isShown);
}

Ending RestorationLook::BlinkOn() {
  Show(true);
  return Blink("quest_blink_on");
}

// Only plays the clip. The object stays active until Show(false) is called.
Ending RestorationLook::BlinkOff() { return Blink("quest_blink_off"); }

Ending RestorationLook::Blink(const char* clip) {
  if (!blinker_) {
    blinker_ = GetObject().Add<ClipPlayer>();
    blinker_->SetClips(clips_);
  }
  return blinker_->Play(clip);
}
