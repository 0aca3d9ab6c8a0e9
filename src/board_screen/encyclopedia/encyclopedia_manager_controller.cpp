/*
 * Runs the encyclopedia window and the badge that opens it. The window is built from the model's
 * settings when it is first opened, and again after an update has cleared isBuilt_; later openings
 * just sync the states. A click on an entry asks the model to claim, and the model's events come
 * back to start the flights of rewards and the claim animation. The badge controller redraws its
 * progress and notification on events of the model and of item discovery.
 */
#include "board_screen/encyclopedia/encyclopedia_manager_controller.h"

#include <fmt/format.h>

#include <algorithm>

#include "board/active_board.h"
#include "board/board_visuals.h"
#include "board/discovery/item_discovery_tracker.h"
#include "board/flights/flight_space.h"
#include "board/flights/screen_flights.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/reward_sprite_id.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "options/game_global_settings.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localized_text.h"

namespace {
// Entries in one row of a section.
constexpr int kRowLength = 4;
}  // namespace

EncyclopediaManagerController::EncyclopediaManagerController(
    EncyclopediaModel& model, const ILazy<Ref<EncyclopediaUIView>>& view,
    const BoardVisualsProvider& visuals, const BoardItemDatabase& pictures,
    const ActiveBoardChangeNotifier& boards, MultipleEarnedItemController& earnedItems,
    CollectAnnouncer& announcer, const ILocalizationProvider& texts, Templates& templates,
    ICoroutineRunner& runner)
    : model_(model),
      lazyView_(view),
      visuals_(visuals),
      pictures_(pictures),
      boards_(boards),
      earnedItems_(earnedItems),
      announcer_(announcer),
      texts_(texts),
      templates_(templates),
      runner_(runner) {}

void EncyclopediaManagerController::Initialize() {
  subscriptions_ += model_.OnOpened.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnUpdate.Subscribe([this] {
    // Nothing is rebuilt here; the next Enable does it, so updates while the window is closed cost
    // no building.
    isBuilt_ = false;
    if (view_ && view_->IsOpen()) view_->Close();  // its board is gone
  });
  subscriptions_ += model_.OnRewardClaimed.Subscribe(
      [this](int itemId, const auto& rewards) { HandleRewardClaimed(itemId, rewards); });
  subscriptions_ +=
      model_.OnAllSectionRewardsClaimed.Subscribe([this](int section, const auto& rewards) {
        // Without a built window there is no section view to take the starting place from.
        if (!isBuilt_) return;
        earnedItems_.Enable(rewards, RewardType::Encyclopedia,
                            sections_[section].view->RewardsContainer().WorldCenter());
      });
  subscriptions_ += model_.OnFinalRewardsClaimed.Subscribe([this](const auto& rewards) {
    if (!isBuilt_) return;
    earnedItems_.Enable(rewards, RewardType::Encyclopedia, view_->RewardsContainer().WorldCenter());
  });
}

// The view is fetched at the first opening, not at construction. Build has to precede both syncs,
// as they work on the sections and entries that it makes.
void EncyclopediaManagerController::Enable() {
  if (!model_.IsEnabled()) return;
  if (!view_) view_ = lazyView_.Value();
  if (!isBuilt_) Build();
  SyncView();
  for (Entry& entry : entries_) SyncEntry(entry);
  view_->Open();
}

void EncyclopediaManagerController::Build() {
  // Entries go first: they hold the click subscriptions and claim animations that refer to the
  // views destroyed next.
  entries_.clear();
  for (const Section& section : sections_) section.view->GetObject().Destroy();
  sections_.clear();
  for (const Ref<Object>& tile : finalRewards_) tile->Destroy();
  finalRewards_.clear();

  const EncyclopediaSettings& settings = model_.Settings();
  view_->SetTitle(ValidateAndGetTranslation(texts_, settings.title));
  view_->SetEncyclopediaIcon(visuals_.GetEncyclopediaIcon());
  view_->SetRewardTrackActive(settings.rewards.has_value());
  // The returned controllers are dropped, since the final tiles get no claimed status later; their
  // objects are remembered so that the next Build can destroy them.
  if (settings.rewards) AddRewards(*settings.rewards, view_->RewardsContainer(), &finalRewards_);
  // Sections are built in the order of the settings, because SyncView and the claim handler use
  // one index for both lists.
  for (int i = 0; i < std::ssize(settings.sections); ++i) BuildSection(i);
  view_->ScrollToTop();
  isBuilt_ = true;
}

