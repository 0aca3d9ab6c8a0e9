/*
 * Shows one of the game's own ads on a card, counts its eight seconds with lamps and reports
 * whether it was watched. AdCards makes a new card for each ad; when the card closes, End destroys
 * it and answers the callback if nobody has yet. A key in the prefs marks an ad that was watched
 * but not yet paid for, and the next ad then opens as already watched.
 */
#include "ui/view/ad_card.h"

#include <fmt/core.h>

#include <utility>

#include "toolkit/application.h"
#include "toolkit/player_prefs.h"
#include "toolkit/reload_source.h"
#include "toolkit/view/localization.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/generic_popups.h"

static constexpr int kLamps = 8;  // one for each second
static constexpr const char* kOwed = "ad_watched_unpaid";

void AdCardView::OnCreated() {
  AnimatedCloseableUI::OnCreated();
  Listen(thanks_->OnClick.Subscribe([this] { Close(); }));
}

void AdCardView::Show(int ad, bool isWatched) {
  ShowAd(ad);
  // Each call lights just its own lamp, so a watched ad needs all steps from 0 to 8. Otherwise the
  // loop runs once, with 0, which lights none.
  for (int lampsLit = 0; lampsLit <= (isWatched ? kLamps : 0); ++lampsLit) ShowSeconds(lampsLit);
  Open();
  if (!isWatched) StartCoroutine(CountSeconds(this));
}

void AdCardView::ShowPoster(int ad) {
  ShowAd(ad);
  ring_->SetActive(false);
  SetCloseButtonActive(false);
  thanks_->GetObject().SetActive(true);
  Open();
}

void AdCardView::ShowAd(int ad) {
  const std::string name = IAdScreen::NameOf(ad);
  const auto& texts = Service<LocalizationProvider>();
  picture_->SetSprite("poster-" + name);
  title_->SetText(texts.GetTranslation("Main/ad_" + name + "_title"));
  line_->SetText(texts.GetTranslation("Main/ad_" + name + "_line"));
}

Routine AdCardView::CountSeconds(Ref<AdCardView> self) {
  for (int lampsLit = 1; lampsLit <= kLamps; ++lampsLit) {
    co_await Seconds(1);
    self->ShowSeconds(lampsLit);
  }
  self->OnWatched.Raise();
}

// With 3 lamps lit the text says 5. With 8 it is empty, and the thanks button takes the place of
// the close button.
void AdCardView::ShowSeconds(int lampsLit) {
  if (lampsLit > 0) FindPart(fmt::format("lamp{}", lampsLit)).SetActive(true);
  isWatched_ = lampsLit == kLamps;
  seconds_->SetText(isWatched_ ? "" : std::to_string(kLamps - lampsLit));
  over_->SetActive(isWatched_);
  thanks_->GetObject().SetActive(isWatched_);
  SetCloseButtonActive(!isWatched_);
}

AdCards::AdCards(PopupManager& popups, const IReloadSource& reloads,
                 const IApplication& application, IPlayerPrefs& prefs)
    : popups_(popups), prefs_(prefs) {
  subscriptions_ += reloads.OnReload.Subscribe([this] { Close(); });
  subscriptions_ += application.WantsToQuit.Subscribe([this](const CloseRequest&) {
    // Closing leads to End and so to the reward. A card whose seconds still run is left alone.
    if (card_ && card_->IsWatched()) card_->Close();
  });
}

void AdCards::Show(int ad, OnClosed onClosed) {
  // Comes before the new callback is stored: it closes the former card, and that answers whatever
  // callback is stored with false.
  HangUp();
  onClosed_ = std::move(onClosed);
  watched_ = card_->OnWatched.Subscribe([this] {
    // Noted when the seconds are over and not at closing, so the debt is known even if the card
    // never closes.
    prefs_.SetInt(kOwed, 1);
    OnWatched.Raise();
  });
  card_->Show(ad, prefs_.HasKey(kOwed));
}

void AdCards::ShowPoster(int ad) {
  HangUp();
  card_->ShowPoster(ad);
}

void AdCards::HangUp() {
  Close();
  card_ = popups_.Create<AdCardView>("Popups/AdCardView");
  closing_ = card_->OnClose.Subscribe([this] { End(); });
  if (ICloseableUIManager* stack = popups_.Stack()) backButton_ = stack->HoldBackButton();
}

void AdCards::Close() {
  // The member is emptied before the call, so End, which follows from closing the card, finds
  // nothing to answer and leaves the key for a watched ad in place.
  if (onClosed_) std::exchange(onClosed_, nullptr)(false);
  if (card_) card_->Close();
}

void AdCards::End() {
  backButton_ = {};
  // Read before the card is destroyed below.
  const bool isWatched = card_ && card_->IsWatched();
  if (card_) card_->GetObject().Destroy();
  card_ = {};
  if (!onClosed_) return;
  if (isWatched) prefs_.DeleteKey(kOwed);  // the save with the reward writes that, too
  std::exchange(onClosed_, nullptr)(isWatched);
}
