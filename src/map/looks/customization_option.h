#pragma once

enum class CustomizationType { Simple, Premium };

// A look that the player can choose for a place. It is saved and passed around as its uid: "10" for
// a simple one or "99" for a premium one, then its id in two digits or more.
struct CustomizationOption {
  int id = {};
  CustomizationType type = {};

  int ToUid() const;
  static CustomizationOption FromUid(int uid);  // of a simple id it knows the last two digits

  bool operator==(const CustomizationOption&) const = default;
};
