/*
 * Describes how boards look and answers which look applies now. The config structs pair their
 * members with names in a `fields` table, and BoardVisuals gathers such entries for one board. The
 * provider copies the main board's look when it is built, takes those of event boards by id while
 * the game runs, and has each getter ask for the active board anew.
 */
#pragma once

#include <map>
#include <string>

#include "base/fields.h"
#include "config/remote_facade.h"

class ActiveBoardChangeNotifier;

// Default is also what the main board answers, because its look is built without a type.
enum class BoardVisualType { Default, VariationA, VariationB, VariationC };

// The size of a board, at most 9 rows of 7, and its place on the screen in pixels.
struct BoardStructureEntry {
  // An entry made with no values is all zeros, its scale included, so it describes no usable board
  // until it is filled.
  int slotCountWidth = {};
  int slotCountHeight = {};
  float scale = {};
  float offsetX = {};
  float offsetY = {};
  float slotHorizontalPadding = {};
  float slotVerticalPadding = {};
  float slotSize = {};
  bool isAlternativeBoard = {};

  // Floats are compared exactly: a scale of 1.0 and one that is off by a rounding step are
  // unequal.
  bool operator==(const BoardStructureEntry&) const = default;
  // The names are strings apart from the members. Renaming a member leaves its name here as it
  // was, and a new member needs a row of its own, though the comparison above takes it in by
  // itself.
  static constexpr auto fields = Fields(
      Field{"slotCountWidth", &BoardStructureEntry::slotCountWidth},
      Field{"slotCountHeight", &BoardStructureEntry::slotCountHeight},
      Field{"scale", &BoardStructureEntry::scale}, Field{"offsetX", &BoardStructureEntry::offsetX},
      Field{"offsetY", &BoardStructureEntry::offsetY},
      Field{"slotHorizontalPadding", &BoardStructureEntry::slotHorizontalPadding},
      Field{"slotVerticalPadding", &BoardStructureEntry::slotVerticalPadding},
      Field{"slotSize", &BoardStructureEntry::slotSize},
      Field{"isAlternativeBoard", &BoardStructureEntry::isAlternativeBoard});
};

// Names of sprites.
struct BoardSpriteEntry {
  std::string boardFrame = {};
  std::string boardFill = {};

  bool operator==(const BoardSpriteEntry&) const = default;
  static constexpr auto fields = Fields(Field{"boardFrame", &BoardSpriteEntry::boardFrame},
                                        Field{"boardFill", &BoardSpriteEntry::boardFill});
};

// Read once, by the constructor of BoardVisualsProvider: a change made here afterwards does not
// reach the provider.
struct MainBoardVisualsDatabase {
  static constexpr char kName[] = "MainBoardVisualsDatabase";

  BoardStructureEntry structureEntry = {};
  BoardSpriteEntry spriteEntry = {};

  bool operator==(const MainBoardVisualsDatabase&) const = default;
  static constexpr auto fields =
      Fields(Field{"structureEntry", &MainBoardVisualsDatabase::structureEntry},
             Field{"spriteEntry", &MainBoardVisualsDatabase::spriteEntry});
};

// The pictures in the list of an event's rewards; an empty one is that of its template.
struct RewardTrackPopupVisuals {
  std::string trackBackground = {};
  std::string claimedEntryBackground = {};
  std::string unclaimedEntryBackground = {};

  bool operator==(const RewardTrackPopupVisuals&) const = default;
  using Self = RewardTrackPopupVisuals;
  static constexpr auto fields =
      Fields(Field{"trackBackground", &Self::trackBackground},
             Field{"claimedEntryBackground", &Self::claimedEntryBackground},
             Field{"unclaimedEntryBackground", &Self::unclaimedEntryBackground});
};

// How one board looks. The main one has no pictures of an event: their names are empty.
struct BoardVisuals {
  // These two must stay first and in this order, because the provider fills the main board's look
  // by position and leaves the other members at their defaults.
  BoardStructureEntry structureEntry;
  BoardSpriteEntry spriteEntry;
  BoardVisualType visualType = BoardVisualType::Default;
  std::string encyclopediaIcon;
  std::string regionKeyIcon;
  std::string resourceIcon;
  RewardTrackPopupVisuals rewardTrackPopupVisuals;
};

// The look of the active board. An event board that has brought none looks like the main one.
class BoardVisualsProvider {
 public:
  // Keeps a reference to the notifier, which must outlive the provider; the main look is copied.
  BoardVisualsProvider(const MainBoardVisualsDatabase& mainBoard,
                       const ActiveBoardChangeNotifier& activeBoard);

  void AddEventBoard(int boardId, BoardVisuals visuals);
  // If that board is still active, the getters fall back to the main look. An unknown id changes
  // nothing.
  void RemoveEventBoard(int boardId) { eventBoards_.erase(boardId); }

  // The references returned by these getters point into the stored looks: one from an event board
  // must not be used after RemoveEventBoard for its id.
  const BoardStructureEntry& GetBoardStructureEntry() const { return Active().structureEntry; }
  const BoardSpriteEntry& GetBoardSpriteEntry() const { return Active().spriteEntry; }
  BoardVisualType GetBoardVisualType() const { return Active().visualType; }
  const std::string& GetEncyclopediaIcon() const { return Active().encyclopediaIcon; }
  const std::string& GetRegionKeyIcon() const { return Active().regionKeyIcon; }
  const std::string& GetResourceIcon() const { return Active().resourceIcon; }
  const RewardTrackPopupVisuals& GetRewardTrackPopupVisuals() const {
    return Active().rewardTrackPopupVisuals;
  }

 private:
  const BoardVisuals& Active() const;

  const ActiveBoardChangeNotifier& activeBoard_;
  const BoardVisuals mainBoard_;
  // By board id. A map leaves its other elements in place, so adding or removing one board does
  // not disturb references to the look of another.
  std::map<int, BoardVisuals> eventBoards_;
};

struct BoardConfigSettings {
  bool useAlternativeBoardEntryBackground = {};

  bool operator==(const BoardConfigSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"useAlternativeBoardEntryBackground",
                   &BoardConfigSettings::useAlternativeBoardEntryBackground});
};

using RemoteBoardConfigSettings = RemoteFacade<BoardConfigSettings, "boardConfigSettings">;
