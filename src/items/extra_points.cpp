/*
 * Lets events add extra points to sales, bubble pops, generated items and completed orders. Each
 * event registers a set of optional functions under its id, in one list per occasion, and one
 * Unsubscribe clears it from all four. The Get methods ask the functions for badges to show, and
 * the Process methods tell them that something has happened. A handler may unsubscribe while it is
 * being told, so those walks do not run over the live list.
 */
#include "items/extra_points.h"

#include "board/cells/board_item_model.h"

namespace {

using Badges = ExtraPointCallbackProvider::Badges;

Badges AskForBadges(const auto& interprets, auto question, const auto& subject) {
  Badges badges;
  for (const auto& [id, interpret] : interprets) {
    // A subscriber without this function gives a default badge. Badges are filed under the id in
    // the answer, not under the subscriber's.
    const BadgeSetup answer = interpret.*question ? (interpret.*question)(subject) : BadgeSetup();
    badges.Add(answer.id, answer);
  }
  return badges;
}

// The points may end an event: it leaves the list that is being walked, and takes its board along.
void TellNewestFirst(const auto& interprets, auto handler, BoardEntryModel& entry,
                     const Ref<BoardItemModel>& item) {
  std::vector<int> ids;
  // Putting each id in front turns the order round: 1, 2, 3 becomes 3, 2, 1.
  for (const auto& [id, interpret] : interprets) ids.insert(ids.begin(), id);
  for (const int id : ids) {
    // Looked at before each call, since the handler before may have removed the item or this
    // subscriber.
    if (!item || !interprets.Contains(id)) continue;
    // The function is copied out of the list, so it outlives its own entry if it unsubscribes
    // while running.
    if (const auto tell = interprets.At(id).*handler) tell(entry, *item);
  }
}

}  // namespace

void ExtraPointCallbackProvider::SubscribeSale(int id, SaleInterpret interpret) {
  // Listeners hear of it only when the list has really changed.
  if (sales_.Add(id, std::move(interpret))) OnExtraPointSaleChanged.Raise();
}

void ExtraPointCallbackProvider::SubscribeBubblePop(int id, BubbleInterpret interpret) {
  if (bubbles_.Add(id, std::move(interpret))) OnExtraPointBubblePopChanged.Raise();
}

void ExtraPointCallbackProvider::SubscribeItemGeneration(int id,
                                                         ItemGenerationInterpret interpret) {
  if (generations_.Add(id, std::move(interpret))) OnExtraPointItemGenerationChanged.Raise();
}

void ExtraPointCallbackProvider::SubscribeOrderCompletion(int id, OrderInterpret interpret) {
  if (orders_.Add(id, std::move(interpret))) OnExtraPointOrdersChanged.Raise();
}

void ExtraPointCallbackProvider::Unsubscribe(int id) {
  // Each list is tried by itself, so only the occasions that the id was registered for are
  // announced.
  if (sales_.Remove(id)) OnExtraPointSaleChanged.Raise();
  if (bubbles_.Remove(id)) OnExtraPointBubblePopChanged.Raise();
  if (generations_.Remove(id)) OnExtraPointItemGenerationChanged.Raise();
  if (orders_.Remove(id)) OnExtraPointOrdersChanged.Raise();
}

Badges ExtraPointCallbackProvider::GetExtraPointBadgesDataSale(
    const ItemPurchaseData& purchase) const {
  Badges badges;
  for (const auto& [key, sale] : GetAllSaleModifier()) {
    // Here the key is what the sale's getId says, or 0 without one, unlike the other badge
    // queries.
    badges.Add(key, sale.cardItemBadgeSetup ? sale.cardItemBadgeSetup(purchase) : BadgeSetup());
  }
  return badges;
}

Badges ExtraPointCallbackProvider::GetExtraPointBadgesDataBubbleItem(
    const BoardItemModel& item) const {
  return AskForBadges(bubbles_, &BubbleInterpret::itemBadgeSetup, item);
}

Badges ExtraPointCallbackProvider::GetExtraPointBadgesDataBubbleInfo(
    const BoardItemModel& item) const {
  return AskForBadges(bubbles_, &BubbleInterpret::cardItemBadgeSetup, item);
}

Badges ExtraPointCallbackProvider::GetExtraPointBadgesDataOrderInfo(
    const IOrderModel& order) const {
  return AskForBadges(orders_, &OrderInterpret::cardItemBadgeSetup, order);
}

std::vector<std::pair<int, SaleInterpret>> ExtraPointCallbackProvider::GetAllSaleModifier() const {
  std::vector<std::pair<int, SaleInterpret>> all;
  // These are copies, so a caller can keep one and hand it to ProcessSale even after the sale has
  // been unsubscribed.
  for (const auto& [id, sale] : sales_) all.emplace_back(sale.getId ? sale.getId() : 0, sale);
  return all;
}

void ExtraPointCallbackProvider::ProcessSale(const SaleInterpret& interpret,
                                             const ItemPurchaseData& purchase, Vec3 badgePosition) {
  // Tells only the one sale that the caller has picked, not the whole list.
  if (interpret.onPurchaseItem) interpret.onPurchaseItem(purchase, badgePosition);
}

void ExtraPointCallbackProvider::ProcessBubblePop(BoardEntryModel& entry,
                                                  BoardItemModel& item) const {
  // The item becomes a Ref for the length of the call, which is how the walk notices that it has
  // gone.
  TellNewestFirst(bubbles_, &BubbleInterpret::onBubblePop, entry, item);
}

void ExtraPointCallbackProvider::ProcessItemGeneration(BoardEntryModel& source,
                                                       BoardItemModel& item) const {
  TellNewestFirst(generations_, &ItemGenerationInterpret::onItemGenerated, source, item);
}

void ExtraPointCallbackProvider::ProcessOrderCompletion(const IOrderModel& order) const {
  // Walks a copy in list order, oldest first, unlike bubbles and generated items. A subscriber
  // removed on the way is skipped, and one added on the way is not told of this order.
  for (const auto& [id, interpret] : OrderedMap(orders_)) {
    if (orders_.Contains(id) && interpret.onCompleteOrder) interpret.onCompleteOrder(order);
  }
}
