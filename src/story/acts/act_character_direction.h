/*
 * Lists the directions for characters and gives each value its text. The table in EnumNames
 * repeats the enum entry by entry, so code that knows just the enum's type can find the names.
 */
#pragma once

#include "base/enum_names.h"

// What a character on the map is told to do. The names are those of his animator's states.
enum class ActCharacterDirectionId {
  Disabled = -1,  // nothing has been asked of him
  // Being 0, this is what a value-initialised direction holds, not Disabled. The rest count up
  // from here to Surprised at 19.
  Idle,
  Happy,
  Celebrate,
  ThumbsUp,
  Talk,
  Angry,
  Think,
  Fear,
  Scared,
  Sad,
  Crying,
  Anxious,
  Waving,
  Laugh,
  Shy,
  Determined,
  Arrive,
  Leave,
  Tired,
  Surprised,
};

template <>
struct EnumNames<ActCharacterDirectionId> {
  using enum ActCharacterDirectionId;
  // Disabled stands first, so a row's place is its value plus one: Talk is 4 and sits in all[5].
  // The compiler does not ask for a row when the enum grows, so add both together.
  static constexpr EnumName all[] = {{"Disabled", Disabled},
                                     {"Idle", Idle},
                                     {"Happy", Happy},
                                     {"Celebrate", Celebrate},
                                     {"ThumbsUp", ThumbsUp},
                                     {"Talk", Talk},
                                     {"Angry", Angry},
                                     {"Think", Think},
                                     {"Fear", Fear},
                                     {"Scared", Scared},
                                     {"Sad", Sad},
                                     {"Crying", Crying},
                                     {"Anxious", Anxious},
                                     {"Waving", Waving},
                                     {"Laugh", Laugh},
                                     {"Shy", Shy},
                                     {"Determined", Determined},
                                     {"Arrive", Arrive},
                                     {"Leave", Leave},
                                     {"Tired", Tired},
                                     {"Surprised", Surprised}};
};
