/*
 * Names the sources energy can come from, maps each to its text and offers an event that carries
 * the source. The event tells neither amount nor total, so a listener who needs them must ask
 * elsewhere.
 */
#pragma once

#include "base/enum_names.h"
#include "base/event.h"

// Why energy was added.
enum class EnergyRestoreSource {
  Passive,
  ActiveItem,
  ActiveCurrency,
  ActiveAds,
  ActiveInstant,
  ActiveReward
};
template <>
struct EnumNames<EnergyRestoreSource> {
  // A new source needs its row here too; the enum does not enforce it.
  static constexpr EnumName all[] = {{"Passive", EnergyRestoreSource::Passive},
                                     {"ActiveItem", EnergyRestoreSource::ActiveItem},
                                     {"ActiveCurrency", EnergyRestoreSource::ActiveCurrency},
                                     {"ActiveAds", EnergyRestoreSource::ActiveAds},
                                     {"ActiveInstant", EnergyRestoreSource::ActiveInstant},
                                     {"ActiveReward", EnergyRestoreSource::ActiveReward}};
};

// The player's energy, the same on all maps.
class IEnergyModel {
 public:
  virtual ~IEnergyModel() = default;
  Event<EnergyRestoreSource> OnEnergyRestored;
};
