#pragma once

#include <memory>

#include "liveops/kinds/collection/card_collection_data.h"
#include "liveops/kinds/collection/card_generator.h"

class IAnalyticsManager;
class IRewardManagerModel;

class CollectionPageModel {
 public:
  explicit CollectionPageModel(const CollectionPageSettings& settings) : settings_(settings) {}

  int PageNumber() const { return settings_.pageId; }
  const std::string& PageName() const { return settings_.pageName; }
  const std::vector<GenericRewardSettings>& Rewards() const { return settings_.rewards; }
  const std::vector<CollectionCardModel*>& Cards() const { return cards_; }
  int TotalCards() const { return static_cast<int>(cards_.size()); }
  int CurrentProgress() const;
  bool IsCompleted() const { return isCompleted_; }

  void AddCard(CollectionCardModel& card) { cards_.push_back(&card); }
  bool EvaluateCompletion();  // true: it has just become full

 private:
  const CollectionPageSettings& settings_;
  std::vector<CollectionCardModel*> cards_;
  bool isCompleted_ = false;
};

// What came out of an envelope, for the screen that shows it later.
struct ReceivedCard {
  CollectionCardSettings card;
  bool isNew;

  bool operator==(const ReceivedCard&) const = default;
};

// The pictures that one event lets the player collect. Opening an envelope draws, counts and pays
// in one go; screens only tell of it afterwards.
class CollectionAlbumModel {
 public:
  CollectionAlbumModel(const LiveOpsCardCollectionProgressionSettings& settings,
                       LiveOpsCardCollectionProgressionData& data, IRandomProvider& random,
                       IRewardManagerModel& rewards, IAnalyticsManager& analytics);

  // In the album's order.
  const std::vector<std::unique_ptr<CollectionPageModel>>& Pages() const { return pages_; }
  const std::vector<GenericRewardSettings>& AlbumRewards() const { return settings_.albumRewards; }
  int TotalCards() const { return static_cast<int>(data_.acquiredCards.size()); }
  int CurrentProgress() const;
  bool IsNew(const CollectionPageModel& page) const;
  bool IsNew(const CollectionCardModel& card) const;

  std::vector<ReceivedCard> GenerateCardsFromPackage(const CardPackSettings& pack);

  // What is new on a page counts as seen once it has been shown.
  CollectionPageModel* CurrentPage() const;  // null until one is chosen
  int CurrentPageIndex() const { return std::max(currentPage_, 0); }
  bool HasNextPage() const { return CurrentPageIndex() < std::ssize(pages_) - 1; }
  bool HasPreviousPage() const { return CurrentPageIndex() > 0; }
  void InteractWithPage(int pageNumber);
  void TryMoveToNextPage();
  void TryMoveToPreviousPage();

  Event<const CollectionPageModel*> OnPageRewarded;  // after the payment
  Event<> OnAlbumRewarded;                           // after the payment
  Event<> OnPageSelected;
  Event<> OnPageSeen;

 private:
  void AddCard(const CollectionCardSettings& card, CardsByRarity& byRarity);
  CollectionPageModel& PageOf(int pageNumber);
  bool Count(CollectionCardModel*& card);
  void PayPage(const CollectionPageModel& page);
  void Pay(const std::vector<GenericRewardSettings>& rewards);
  void ShowPage(int index);

  const LiveOpsCardCollectionProgressionSettings& settings_;
  CardCollectionData& data_;
  const int uid_;
  const int templateId_;
  IRewardManagerModel& rewards_;
  IAnalyticsManager& analytics_;
  CardGeneratorModel generator_;

  std::vector<std::unique_ptr<CollectionCardModel>> cards_;
  std::vector<std::unique_ptr<CollectionPageModel>> pages_;
  int currentPage_ = -1;
};
