/*
 * Draws cards from packs, counts them into the save data and pays for pages and the album as they
 * fill. The constructor builds cards and pages from the settings and gives the generator the cards
 * grouped by rarity. Opening a pack then runs each drawn card through Count, which may swap it,
 * records it and calls PayPage if its page has just become full. Showing a page clears its marks
 * for new cards in two steps, with an event after each.
 */
#include "liveops/kinds/collection/album.h"

#include <algorithm>

#include "analytics/live_ops_events.h"
#include "economy/rewards/reward_manager.h"

namespace {

void AddOnce(std::vector<int>& numbers, int number) {
  if (!std::ranges::count(numbers, number)) numbers.push_back(number);
}

}  // namespace

int CollectionPageModel::CurrentProgress() const {
  return static_cast<int>(std::ranges::count_if(cards_, &CollectionCardModel::IsUnlocked));
}

bool CollectionPageModel::EvaluateCompletion() {
  // True comes only once for each page object, which is what keeps a page from being paid for
  // again on later repeats.
  if (isCompleted_ || CurrentProgress() < TotalCards()) return false;
  isCompleted_ = true;
  return true;
}

CollectionAlbumModel::CollectionAlbumModel(const LiveOpsCardCollectionProgressionSettings& settings,
                                           LiveOpsCardCollectionProgressionData& data,
                                           IRandomProvider& random, IRewardManagerModel& rewards,
                                           IAnalyticsManager& analytics)
    : settings_(settings),
      data_(data.collectionData),
      uid_(data.liveOpsUid),
      templateId_(data.liveOpsTemplateId),
      rewards_(rewards),
      analytics_(analytics),
      generator_(random, settings.pitySettings) {
  CardsByRarity byRarity;
  for (const auto& card : settings.cardCatalogSettings.cards) AddCard(card, byRarity);
  // Gives each rarity of the settings a counter. A count already in the save has to stay, or a
  // restart would lose the repeats collected so far.
  for (const auto& [rarity, cards] : byRarity) data_.rarityPityCounter.Add(rarity, 0);
  generator_.Initialize(std::move(byRarity));
  // The results are dropped on purpose: the pages are marked as full without going through
  // PayPage.
  for (const auto& page : pages_) page->EvaluateCompletion();  // these were paid long ago
}

void CollectionAlbumModel::AddCard(const CollectionCardSettings& settings,
                                   CardsByRarity& byRarity) {
  // A card that the save does not know yet gets an entry with zero copies, so TotalCards includes
  // it.
  int& count = data_.acquiredCards[settings.id];
  auto& card = *cards_.emplace_back(std::make_unique<CollectionCardModel>(settings, count));
  byRarity[card.Rarity()].push_back(&card);
  PageOf(card.PageNumber()).AddCard(card);
}

// Makes the page when its first card asks for it, which gives pages_ its order. The settings must
// hold that page; their OnDeserialized refuses a card whose page is missing.
CollectionPageModel& CollectionAlbumModel::PageOf(int pageNumber) {
  const auto page =
      std::ranges::find(pages_, pageNumber, [](const auto& each) { return each->PageNumber(); });
  if (page != pages_.end()) return **page;
  const auto& all = settings_.pageCatalogSettings.pages;
  const auto settings = std::ranges::find(all, pageNumber, &CollectionPageSettings::pageId);
  return *pages_.emplace_back(std::make_unique<CollectionPageModel>(*settings));
}

int CollectionAlbumModel::CurrentProgress() const {
  return static_cast<int>(
      std::ranges::count_if(data_.acquiredCards, [](const auto& card) { return card.second > 0; }));
}

bool CollectionAlbumModel::IsNew(const CollectionPageModel& page) const {
  return std::ranges::count(data_.notificationPendingPages, page.PageNumber()) > 0;
}
bool CollectionAlbumModel::IsNew(const CollectionCardModel& card) const {
  return std::ranges::count(data_.notificationPendingCards, card.Id()) > 0;
}

