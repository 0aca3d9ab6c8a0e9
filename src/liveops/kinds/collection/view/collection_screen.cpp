/*
 * Connects the album's models to its views. Each signal of the event queues a turn; when the turn
 * comes, its callback fills the window, opens it and returns it to the queue. Inside the album,
 * taps on pages and arrows only tell the model to move, and ShowPage answers OnPageSelected, so
 * the page on screen follows the model. Subscriptions of rows live in rows_ and rewardRows_ and
 * are replaced when the rows are filled again, while those in subscriptions_ last.
 */
#include "liveops/kinds/collection/view/collection_screen.h"

#include "board/discovery/item_progression_model.h"
#include "catalog/card_pack_database.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "liveops/kinds/collection/card_pictures.h"
#include "liveops/visuals.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/view/persistent_ui_view.h"

// The caller must hold the result as long as the rows are shown, since it carries their info taps.
// The handlers capture this, so the services must outlive it.
Subscriptions AlbumScreenServices::ShowRewards(Object& container,
                                               const std::vector<GenericRewardSettings>& all,
                                               std::string_view viewTemplate) const {
  Subscriptions taps;
  // Filtered before the rows are counted, so that row i and reward i belong together: if one of
  // three rewards does not exist, two rows are made.
  const std::vector<GenericRewardSettings> rewards = rewardRows.Existing(all);
  const auto rows =
      ShowRows<CollectionEventRewardEntryView>(container, rewards.size(), viewTemplate);
  for (size_t i = 0; i < rewards.size(); ++i) {
    rewardRows.SetupReward(rewards[i], *rows[i]);
    taps += rows[i]->OnInfoClick.Subscribe([this](int item) { itemPage.Open(item); });
  }
  return taps;
}

// Wires what lasts as long as the window. Open runs it only while the window is not made yet; a
// second run would subscribe each button twice.
void CollectionEventFullscreenUIController::Setup() {
  auto& view = view_.Get();
  states_.Setup(view.GetObject());
  const auto& cover = states_.GetState<CollectionEventAlbumUIState>();
  const auto& page = states_.GetState<CollectionEventPageUIState>();
  subscriptions_ += cover.infoButton->OnClick.Subscribe([this] { OnInfoClicked.Raise(); });
  subscriptions_ += page.nextButton->OnClick.Subscribe([this] { album_.TryMoveToNextPage(); });
  subscriptions_ +=
      page.previousButton->OnClick.Subscribe([this] { album_.TryMoveToPreviousPage(); });
  // Without this the cross would close the whole window. The view's GoBack raises the same
  // button's click.
  page.closeButton->OverrideClose([this] { ShowAlbum(); });
  subscriptions_ += album_.OnPageSelected.Subscribe([this] { ShowPage(); });
  subscriptions_ += event_.OnTimerUpdated.Subscribe([this] { ShowTime(); });
}

// Starts on the cover, even if the window was last left on a page. The cover is filled before the
// window opens, so nothing old is seen.
CloseableUI& CollectionEventFullscreenUIController::Open() {
  if (!view_.IsMade()) Setup();
  ShowAlbum();
  view_.Get().Open();
  return view_.Get();
}

void CollectionEventFullscreenUIController::ShowAlbum() {
  const auto& cover = states_.ChangeState<CollectionEventAlbumUIState>();
  cover.titleText->SetText(ValidateAndGetTranslation(services_.texts, event_.Title()));
  // Written at once, so that the timer is not stale until the next update.
  ShowTime();
  cover.fillBar->UpdateSlider(static_cast<float>(album_.CurrentProgress()),
                              static_cast<float>(album_.TotalCards()));
  // With 8 of 9 cards the text still promises the reward; with 9 of 9 it says that it is paid.
  const bool isFull = album_.CurrentProgress() == album_.TotalCards();
  cover.rewardDescriptionText->SetText(services_.texts.GetTranslation(
      isFull ? "Main/collection_event_paid" : "Main/collection_event_reward"));
  // Assigning drops the taps of the screen shown before. It must come before ShowPages, which adds
  // its own to rows_; the other way round the page buttons would go dead.
  rows_ = services_.ShowRewards(*cover.rewards, album_.AlbumRewards(),
                                "LiveOps/Collection/CollectionEventAlbumStateRewardEntryView");
  ShowPages();
}

