/*
 * Gives the album screen its views: cover, page, pack opening, reward window and the small rows
 * inside them. Most are passive, with public parts or a setter that the controller fills. CardLook
 * carries a photo's data in, so the views never see the card models. Only the pack opening carries
 * state from one step to the next, from Show through Present to the closing tap.
 */
#pragma once

#include "liveops/view/state.h"
#include "platform/engine/input/scroll_area.h"
#include "ui/view/close_button.h"
#include "ui/view/popup_ui.h"
#include "ui/view/reward_entry_view.h"
#include "ui/view/widgets/fill_bars.h"

// One star of a photo. Whether it is shown at all depends on the rarity and is set from outside;
// this only swaps its two pictures.
class CardRarityStarEntryView : public View {
 public:
  using View::View;

  // Switches both objects, so that just one of them is on whatever was set before.
  void SetObtained(bool isObtained) {
    obtained_->SetActive(isObtained);
    missing_->SetActive(!isObtained);
  }

 private:
  Part<Object> obtained_{*this, "obtained"};
  Part<Object> missing_{*this, "missing"};
};

// Owns its strings, so a look stays valid when the model behind it changes.
struct CardLook {
  std::string sprite;
  std::string name;
  int rarity = 0;
  int count = 0;  // 0: it is missing
  // Shows the new tag, and in an opened pack the effect at the reveal too.
  bool isNew = false;
};

// A photo.
class CollectionCardEntryView : public View {
 public:
  using View::View;

  // Writes every part, so a row that is used again keeps nothing of the card it showed before.
  void Setup(const CardLook& look);
  // The name grows against the scale to stay legible in a small pack; the album page does without
  // it.
  void KeepNameReadable(float scale);  // in which the photo is drawn

 private:
  Part<Image> cardImage_{*this, "cardImage"};
  Part<Text> cardNameText_{*this, "cardNameText"};
  Part<Object> rarityStars_{*this, "rarityStars"};
  Part<Object> repetitionContainer_{*this, "repetitionContainer"};
  Part<Text> repetitionText_{*this, "repetitionText"};
  Part<Object> newTag_{*this, "newTag"};
};

// One page, on the album's cover.
class CollectionPageEntryView : public View {
 public:
  using View::View;

  Part<Button> button{*this, "button"};
  Part<Image> pageImage{*this, "pageImage"};
  Part<Text> pageNameText{*this, "pageNameText"};
  Part<TextContinuousFillBarUI> fillBar{*this, "fillBar"};
  // On while the album counts the page as new, however full it is.
  Part<Object> notification{*this, "notification"};
};

class PageIndicatorView : public View {
 public:
  using View::View;

  void SetAsSelected(bool isSelected) {
    indicator_->SetSprite(isSelected ? "scrap-dot-on" : "scrap-dot");
  }

 private:
  Part<Image> indicator_{*this, "indicator"};
};

class CollectionEventRewardEntryView : public RewardEntryView {
 public:
  using RewardEntryView::RewardEntryView;

  // Hides the container along with an empty text, so that no empty one stands beside the reward.
  void SetRewardText(std::string_view text) override {
    rewardTextContainer_->SetActive(!text.empty());
    RewardEntryView::SetRewardText(text);
  }

 private:
  Part<Object> rewardTextContainer_{*this, "rewardTextContainer"};
};

// Common type of the cover and the page, between which the screen changes.
class BaseCollectionEventUIState : public View {
 public:
  using View::View;
};

// The cover: what the full album pays, and its pages.
class CollectionEventAlbumUIState : public BaseCollectionEventUIState {
 public:
  using BaseCollectionEventUIState::BaseCollectionEventUIState;

  Part<Button> infoButton{*this, "infoButton"};
  Part<Text> titleText{*this, "titleText"};
  // Rewritten on each timer update, also while a page is open.
  Part<Text> timerText{*this, "timerText"};
  Part<Text> rewardDescriptionText{*this, "rewardDescriptionText"};
  Part<TextContinuousFillBarUI> fillBar{*this, "fillBar"};
  Part<Object> rewards{*this, "rewards"};
  Part<Object> pagesContainer{*this, "pagesContainer"};
};

