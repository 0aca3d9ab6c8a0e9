/*
 * Moves the board records of the first map under indexedBoardContextDatas.0, then replaces the
 * withdrawn gem there and in the storage. GemExchange changes gems in place and counts them as it
 * goes through queues, storage, board and cache; Compensate turns the counts into rewards in a
 * queue named "migration". The move has to come first, because the exchange looks for the records
 * in their new place, and Compensate last, when the counts are complete.
 */
#include "persistence/migrations/steps.h"

using namespace old_save;

// The main board moves to the others, under number 0. The largest gem there was is withdrawn, and
// whoever had one gets a smaller one and what it was worth more.

namespace {

constexpr int kWithdrawn = 900004;
constexpr int kLargest = 900003;
constexpr int kSmallest = 900000;

void MoveMainBoard(JsonValue& map) {
  JsonValue board = JsonValue::Object();
  for (const char* member :
       {"boardData", "rewardInventoryData", "itemDiscoveryData", "encyclopediaData"}) {
    if (const JsonValue* record = map.Find(member)) board[member] = *record;
    map.AsObject()->Remove(member);
  }
  JsonValue& boards = map["indexedBoardContextDatas"];
  if (!boards.AsObject()) boards = JsonValue::Object();
  // A board 0 that is already there stays as it is, and the records taken from the map are then
  // not used.
  if (!boards.Find("0")) boards["0"] = std::move(board);
}

class GemExchange {
 public:
  void ChangeQueues(JsonValue* queues) {
    ForEachEntry(queues, [this](const std::string&, JsonValue& queue) {
      ForEachIn(&queue, [this](JsonValue& id) {
        if (id != JsonValue(kWithdrawn)) return;
        id = kLargest;
        ++gems_;
      });
    });
  }

  void ChangeStored(JsonValue& item) {
    if (NumberIn(item, "id") == kWithdrawn) return Change(item);
    ChangeBackpack(item);
  }

  // Unlike in the storage, the backpack is looked at first: an item that has one keeps its own id,
  // and only the contents may change.
  void ChangePlaced(JsonValue& item) {
    const JsonValue* backpack = item.Find("backpackItemData");
    if (backpack && !backpack->IsNull()) return ChangeBackpack(item);
    if (NumberIn(item, "id") == kWithdrawn) Change(item);
  }

  void TakeCached(JsonValue* cached) {
    if (!cached || !cached->AsList()) return;
    cached_ += static_cast<int>(std::erase_if(*cached->AsList(), [](const JsonValue& item) {
      return NumberIn(item, "id") == kWithdrawn;
    }));
  }

  void Compensate(JsonValue& board) const {
    // The brackets create what is missing, so the queue is there afterwards even when nothing is
    // owed.
    JsonValue& queue = board["rewardInventoryData"]["queues"]["migration"];
    if (!queue.AsList()) queue = JsonValue::List();
    const auto add = [&](int times, std::initializer_list<int> items) {
      for (; times > 0; --times) {
        for (const int item : items) queue.AsList()->push_back(item);
      }
    };
    // Both kinds end up with the same: a changed gem is already one 900003 in its place and gets
    // another and a 900000, while a cached one was removed and gets all three here.
    add(gems_, {kLargest, kSmallest});
    add(cached_, {kLargest, kLargest, kSmallest});
  }

 private:
  void Change(JsonValue& item) {
    item["id"] = kLargest;
    ++gems_;
  }

  // All of it is of one kind, which the top tells.
  void ChangeBackpack(JsonValue& item) {
    JsonValue* items = item.Find("backpackItemData.items");
    const JsonValue::List* stack = items ? items->AsList() : nullptr;
    if (!stack || stack->empty() || NumberIn(stack->front(), "id") != kWithdrawn) return;
    ForEachIn(items, [this](JsonValue& each) { Change(each); });
  }

  int gems_ = 0;
  int cached_ = 0;
};

}  // namespace

void Migrate_1_30_0(JsonValue& save, const MigrationSources&) {
  JsonValue* map = save.Find(kFirstMap);
  if (!map || !map->AsObject()) return;
  MoveMainBoard(*map);

  JsonValue& board = (*map)["indexedBoardContextDatas"]["0"];
  GemExchange exchange;
  exchange.ChangeQueues(board.Find("rewardInventoryData.queues"));
  ForEachIn(map->Find("storageInventoryData.items"),
            [&](JsonValue& item) { exchange.ChangeStored(item); });
  ForEachItemOnBoard(board.Find("boardData"),
                     [&](JsonValue& item) { exchange.ChangePlaced(item); });
  exchange.TakeCached(board.Find("boardData.cachedEntries"));
  exchange.Compensate(board);
}
