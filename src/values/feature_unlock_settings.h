#pragma once

#include "base/enum_names.h"
#include "base/fields.h"

enum class FeatureUnlockType {
  CompletedQuests,  // so many are done
  SpecificQuest     // the one with this id is done
};
template <>
struct EnumNames<FeatureUnlockType> {
  static constexpr EnumName all[] = {{"CompletedQuests", FeatureUnlockType::CompletedQuests},
                                     {"SpecificQuest", FeatureUnlockType::SpecificQuest}};
};

// When something opens to the player.
struct FeatureUnlockSettings {
  FeatureUnlockType unlockType = {};
  int value = {};

  void OnDeserialized() const;  // refuses a kind that there is not

  bool operator==(const FeatureUnlockSettings&) const = default;
  static constexpr auto fields = Fields(Field{"unlockType", &FeatureUnlockSettings::unlockType},
                                        Field{"value", &FeatureUnlockSettings::value});
};
