#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "base/fields.h"
#include "base/json.h"

class Resources;

// How an event looks. Each has a file of its own, "Databases/LiveOpsVisualsDatabase/ID.json"; all
// pictures are names of sprites, those behind badges of skins, and an empty one is none.
struct LiveOpsVisualsDatabaseEntry {
  std::string type = {};  // the kind of its further members, "MergeEvent"
  std::string badgeIcon = {};
  std::string badgeBackgroundIcon = {};
  std::string alternativeBadgeBackgroundIcon = {};
  std::string backgroundSprite = {};
  std::string foregroundSprite = {};
  bool keepForegroundInProgress = {};
  std::string headerSprite = {};
  std::string specialCharacterPortrait = {};
  std::string characterEffectPrefab = {};  // a template
  bool useCharacterEffect = {};            // instead of the portrait
  bool keepCharacterEffectInProgress = {};
  std::string customCharacterGradient = {};
  bool useCustomCharacterGradient = {};
  bool keepCustomCharacterGradientInProgress = {};
  std::string inProgressBackgroundSprite = {};
  std::string ornamentSprite = {};  // of the end window

  bool operator==(const LiveOpsVisualsDatabaseEntry&) const = default;
  using Self = LiveOpsVisualsDatabaseEntry;
  static constexpr auto fields = Fields(
      Field{"type", &Self::type}, Field{"badgeIcon", &Self::badgeIcon},
      Field{"badgeBackgroundIcon", &Self::badgeBackgroundIcon},
      Field{"alternativeBadgeBackgroundIcon", &Self::alternativeBadgeBackgroundIcon},
      Field{"backgroundSprite", &Self::backgroundSprite},
      Field{"foregroundSprite", &Self::foregroundSprite},
      Field{"keepForegroundInProgress", &Self::keepForegroundInProgress},
      Field{"headerSprite", &Self::headerSprite},
      Field{"specialCharacterPortrait", &Self::specialCharacterPortrait},
      Field{"characterEffectPrefab", &Self::characterEffectPrefab},
      Field{"useCharacterEffect", &Self::useCharacterEffect},
      Field{"keepCharacterEffectInProgress", &Self::keepCharacterEffectInProgress},
      Field{"customCharacterGradient", &Self::customCharacterGradient},
      Field{"useCustomCharacterGradient", &Self::useCustomCharacterGradient},
      Field{"keepCustomCharacterGradientInProgress", &Self::keepCustomCharacterGradientInProgress},
      Field{"inProgressBackgroundSprite", &Self::inProgressBackgroundSprite},
      Field{"ornamentSprite", &Self::ornamentSprite});
};

// The looks of all events. A kind that shows more has a record of its own, which names its kind:
//   struct LiveOpsMergeEventVisualsDatabaseEntry : LiveOpsVisualsDatabaseEntry {
//     static constexpr std::string_view kType = "MergeEvent";
class LiveOpsVisualsDatabase {
 public:
  explicit LiveOpsVisualsDatabase(const Resources& resources) : resources_(resources) {}

  bool HasId(int visualsId) const { return Find(visualsId) != nullptr; }
  // Throws when there is none: settings that name an unknown look are refused before.
  const LiveOpsVisualsDatabaseEntry& GetById(int visualsId) const;

  // The same with all that its kind shows. Null, and logged, when it is another kind's.
  template <class Entry>
  std::shared_ptr<const Entry> GetVisuals(int visualsId) const {
    if (GetById(visualsId).type == Entry::kType) {
      return std::make_shared<const Entry>(FromJson<Entry>(Find(visualsId)->json));
    }
    LogWrongKind(visualsId);
    return nullptr;
  }

 private:
  struct Look {
    std::string json;
    LiveOpsVisualsDatabaseEntry entry;
  };

  const Look* Find(int visualsId) const;
  static void LogWrongKind(int visualsId);

  const Resources& resources_;
  mutable std::map<int, std::unique_ptr<const Look>> looks_;  // null: there is none
};
