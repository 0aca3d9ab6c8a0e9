/*
 * Lights hidden children at a steady beat from one endless coroutine, with a second, short
 * coroutine for each child that is lit. The active flag of a child is what they share: LightOne
 * takes the first child that is off, and Sparkle switches it off again once it has faded.
 */
#include "ui/view/spare/shining_area.h"

#include "base/scope.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/random.h"
#include "toolkit/view/rects.h"

void ShiningArea::Read(const Attributes& attributes) {
  duration_ = attributes.Number("duration", duration_);
}

void ShiningArea::OnEnabled() {
  for (const auto& spark : GetObject().Children()) spark->SetActive(false);
  // Sprinkle divides by the number of children, so an empty area must not start it.
  if (!GetObject().Children().empty()) StartCoroutine(Sprinkle(this));
}

Routine ShiningArea::Sprinkle(Ref<ShiningArea> self) {
  // With 0.5 seconds and 5 children a beat is 0.1 seconds. A sparkle lasts longer than that round,
  // so beats that find all five lit do nothing.
  const double interval =
      self->duration_ / static_cast<double>(self->GetObject().Children().size());
  co_await Seconds(self->Service<IRandomProvider>().Range(0.0f, 1.0f));
  while (true) {
    co_await Seconds(interval);
    self->LightOne();
  }
}

void ShiningArea::LightOne() {
  auto& random = Service<IRandomProvider>();
  for (const auto& spark : GetObject().Children()) {
    if (spark->IsActive()) continue;
    spark->at = GetRandomLocalPosition(GetObject(), random);
    spark->angle = random.Range(0.0f, 360.0f);
    StartCoroutine(Sparkle(*spark));
    return;
  }
}

Routine ShiningArea::Sparkle(Ref<Object> spark) {
  const FrameClock& clock = spark->GetStage().Clock();
  spark->SetActive(true);
  for (float left = 1; left > 0; left -= static_cast<float>(clock.DeltaTime())) {
    spark->scale = {left, left};
    spark->opacity = left;
    co_await NextFrame();
  }
  spark->SetActive(false);
}
