#pragma once

#include "base/geometry.h"
#include "board/board_visuals.h"
#include "liveops/visuals.h"

template <>
struct EnumNames<BoardVisualType> {
  using enum BoardVisualType;
  static constexpr EnumName all[] = {{"Default", Default},
                                     {"VariationA", VariationA},
                                     {"VariationB", VariationB},
                                     {"VariationC", VariationC}};
};

// The pictures of an event's board and of the panel around it. An empty one of these five grounds
// is that of the panel's template.
struct LiveOpsBoardSpriteEntry : BoardSpriteEntry {
  std::string fullscreenBG = {};
  std::string headerBG = {};
  std::string progressBarBG = {};
  std::string bottomBG = {};
  std::string boardBG = {};
  std::string itemProgressBar = {};
  std::string itemProgressBarBG = {};
  std::string encyclopediaIcon = {};
  std::string regionKeyIcon = {};
  std::string orderRewardIcon = {};
  std::string resourceIcon = {};
  Color lockedItemColor = {};
  bool useDefaultBackgroundLayout = {};  // the main board's colours
  bool useGradientBackground = {};       // else the sky stays as it is
  std::string ground = {};               // skins of the cells, without "-light" and "-dark"
  RewardTrackPopupVisuals rewardTrackPopupVisuals = {};

  bool operator==(const LiveOpsBoardSpriteEntry&) const = default;
  using Self = LiveOpsBoardSpriteEntry;
  static constexpr auto fields = Fields(
      BoardSpriteEntry::fields, Field{"fullscreenBG", &Self::fullscreenBG},
      Field{"headerBG", &Self::headerBG}, Field{"progressBarBG", &Self::progressBarBG},
      Field{"bottomBG", &Self::bottomBG}, Field{"boardBG", &Self::boardBG},
      Field{"itemProgressBar", &Self::itemProgressBar},
      Field{"itemProgressBarBG", &Self::itemProgressBarBG},
      Field{"encyclopediaIcon", &Self::encyclopediaIcon},
      Field{"regionKeyIcon", &Self::regionKeyIcon},
      Field{"orderRewardIcon", &Self::orderRewardIcon}, Field{"resourceIcon", &Self::resourceIcon},
      Field{"lockedItemColor", &Self::lockedItemColor},
      Field{"useDefaultBackgroundLayout", &Self::useDefaultBackgroundLayout},
      Field{"useGradientBackground", &Self::useGradientBackground}, Field{"ground", &Self::ground},
      Field{"rewardTrackPopupVisuals", &Self::rewardTrackPopupVisuals});
};

// An event with a board of its own.
struct LiveOpsBoardEventVisualsDatabaseEntry : LiveOpsVisualsDatabaseEntry {
  static constexpr std::string_view kType = "BoardEvent";

  BoardVisualType visualType = {};
  std::string panel = {};  // a template of its own around the board, instead of the type's
  BoardStructureEntry structureEntry = {};
  LiveOpsBoardSpriteEntry spriteEntry = {};

  BoardVisuals ToBoardVisuals() const {
    return {structureEntry,
            spriteEntry,
            visualType,
            spriteEntry.encyclopediaIcon,
            spriteEntry.regionKeyIcon,
            spriteEntry.resourceIcon,
            spriteEntry.rewardTrackPopupVisuals};
  }

  bool operator==(const LiveOpsBoardEventVisualsDatabaseEntry&) const = default;
  using Self = LiveOpsBoardEventVisualsDatabaseEntry;
  static constexpr auto fields =
      Fields(LiveOpsVisualsDatabaseEntry::fields, Field{"visualType", &Self::visualType},
             Field{"panel", &Self::panel}, Field{"structureEntry", &Self::structureEntry},
             Field{"spriteEntry", &Self::spriteEntry});
};
