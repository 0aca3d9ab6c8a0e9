#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// One line in the dialog box of the lessons.
struct DialogMessageSettings {
  std::string term = {};
  std::optional<std::string> character = {};
  std::string alias = {};  // the term of the name that is shown
  std::optional<std::string> reaction = {};
  float normalizedVerticalPosition = {};   // of the box's middle: 0 is the bottom, 1 the top
  std::vector<std::string> termArgs = {};  // for {0}, {1} …; filled in by whoever shows the line

  bool operator==(const DialogMessageSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"term", &DialogMessageSettings::term},
             Field{"character", &DialogMessageSettings::character},
             Field{"alias", &DialogMessageSettings::alias},
             Field{"reaction", &DialogMessageSettings::reaction},
             Field{"position", &DialogMessageSettings::normalizedVerticalPosition});
};

// Each style is one box for captions.
enum class AnimaticTextStyle { Yellow = 1, DarkBlue, Blue, White, BigDarkBlue };

template <>
struct EnumNames<AnimaticTextStyle> {
  using enum AnimaticTextStyle;
  static constexpr EnumName all[] = {{"Yellow", Yellow},
                                     {"DarkBlue", DarkBlue},
                                     {"Blue", Blue},
                                     {"White", White},
                                     {"BigDarkBlue", BigDarkBlue}};
};

struct DialogAnimaticTextSettings {
  AnimaticTextStyle textStyle = {};
  std::string text = {};  // a term

  bool operator==(const DialogAnimaticTextSettings&) const = default;
  static constexpr auto fields = Fields(Field{"textStyle", &DialogAnimaticTextSettings::textStyle},
                                        Field{"text", &DialogAnimaticTextSettings::text});
};

// The captions of one picture of a picture story.
struct DialogAnimaticSettings {
  std::vector<DialogAnimaticTextSettings> terms = {};

  bool operator==(const DialogAnimaticSettings&) const = default;
  static constexpr auto fields = Fields(Field{"terms", &DialogAnimaticSettings::terms});
};

struct DialogSettings {
  int dialogId = {};
  std::vector<DialogMessageSettings> messages = {};
  std::vector<DialogAnimaticSettings> animatics = {};

  bool operator==(const DialogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"dialogId", &DialogSettings::dialogId},
                                        Field{"messages", &DialogSettings::messages},
                                        Field{"animatics", &DialogSettings::animatics});
};

struct DialogCatalogSettings {
  std::vector<DialogSettings> dialogs = {};

  const DialogSettings* Find(int dialogId) const {  // the first; null: there is none
    for (const DialogSettings& dialog : dialogs) {
      if (dialog.dialogId == dialogId) return &dialog;
    }
    return nullptr;
  }

  bool operator==(const DialogCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"dialogs", &DialogCatalogSettings::dialogs});
};
