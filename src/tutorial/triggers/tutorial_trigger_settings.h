#pragma once

#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "progress/tutorial_step_state_provider.h"

enum class TutorialTrackerEventId {
  FullBoard,
  Bubble,
  Chest,
  ItemRewarded,    // it is next in the reward box
  RewardReceived,  // something was taken out of the box, and it lies on the board
  SourceDepleted,
  ShopUnlocked,
  InventoryTutorialUnlocked,
  EnergyDepleted,
  LevelUp,
  RestorationTutorialUnlocked,
  ZidezadePassStart,  // the Almanac waits for the player
  ItemOnBoard = 100,  // and free to use
  SomethingToStore,   // and a free slot for it
  BoardOpen,
};

template <>
struct EnumNames<TutorialTrackerEventId> {
  using enum TutorialTrackerEventId;
  static constexpr EnumName all[] = {
      {"FullBoard", FullBoard},
      {"Bubble", Bubble},
      {"Chest", Chest},
      {"ItemRewarded", ItemRewarded},
      {"RewardReceived", RewardReceived},
      {"SourceDepleted", SourceDepleted},
      {"ShopUnlocked", ShopUnlocked},
      {"InventoryTutorialUnlocked", InventoryTutorialUnlocked},
      {"EnergyDepleted", EnergyDepleted},
      {"LevelUp", LevelUp},
      {"RestorationTutorialUnlocked", RestorationTutorialUnlocked},
      {"ZidezadePassStart", ZidezadePassStart},
      {"ItemOnBoard", ItemOnBoard},
      {"SomethingToStore", SomethingToStore},
      {"BoardOpen", BoardOpen},
  };
};

struct TutorialTrackerEventSettings {
  TutorialTrackerEventId trackerEventId = {};
  int value = {};  // an item, or a level

  bool operator==(const TutorialTrackerEventSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"trackerEventId", &TutorialTrackerEventSettings::trackerEventId},
             Field{"value", &TutorialTrackerEventSettings::value});
};

// A lesson starts when all of these hold.
struct TutorialTriggerSettings {
  TutorialStepId tutorialStepId = {};
  std::vector<TutorialTrackerEventSettings> trackerEvents = {};

  bool operator==(const TutorialTriggerSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tutorialStepId", &TutorialTriggerSettings::tutorialStepId},
             Field{"trackerEvents", &TutorialTriggerSettings::trackerEvents});
};

struct TutorialTriggerCatalogSettings {
  std::vector<TutorialTriggerSettings> triggerSettings = {};

  bool operator==(const TutorialTriggerCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"triggerSettings", &TutorialTriggerCatalogSettings::triggerSettings});
};
