/*
 * Fills the popup's example pictures and holds back its closing for one second after it opens.
 */
#include "items/view/source_reward_ui_view.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"

void SourceRewardUIView::OnCreated() {
  OverlayedCloseableUI::OnCreated();
  Listen(ok_->OnClick.Subscribe([this] { Close(); }));
}

void SourceRewardUIView::SetExamples(const std::vector<std::string>& sprites) {
  const auto& elements = examples_->Children();
  // The list is live, so each Create brings the loop nearer its end. Children are not removed:
  // after a call with 3 sprites, a call with 1 hides the other 2.
  while (elements.size() < sprites.size()) {
    Service<Templates>().Create("Items/SourceRewardUIElement", *examples_);
  }
  for (size_t i = 0; i < elements.size(); ++i) {
    elements[i]->SetActive(i < sprites.size());
    if (i < sprites.size()) elements[i]->InChildren<Image>()->SetSprite(sprites[i]);
  }
}

void SourceRewardUIView::Open(bool enableOverlayClose) {
  OverlayedCloseableUI::Open(enableOverlayClose);
  // The base class may have left the popup closed, and then there is no delay to run.
  if (IsOpen()) closeDelay_.Start(AllowClosingLater(this));
}

Routine SourceRewardUIView::AllowClosingLater(Ref<SourceRewardUIView> self) {
  self->SetCanClose(false);
  // Hidden for as long as closing is barred, so that no dead button is on show.
  self->ok_->GetObject().SetActive(false);
  co_await Seconds(1);
  self->SetCanClose(true);
  self->ok_->GetObject().SetActive(true);
  self->footer_->Play();
}
