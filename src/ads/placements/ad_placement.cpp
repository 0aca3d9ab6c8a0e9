/*
 * Fills a placement with the poster that AnzuManager picks for its id, and does so again when
 * playback starts.
 */
#include "ads/placements/ad_placement.h"

#include "ads/placements/anzu_manager.h"
#include "platform/engine/scene/templates.h"
#include "platform/services/own_ads.h"
#include "toolkit/view/localization.h"

void BaseAnzuGameAdPlacement::Read(const Attributes& attributes) {
  info_.placementId = static_cast<int>(attributes.Number("placement"));
}

void BaseAnzuGameAdPlacement::OnCreated() {
  // Subscribed as well as shown at once: before AnzuManager is initialised AdOn gives nothing, and
  // the event then brings the poster.
  Listen(Service<AnzuManager>().OnPlaybackStarted.Subscribe([this] { ShowAd(); }));
  ShowAd();
}

void BaseAnzuGameAdPlacement::ShowAd() {
  const auto ad = Service<AnzuManager>().AdOn(info_.placementId);
  if (ad) ShowPoster(IAdScreen::NameOf(*ad));
  // Last, so that listeners to OnAdReady find the new poster in place.
  SetAdReady(ad.has_value());
}

void BaseAnzuGameAdPlacement::ShowPoster(const std::string& name) {
  const auto& texts = Service<LocalizationProvider>();
  picture_->SetSprite("poster-" + name);
  if (title_) title_->SetText(texts.GetTranslation("Main/ad_" + name + "_title"));
  if (line_) line_->SetText(texts.GetTranslation("Main/ad_" + name + "_line"));
}

void BaseAnzuGameAdPlacement::ToggleAdVisual(bool isVisible) {
  ad_->SetActive(isVisible && AdReady());
}
