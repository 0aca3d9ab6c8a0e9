/*
 * Chooses between four versions of a catalog by a setting. LoreVariants looks the setting up
 * whenever its value is asked for, and passes on the updates of the versions it owns.
 */
#pragma once

#include <array>
#include <memory>

#include "base/enum_names.h"
#include "base/error.h"
#include "base/fields.h"
#include "config/settings.h"

// The order matters: the number of a variant is its index in LoreVariants, so VariantB, which is
// 2, picks the third telling.
enum class SettingsVariantType { Baseline, VariantA, VariantB, VariantC };

template <>
struct EnumNames<SettingsVariantType> {
  using enum SettingsVariantType;
  static constexpr EnumName all[] = {{"Baseline", Baseline},
                                     {"VariantA", VariantA},
                                     {"VariantB", VariantB},
                                     {"VariantC", VariantC}};
};

// Which telling of the story this player gets.
struct LoreConfigSettings {
  SettingsVariantType variantType = {};

  bool operator==(const LoreConfigSettings&) const = default;
  static constexpr auto fields = Fields(Field{"variantType", &LoreConfigSettings::variantType});
};

// Of the four tellings of a catalog, the one that the player gets at this moment.
template <class Catalog>
class LoreVariants final : public ISettings<Catalog> {
 public:
  using Tellings = std::array<std::unique_ptr<ISettings<Catalog>>, 4>;

  LoreVariants(const ISettings<LoreConfigSettings>& lore, Tellings tellings)
      : lore_(lore), tellings_(std::move(tellings)) {
    // Listens to the four tellings alike, so an update is also raised for one that the player does
    // not get.
    for (const auto& telling : tellings_) {
      subscriptions_ += telling->OnUpdate.Subscribe([this] { this->OnUpdate.Raise(); });
    }
  }

  std::shared_ptr<const Catalog> Value() const override {
    const auto variant = static_cast<size_t>(lore_->variantType);
    // A negative number turns into a huge one in the cast to size_t, so this one test covers both
    // ends of the range.
    if (variant >= tellings_.size()) throw ArgumentError("there is no such variant of the story");
    return tellings_[variant]->Value();
  }

 private:
  const ISettings<LoreConfigSettings>& lore_;
  const Tellings tellings_;
  Subscriptions subscriptions_;
};