std::vector<ReceivedCard> CollectionAlbumModel::GenerateCardsFromPackage(
    const CardPackSettings& pack) {
  std::vector<ReceivedCard> received;
  for (CollectionCardModel* card : generator_.GenerateFromPackage(pack)) {
    // Count may point card at another one, so it has to run before the card's details are copied.
    const bool isNew = Count(card);
    received.push_back(
        {{card->Id(), card->Rarity(), card->PageNumber(), card->DropRate(), card->Name()}, isNew});
  }
  return received;
}

// True: it is new. A repeat may be replaced by a card that is.
bool CollectionAlbumModel::Count(CollectionCardModel*& card) {
  const int rarity = card->Rarity();
  if (card->IsUnlocked()) {
    // The two counters differ: a repeat of rarity 2 adds 2 to this one but 1 to the counter of its
    // rarity.
    data_.pityCounter += rarity;
    ++data_.rarityPityCounter[rarity];
    // The repeat at hand is already counted. With a threshold of 2 and one earlier repeat, the
    // counter is now 2 and a missing card may take its place.
    if (auto* missing = generator_.TryReplaceFromPity(rarity, data_.rarityPityCounter)) {
      card = missing;
    }
  }
  // Asked again because the card may have been replaced, and before Acquire, which adds the copy.
  const bool isNew = !card->IsUnlocked();
  if (isNew) {
    AddOnce(data_.notificationPendingCards, card->Id());
    AddOnce(data_.notificationPendingPages, card->PageNumber());
    data_.rarityPityCounter[rarity] = 0;
  }
  card->Acquire();
  CollectionPageModel& page = PageOf(card->PageNumber());
  if (page.EvaluateCompletion()) PayPage(page);
  LiveOpsEvents::OnLiveOpsAlbumCardCollected(analytics_, uid_, templateId_, card->Id(),
                                             card->Count());
  return isNew;
}

void CollectionAlbumModel::PayPage(const CollectionPageModel& page) {
  Pay(page.Rewards());
  AddOnce(data_.completedPages, page.PageNumber());
  LiveOpsEvents::OnLiveOpsAlbumPageCompleted(analytics_, uid_, templateId_, page.PageNumber());
  OnPageRewarded.Raise(&page);
  // Runs only when a page has just become full, so the album is paid for with its last page, after
  // that page's own rewards.
  if (!std::ranges::all_of(pages_, [](const auto& each) { return each->IsCompleted(); })) return;
  Pay(AlbumRewards());
  data_.albumCompleted = true;
  LiveOpsEvents::OnLiveOpsAlbumCompleted(analytics_, uid_, templateId_, page.PageNumber(), false);
  OnAlbumRewarded.Raise();
}

void CollectionAlbumModel::Pay(const std::vector<GenericRewardSettings>& rewards) {
  rewards_.GrantRewards(rewards, true, RewardType::LiveOps, RewardSource::LiveOps);
}

CollectionPageModel* CollectionAlbumModel::CurrentPage() const {
  return currentPage_ < 0 ? nullptr : pages_[currentPage_].get();
}

void CollectionAlbumModel::InteractWithPage(int pageNumber) {
  for (int i = 0; i < std::ssize(pages_); ++i) {
    if (pages_[i]->PageNumber() == pageNumber) return ShowPage(i);
  }
}
void CollectionAlbumModel::TryMoveToNextPage() {
  // Before a page is chosen the index counts as 0, so the first move leads to index 1.
  if (HasNextPage()) ShowPage(CurrentPageIndex() + 1);
}
void CollectionAlbumModel::TryMoveToPreviousPage() {
  if (HasPreviousPage()) ShowPage(CurrentPageIndex() - 1);
}

void CollectionAlbumModel::ShowPage(int index) {
  currentPage_ = index;
  const CollectionPageModel& page = *pages_[index];
  // The page's mark goes before OnPageSelected and those of its cards after it, so a listener can
  // still ask IsNew for the cards.
  std::erase(data_.notificationPendingPages, page.PageNumber());
  OnPageSelected.Raise();  // the screen still shows what is new
  for (const auto* card : page.Cards()) std::erase(data_.notificationPendingCards, card->Id());
  OnPageSeen.Raise();
}
