/*
 * Changes the number at once or frame by frame in a coroutine.
 */
#include "platform/engine/demo/demo_counter.h"

#include <string>

#include "platform/engine/scene/stage.h"

void DemoCounter::SetAmount(int amount) {
  shown_ = amount;
  SetText(std::to_string(amount));
}

void DemoCounter::CountTo(int end, double seconds) {
  // Two counts at a time would overwrite each other's number.
  counting_.Stop();
  counting_ = StartCoroutine(Count(this, end, seconds));
}

Routine DemoCounter::Count(Ref<DemoCounter> self, int end, double seconds) {
  // Starts from what is shown, even halfway through an earlier count.
  const int start = self->shown_;
  for (double passed = 0; passed < seconds;) {
    co_await NextFrame();
    passed += self->GetStage().Clock().DeltaTime();
    // Capped at 1, so the last step lands on end; halfway from 7 to 37 shows 22.
    const double share = std::min(1.0, passed / seconds);
    self->SetAmount(start + static_cast<int>((end - start) * share));
  }
}
