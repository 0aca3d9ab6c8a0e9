/*
 * Puts a clip beside a screen as the screen is disabled, and takes it away when the clip ends or
 * the screen is enabled again or destroyed.
 */
#include "ui/view/effects/afterimage.h"

#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/templates.h"

void Afterimage::Read(const Attributes& attributes) { template_ = attributes.Text("afterimage"); }

void Afterimage::OnEnabled() { Remove(); }

void Afterimage::OnDisabled() {
  const Object& screen = GetObject();
  // When the parent is going as well, a sibling would not be seen, so none is made.
  const bool goesAlone = !screen.IsDestroyed() && screen.Parent()->IsActiveInHierarchy();
  if (!hasBeenSeen_ || !goesAlone) return;

  auto& clips = Service<Templates>().Create<ClipPlayer>(template_, *screen.Parent());
  image_ = clips.GetObject();
  fading_ = clips.Play().OnOver().Subscribe([this] { Remove(); });
}

void Afterimage::Remove() {
  fading_ = {};
  if (image_) image_->Destroy();
}