class CollectionEventPageUIState : public BaseCollectionEventUIState {
 public:
  using BaseCollectionEventUIState::BaseCollectionEventUIState;

  // Its close is overridden: it leads back to the cover and leaves the window open.
  Part<CloseButton> closeButton{*this, "closeButton"};
  Part<Button> nextButton{*this, "nextButton"};
  Part<Button> previousButton{*this, "previousButton"};
  Part<Image> pageImage{*this, "pageImage"};
  Part<Text> pageNameText{*this, "pageNameText"};
  Part<TextContinuousFillBarUI> fillBar{*this, "fillBar"};
  Part<Object> rewards{*this, "rewards"};
  // Put back to the start for each page, because all pages share this one view.
  Part<ScrollArea> scroll{*this, "scroll"};
  Part<Object> cardsContainer{*this, "cardsContainer"};
  Part<Object> pagesNavigatorContainer{*this, "pagesNavigatorContainer"};
};

class CollectionEventFullscreenUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "CollectionEventUIView"; }
  bool GoBack() override;  // from a page to the cover, as its cross does

 private:
  // Its being active is what tells GoBack whether a page or the cover is in front.
  Part<CollectionEventPageUIState> page_{*this, "page"};
};

class PackOpeningCardEntryView : public View {
 public:
  using View::View;

  void Setup(const CardLook& look, float scale);
  // Setup comes first; it hides the photo and keeps isNew_, which decides here whether the effect
  // shows.
  void Reveal();

 private:
  Part<CollectionCardEntryView> cardEntry_{*this, "cardEntry"};
  Part<Object> newCardEffect_{*this, "newCardEffect"};
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  bool isNew_ = false;
};

// One envelope. The first tap opens it, the second lays the photos away; in between taps do
// nothing.
class PackOpeningUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "PackOpeningUIView"; }

  // Starts the presentation from the beginning, even if an earlier one is still running.
  void Show(std::string_view closedPack, std::string_view openPack,
            const std::vector<CardLook>& cards);

  void OnCreated() override;

 private:
  static Routine Present(Ref<PackOpeningUIView> self);

  Part<Button> overlayButton_{*this, "overlayButton"};
  Part<Image> closedPack_{*this, "closedPack"};
  Part<Image> openPack_{*this, "openPack"};
  Part<Object> content_{*this, "content"};
  Part<Object> cardsContainer_{*this, "cardsContainer"};
  Ref<ClipPlayer> clips_ = GetObject().Get<ClipPlayer>();
  // Pointers to the rows in the container, replaced by each Show; Present reveals them in this
  // order.
  std::vector<PackOpeningCardEntryView*> cards_;
  // Set by the overlay button at any time and cleared by Present when it starts to wait.
  bool isTapped_ = false;
  // Kept so that the next Show can stop a presentation that has not finished.
  RunHandle presentation_;
};

// A page is full, or the album. Everything is paid already.
class PageAlbumRewardOverlayView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "PageAlbumRewardView"; }

  // Either of these two calls turns the other state's object off, so one window serves both cases.
  void SetPageState(std::string_view name, std::string_view sprite);
  void SetAlbumState(std::string_view name);
  // Filled by the controller before the window opens, for a page and for the album alike.
  Object& RewardsContainer() const { return *rewardsContainer_; }

  // The claim button does nothing but close the window.
  void OnCreated() override;

 private:
  Part<ColoredButtonUI> claimButton_{*this, "claimButton"};
  Part<Object> albumState_{*this, "albumState"};
  Part<Object> pageState_{*this, "pageState"};
  Part<Image> pageImage_{*this, "pageImage"};
  Part<Text> pageNameText_{*this, "pageNameText"};
  Part<Text> albumNameText_{*this, "albumNameText"};
  Part<Object> rewardsContainer_{*this, "rewardsContainer"};
};

// What lies in the event's window while it runs. It closes at once: the badge opens the album.
class LiveOpsCollectionEventInteractionUIView : public BaseLiveOpsUIState {
 public:
  static constexpr char kTemplate[] = "LiveOps/Collection/LiveOpsCollectionEventInteractionUIState";
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  Part<Text> descriptionText{*this, "descriptionText"};
  Part<Text> timerText{*this, "timerText"};
  Part<Image> backgroundIllustration{*this, "backgroundIllustration"};
};