// Takes the cover by GetState, without changing to it, so an update while a page is open leaves
// that page in front.
void CollectionEventFullscreenUIController::ShowTime() {
  states_.GetState<CollectionEventAlbumUIState>().timerText->SetText(
      services_.times.FormatLeft(event_.TimeToEnd()));
}

void CollectionEventFullscreenUIController::ShowPages() {
  const auto& cover = states_.GetState<CollectionEventAlbumUIState>();
  const auto& pages = album_.Pages();
  const auto rows = ShowRows<CollectionPageEntryView>(*cover.pagesContainer, pages.size(),
                                                      "LiveOps/Collection/CollectionPageEntryView");
  for (size_t i = 0; i < pages.size(); ++i) {
    const CollectionPageModel& page = *pages[i];
    rows[i]->pageImage->SetSprite(services_.pages.GetPageSpriteById(page.PageNumber()));
    rows[i]->pageNameText->SetText(services_.texts.GetTranslation(page.PageName()));
    rows[i]->fillBar->UpdateSlider(static_cast<float>(page.CurrentProgress()),
                                   static_cast<float>(page.TotalCards()));
    rows[i]->notification->SetActive(album_.IsNew(page));
    // The number is copied, as page is a reference of this loop pass. The tap does not show the
    // page itself; that waits for OnPageSelected.
    rows_ += rows[i]->button->OnClick.Subscribe(
        [this, number = page.PageNumber()] { album_.InteractWithPage(number); });
  }
}

// Needs a selected page, which is why it is called from OnPageSelected alone. All pages share one
// view, so everything on it is written anew.
void CollectionEventFullscreenUIController::ShowPage() {
  const auto& view = states_.ChangeState<CollectionEventPageUIState>();
  const CollectionPageModel& page = *album_.CurrentPage();
  view.pageImage->SetSprite(services_.pages.GetPageSpriteById(page.PageNumber()));
  view.pageNameText->SetText(services_.texts.GetTranslation(page.PageName()));
  view.fillBar->UpdateSlider(static_cast<float>(page.CurrentProgress()),
                             static_cast<float>(page.TotalCards()));
  view.nextButton->GetObject().SetActive(album_.HasNextPage());
  view.previousButton->GetObject().SetActive(album_.HasPreviousPage());
  // Replaces the taps of the cover or of the page before.
  rows_ = services_.ShowRewards(*view.rewards, page.Rewards(),
                                "LiveOps/Collection/CollectionEventPageStateRewardEntryView");

  view.scroll->SetPosition({});
  const auto& cards = page.Cards();
  const auto photos = ShowRows<CollectionCardEntryView>(
      *view.cardsContainer, cards.size(), "LiveOps/Collection/CollectionCardEntryView");
  for (size_t i = 0; i < cards.size(); ++i) {
    const CollectionCardModel& card = *cards[i];
    // A missing card hides only its picture: the name and the number of stars still show, and the
    // count of 0 turns the stars to their missing form.
    photos[i]->Setup({card.IsUnlocked() ? services_.cards.GetCardSpriteById(card.Id())
                                        : services_.cards.GetLockedSprite(),
                      services_.texts.GetTranslation(card.Name()), card.Rarity(), card.Count(),
                      album_.IsNew(card)});
  }
  const auto dots = ShowRows<PageIndicatorView>(
      *view.pagesNavigatorContainer, album_.Pages().size(), "LiveOps/Collection/PageIndicatorView");
  // With four pages and index 1, the second dot is lit.
  for (int i = 0; i < std::ssize(dots); ++i) {
    dots[i]->SetAsSelected(i == album_.CurrentPageIndex());
  }
}

