/*
 * Runs a short light show as a coroutine: a click starts Shine, which holds input back, counts and
 * fades the lamp up and down.
 */
#pragma once

#include <string>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/input/input.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// A lamp that shines for a moment whenever its button is pressed, and counts how often.
class LampScreen : public View {
 public:
  using View::View;

  void OnCreated() override {
    Listen(switch_->OnClick.Subscribe([this] { StartCoroutine(Shine(this)); }));
  }

 private:
  static Routine Shine(Ref<LampScreen> self) {
    // Lives in the coroutine's frame, so the hold spans the waits: 0.2 + 0.5 + 0.4, about 1.1
    // seconds.
    const InputHold hold = self->Service<Input>().blockers.Block("the lamp shines");
    self->count_->SetText(std::to_string(++self->times_));
    Motions& motions = self->Service<Motions>();
    co_await motions.Fade(self->lamp_->GetObject(), 1, 0.2);
    co_await Seconds(0.5);
    // The lamp rests at 0.3, still faintly seen.
    co_await motions.Fade(self->lamp_->GetObject(), 0.3f, 0.4);
  }

  Part<Image> lamp_{*this, "lamp"};
  Part<Text> count_{*this, "count"};
  Part<Button> switch_{*this, "switch"};
  int times_ = 0;
};