void EncyclopediaManagerController::BuildSection(int index) {
  const EncyclopediaSectionSettings& settings = model_.Settings().sections[index];
  auto& view = templates_.Create<EncyclopediaFamilyEntryUIView>(
      "Encyclopedia/EncyclopediaFamilyEntryUIView", view_->FamiliesContainer());
  view.SetFamilyName(ValidateAndGetTranslation(texts_, settings.name));
  Section section{view, {}};
  // These controllers are kept, as SyncView marks their tiles as claimed.
  if (settings.rewards) section.rewards = AddRewards(*settings.rewards, view.RewardsContainer());
  sections_.push_back(std::move(section));

  Object* row = nullptr;
  for (size_t i = 0; i < settings.entries.size(); ++i) {
    // A new row starts at every fourth entry: ten entries open rows at 0, 4 and 8, holding 4, 4
    // and 2. A section without entries gets no row.
    if (i % kRowLength == 0) {
      row = &templates_.Create("Encyclopedia/EncyclopediaRow", view.RowsContainer());
    }
    AddEntry(index, settings.entries[i], *row);
  }
}

void EncyclopediaManagerController::AddEntry(int section, const EncyclopediaEntrySettings& settings,
                                             Object& row) {
  auto& view = templates_.Create<EncyclopediaItemEntryUIView>(
      "Encyclopedia/EncyclopediaItemEntryUIView", row);
  view.GetObject().name = fmt::format("item-{}", settings.itemId);
  view.SetLevel(GameGlobalSettings::ItemSettings::GetItemLevel(settings.itemId));
  // The click handler and PlayClaim hold on to this reference, so entries_ must not move its
  // elements when it grows. The icon is taken from the first reward, so settings.rewards must not
  // be empty.
  Entry& entry = entries_.emplace_back(
      Entry{section,
            settings.itemId,
            GetRewardIcon(settings.rewards.front(), pictures_, view.Service<CardPackDatabase>()),
            view,
            {},
            std::make_unique<UniqueCoroutine>(runner_)});
  entry.click = view.OnRewardClicked().Subscribe(
      [this, &entry] { model_.Claim(entry.section, entry.itemId); });
}

// Makes one tile for each reward. The caller owns the returned controllers; made, if given, also
// collects the tiles' objects.
EncyclopediaManagerController::Tiles EncyclopediaManagerController::AddRewards(
    const EncyclopediaModel::Rewards& rewards, Object& parent, std::vector<Ref<Object>>* made) {
  Tiles tiles;
  for (const GenericRewardSettings& reward : rewards) {
    auto& view = templates_.Create<ItemProductUIView>("Encyclopedia/ListReward", parent);
    tiles.push_back(std::make_unique<ItemProductController>(view, pictures_, boards_));
    tiles.back()->SetupReward(reward);
    if (made) made->emplace_back(view.GetObject());
  }
  return tiles;
}

void EncyclopediaManagerController::SyncView() {
  view_->SetProgress(model_.ClaimedItemCount(), model_.TotalItemCount());
  for (size_t i = 0; i < sections_.size(); ++i) {
    // The section's tiles turn to claimed together, once all of its items have been claimed.
    const bool isPaid = model_.HasClaimedAllItems(model_.Settings().sections[i]);
    for (const auto& reward : sections_[i].rewards) reward->SetupClaimedStatus(isPaid);
  }
}