// The three windows share one overlay container, but each kind of moment has its own turn, so a
// pack, a full page and a full album can wait in the queue side by side.
LiveOpsCollectionEventInteractionController::LiveOpsCollectionEventInteractionController(
    LiveOpsCollectionEventInteractionModel& event, LiveOpsInstructionsModel& instructions,
    const CollectionCardDatabase& cards, const CollectionPageDatabase& pages,
    const CardPackDatabase& packs, const RewardUtils& rewardRows, ItemProgressionModel& itemPage,
    const PersistentUIView& ui, IPriorityTriggerManager& queue, const ILocalizationProvider& texts,
    const TimeFormatter& times, ICoroutineRunner& runner)
    : event_(event),
      services_(cards, pages, packs, rewardRows, itemPage, texts, times),
      album_(event, services_, ui.FullScreenOverlayUIContainer()),
      pack_("LiveOps/Collection/PackOpeningUIView", ui.FullScreenOverlayUIContainer()),
      rewards_("LiveOps/Collection/PageAlbumRewardOverlayView", ui.FullScreenOverlayUIContainer()),
      albumTurn_(PriorityTriggerType::CollectionEventUI, queue, runner),
      packTurn_(PriorityTriggerType::CollectionEventPacks, queue, runner),
      pageTurn_(PriorityTriggerType::CollectionEventPageRewards, queue, runner),
      albumRewardTurn_(PriorityTriggerType::CollectionEventAlbumRewards, queue, runner) {
  subscriptions_ += album_.OnInfoClicked.Subscribe([&instructions] { instructions.Enable(); });
  subscriptions_ += event.OnOpenInteraction.Subscribe([this] {
    // A second tap on the badge before the first gets its turn adds nothing. Packs and rewards
    // have no such check, because each of them has to be shown.
    if (albumTurn_.IsWaiting()) return;
    albumTurn_.Add([this]() -> CloseableUI& { return album_.Open(); });
  });
  subscriptions_ += event.Collection().OnPackOpened.Subscribe(
      [this](int packId, const std::vector<ReceivedCard>& received) {
        // Copies the id and the cards, since the event's arguments may be gone when the turn
        // comes.
        packTurn_.Add(
            [this, packId, received]() -> CloseableUI& { return ShowPack(packId, received); });
      });
  subscriptions_ +=
      event.Album().OnPageRewarded.Subscribe([this](const CollectionPageModel* const& page) {
        // Copies the pointer, not the page, so the page must live until its turn.
        pageTurn_.Add([this, page]() -> CloseableUI& { return ShowPageRewards(*page); });
      });
  subscriptions_ += event.Album().OnAlbumRewarded.Subscribe(
      [this] { albumRewardTurn_.Add([this]() -> CloseableUI& { return ShowAlbumRewards(); }); });
}

CloseableUI& LiveOpsCollectionEventInteractionController::ShowPack(
    int packId, const std::vector<ReceivedCard>& cards) {
  std::vector<CardLook> looks;
  for (const auto& [card, isNew] : cards) {
    // The count is 1 whatever the player owns: the stars are lit and no repeat number appears, so
    // only isNew tells a first copy from a repeat.
    looks.push_back({services_.cards.GetCardSpriteById(card.id),
                     services_.texts.GetTranslation(card.name), card.rarity, 1, isNew});
  }
  const CardPackDatabaseEntry& pack = services_.packs.GetEntryById(packId);
  // Show opens the window itself, so no Open follows here, unlike with the rewards.
  pack_.Get().Show(pack.fullscreenClosedPackSprite, pack.fullscreenOpenPackSprite, looks);
  return pack_.Get();
}

// Page and album rewards use the same window and the same rewardRows_, so each filling replaces
// the one before.
CloseableUI& LiveOpsCollectionEventInteractionController::ShowPageRewards(
    const CollectionPageModel& page) {
  PageAlbumRewardOverlayView& view = rewards_.Get();
  view.SetPageState(services_.texts.GetTranslation(page.PageName()),
                    services_.pages.GetPageSpriteById(page.PageNumber()));
  rewardRows_ = services_.ShowRewards(view.RewardsContainer(), page.Rewards(),
                                      "LiveOps/Collection/CollectionEventPageAlbumRewardEntryView");
  view.Open();
  return view;
}

// The event's title serves as the album's name, and no picture is set.
CloseableUI& LiveOpsCollectionEventInteractionController::ShowAlbumRewards() {
  PageAlbumRewardOverlayView& view = rewards_.Get();
  view.SetAlbumState(ValidateAndGetTranslation(services_.texts, event_.Title()));
  rewardRows_ = services_.ShowRewards(view.RewardsContainer(), event_.Album().AlbumRewards(),
                                      "LiveOps/Collection/CollectionEventPageAlbumRewardEntryView");
  view.Open();
  return view;
}

void LiveOpsCollectionEventInteractionController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                                            BaseLiveOpsUIState*) {
  view_->descriptionText->SetText(ValidateAndGetTranslation(services_.texts, event_.Description()));
  view_->backgroundIllustration->SetSprite(look.backgroundSprite);
}

// Writes the time alone; the text and the picture stay as SetupView left them.
void LiveOpsCollectionEventInteractionController::SyncView() {
  view_->timerText->SetText(services_.times.FormatLeft(event_.TimeToEnd()));
}
