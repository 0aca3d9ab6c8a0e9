/*
 * Fills the album's views with ready-made looks and runs the pack opening. Show lays out all
 * photos hidden, then Present plays the clips, waits for a tap, reveals the photos one by one and
 * waits for a second tap to close. The overlay button and Present talk only through isTapped_,
 * which Present clears before each wait.
 */
#include "liveops/kinds/collection/view/album_views.h"

#include <algorithm>

#include "liveops/view/rows.h"
#include "platform/engine/input/input.h"
#include "platform/engine/layout/layout.h"

void CollectionCardEntryView::Setup(const CardLook& look) {
  cardImage_->SetSprite(look.sprite);
  cardNameText_->SetText(look.name);
  int rarity = look.rarity;
  for (auto* star : rarityStars_->Collect<CardRarityStarEntryView>()) {
    // Rarity 3 tests 3, 2, 1, 0, so the first three stars show and the rest are hidden.
    star->GetObject().SetActive(rarity-- > 0);
    star->SetObtained(look.count > 0);
  }
  repetitionContainer_->SetActive(look.count > 1);
  // The first copy is not a repeat: a count of 3 reads +2.
  repetitionText_->SetText(fmt::format("+{}", look.count - 1));
  newTag_->SetActive(look.isNew);
}

void CollectionCardEntryView::KeepNameReadable(float scale) {
  constexpr float kSmallest = 0.7f;
  Object& name = cardNameText_->GetObject();
  // At a photo scale of 0.5 the name is scaled by 1.4, which gives 0.7 on the screen. The width
  // shrinks by the same factor, so the line takes as much room as before, also when a name comes
  // through here again.
  const float larger = std::max(1.0f, kSmallest / scale);
  name.size.x *= name.scale.x / larger;
  name.scale = {larger, larger};
}

bool CollectionEventFullscreenUIView::GoBack() {
  if (!page_->GetObject().IsActive()) return false;
  page_->closeButton->OnClick.Raise();
  return true;
}

void PackOpeningCardEntryView::Setup(const CardLook& look, float scale) {
  isNew_ = look.isNew;
  cardEntry_->Setup(look);
  cardEntry_->KeepNameReadable(scale);
  cardEntry_->GetObject().SetActive(false);
  newCardEffect_->SetActive(false);
}

void PackOpeningCardEntryView::Reveal() {
  cardEntry_->GetObject().SetActive(true);
  newCardEffect_->SetActive(isNew_);
  animation_->Play("CardReveal");
}

void PackOpeningUIView::OnCreated() {
  Listen(overlayButton_->OnClick.Subscribe([this] { isTapped_ = true; }));
}

void PackOpeningUIView::Show(std::string_view closedPack, std::string_view openPack,
                             const std::vector<CardLook>& cards) {
  closedPack_->SetSprite(closedPack);
  openPack_->SetSprite(openPack);
  cards_ = ShowRows<PackOpeningCardEntryView>(*cardsContainer_, cards.size(),
                                              "LiveOps/Collection/PackOpeningCardEntryView");
  RebuildLayout(*cardsContainer_);
  // Comes after the layout is rebuilt, because it reads the container's scale.
  for (size_t i = 0; i < cards.size(); ++i) cards_[i]->Setup(cards[i], cardsContainer_->scale.x);
  content_->SetActive(false);
  Open();
  // A presentation still running would share isTapped_ and cards_ with the new one.
  presentation_.Stop();
  presentation_ = StartCoroutine(Present(this));
}

// Static with a Ref, so that the coroutine's frame holds its own handle instead of a bare this.
Routine PackOpeningUIView::Present(Ref<PackOpeningUIView> self) {
  constexpr double kRevealSeconds = 0.2;
  const auto tap = [&self] { return self->isTapped_; };
  co_await self->clips_->Play("PackScaleIn");
  self->clips_->Play("PackIdle");
  self->isTapped_ = false;
  co_await Until(tap);

  co_await self->clips_->Play("PackOpen");
  self->content_->SetActive(true);
  for (auto* card : self->cards_) {
    card->Reveal();
    self->Service<Input>().MarkNew(self->overlayButton_->GetObject());  // now it lays them away
    co_await Seconds(kRevealSeconds);
  }
  // Forgets taps made during the reveal, which takes about a second for five photos.
  self->isTapped_ = false;
  co_await Until(tap);
  self->Close();
}

void PageAlbumRewardOverlayView::OnCreated() {
  Listen(claimButton_->OnClick.Subscribe([this] { Close(); }));
}

void PageAlbumRewardOverlayView::SetPageState(std::string_view name, std::string_view sprite) {
  albumState_->SetActive(false);
  pageState_->SetActive(true);
  pageNameText_->SetText(name);
  pageImage_->SetSprite(sprite);
}

void PageAlbumRewardOverlayView::SetAlbumState(std::string_view name) {
  pageState_->SetActive(false);
  albumState_->SetActive(true);
  albumNameText_->SetText(name);
}
