#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "platform/services/own_ads.h"
#include "ui/ui_hold.h"
#include "ui/view/popup_ui.h"

class IApplication;
class IPlayerPrefs;
class IReloadSource;
class PopupManager;

// One of the game's own ads. Its seconds count only while the game is in front.
class AdCardView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "ad_card"; }
  void Show(int ad, bool isWatched);  // already: its seconds are over
  void ShowPoster(int ad);            // no seconds to wait for
  bool IsWatched() const { return isWatched_; }
  void OnCreated() override;

  Event<> OnWatched;

 private:
  static Routine CountSeconds(Ref<AdCardView> self);
  void ShowAd(int ad);
  void ShowSeconds(int lampsLit);

  Part<Image> picture_{*this, "picture"};
  Part<Text> title_{*this, "title"};
  Part<Text> line_{*this, "line"};
  Part<Object> ring_{*this, "ring"};
  Part<Text> seconds_{*this, "seconds"};
  Part<Object> over_{*this, "over"};
  Part<Button> thanks_{*this, "thanks"};
  bool isWatched_ = false;
};

// Hangs the ads up above everything else; touches and the back key end there. A reload takes them
// down, without reward. Who closes the game under one that he has watched has earned it; whose game
// is killed there need not watch the next one.
class AdCards : public IAdScreen {
 public:
  AdCards(PopupManager& popups, const IReloadSource& reloads, const IApplication& application,
          IPlayerPrefs& prefs);

  void Show(int ad, OnClosed onClosed) override;
  void ShowPoster(int ad) override;
  void Close() override;

 private:
  void HangUp();
  void End();

  PopupManager& popups_;
  IPlayerPrefs& prefs_;
  Ref<AdCardView> card_;
  OnClosed onClosed_;
  UIHold backButton_;
  Subscription watched_;
  Subscription closing_;
  Subscriptions subscriptions_;
};