void EncyclopediaManagerController::SyncEntry(Entry& entry) {
  // A claim animation still waiting would otherwise set the claimed state later, over the state
  // chosen here.
  entry.animation->Stop();
  switch (model_.StateOf(entry.itemId)) {
    case EncyclopediaEntryState::Undiscovered:
      return entry.view->ActivateUndiscoveredState();
    case EncyclopediaEntryState::Discovered:
      return entry.view->ActivateRewardState(entry.rewardSprite);
    case EncyclopediaEntryState::Claimed:
      return entry.view->ActivateClaimedState(pictures_.GetById(entry.itemId));
  }
}

// An item may stand in several entries. With two of them both turn to claimed and animate, but the
// rewards are announced once, from the first one's place.
void EncyclopediaManagerController::HandleRewardClaimed(int itemId,
                                                        const EncyclopediaModel::Rewards& rewards) {
  if (!isBuilt_) return;
  SyncView();
  bool hasFlown = false;
  for (Entry& entry : entries_) {
    if (entry.itemId != itemId) continue;
    // The view tells a place on the screen, while the announcer is given one on the ground, hence
    // the two conversions.
    const Vec3 origin = FlightToGround(ScreenToFlight(entry.view->RewardPosition()));
    if (!hasFlown) {
      for (const auto& reward : rewards)
        announcer_.Collect(origin, reward, RewardType::Encyclopedia);
    }
    hasFlown = true;
    // Set before the animation starts; PlayClaim shows the reward animation for a second and then
    // returns to this state.
    entry.view->ActivateClaimedState(pictures_.GetById(itemId));
    entry.animation->Start(PlayClaim(*this, entry));
  }
}

Routine EncyclopediaManagerController::PlayClaim(EncyclopediaManagerController& self,
                                                 Entry& entry) {
  entry.view->ActivateRewardAnimationState();
  co_await Seconds(1);
  // The view may have been destroyed during the wait.
  if (entry.view) entry.view->ActivateClaimedState(self.pictures_.GetById(entry.itemId));
}

EncyclopediaBadgeUIController::EncyclopediaBadgeUIController(EncyclopediaModel& model,
                                                             const IItemDiscoveryTracker& discovery,
                                                             const BoardVisualsProvider& visuals,
                                                             const BoardEventWidgets& widgets)
    : model_(model), discovery_(discovery), visuals_(visuals), widgets_(widgets) {
  // Each of these events can alter the count, the notification or whether the badge is shown at
  // all, so they share one full sync.
  subscriptions_ += model_.OnUpdate.Subscribe([this] { SyncView(); });
  subscriptions_ += model_.OnRewardClaimed.Subscribe([this](int, const auto&) { SyncView(); });
  subscriptions_ += discovery_.OnItemDiscovered.Subscribe([this](int) { SyncView(); });
  subscriptions_ += discovery_.OnItemUnlocked.Subscribe([this](int) { SyncView(); });
}

// Takes over the badge of the board now shown. The old click subscription is dropped first, so it
// is gone even when this board has no badge.
void EncyclopediaBadgeUIController::InitializeBoard() {
  view_ = widgets_.encyclopediaBadge;
  click_ = {};
  if (view_) click_ = view_->OnClick().Subscribe([this] { model_.Open(); });
  SyncView();
}

void EncyclopediaBadgeUIController::SyncView() {
  if (!view_) return;
  const std::string& icon = visuals_.GetEncyclopediaIcon();
  // A board without an encyclopedia icon hides the badge even while the model is enabled.
  const bool isShown = model_.IsEnabled() && !icon.empty();
  view_->GetObject().SetActive(isShown);
  if (!isShown) return;
  view_->SetIcon(icon);
  // With 3 of 12 items claimed this reads "3/12"; items discovered but not yet claimed do not
  // count.
  view_->SetProgress(fmt::format("{}/{}", model_.ClaimedItemCount(), model_.TotalItemCount()));
  view_->SetNotificationActive(model_.HasClaimableRewards());
}
