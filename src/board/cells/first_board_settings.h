#pragma once

#include <map>
#include <memory>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"

struct FirstItemSettings {
  int entryPos = {};  // for people; the place in the list counts
  int id = {};
  bool isLocked = {};
  bool isHidden = {};
  int hiddenItemId = {};
  bool hasItem = {};
  int lockedRegion = {};

  bool operator==(const FirstItemSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entryPos", &FirstItemSettings::entryPos}, Field{"id", &FirstItemSettings::id},
             Field{"isLocked", &FirstItemSettings::isLocked},
             Field{"isHidden", &FirstItemSettings::isHidden},
             Field{"hiddenItemId", &FirstItemSettings::hiddenItemId},
             Field{"hasItem", &FirstItemSettings::hasItem},
             Field{"lockedRegion", &FirstItemSettings::lockedRegion});
};

// What stands on a board when it is loaded for the first time, cell by cell and row by row.
struct FirstBoardCatalogSettings {
  std::vector<FirstItemSettings> items = {};

  bool operator==(const FirstBoardCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"items", &FirstBoardCatalogSettings::items});
};

using RemoteFirstBoardCatalogSettings =
    RemoteFacade<FirstBoardCatalogSettings, "firstBoardSettings">;

// Knows the first layout of every board; events bring theirs.
class FirstBoardSettingsProvider {
 public:
  explicit FirstBoardSettingsProvider(const ISettings<FirstBoardCatalogSettings>& mainBoard)
      : mainBoard_(mainBoard) {}

  void SubscribeBoardSettings(int boardId, FirstBoardCatalogSettings layout);  // the first stays
  void UnsubscribeBoardSettings(int boardId) { eventBoards_.erase(boardId); }
  void SwitchSettings(int boardId);

  std::vector<FirstItemSettings> Items() const;  // of the active board

 private:
  const ISettings<FirstBoardCatalogSettings>& mainBoard_;
  std::map<int, FirstBoardCatalogSettings> eventBoards_;
  int activeBoardId_ = 0;
};
