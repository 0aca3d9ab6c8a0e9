#pragma once

#include <optional>

struct SourceItemSettings;

// What one tap brings of a family on average, in items of level 1.
float DropPotential(const SourceItemSettings& source, std::optional<int> familyId);

// What the player's generators of one family bring together. Without any, nothing here is a number.
class GeneratorRates {
 public:
  void Add(const SourceItemSettings& source);

  float DropAverageTimeCost() const { return 1 / drops_; }  // seconds for a tap
  float PrimaryDropAveragePotentialPerTap() const { return primary_ / drops_; }

  // These count only the generators that drop the second family at all.
  float SecondaryDropAverageTimeCost() const { return 1 / secondaryDrops_; }
  float SecondaryDropAveragePotentialPerTap() const { return secondary_ / secondaryDrops_; }
  float SecondaryDropDiscardPotentialPerTap() const { return discard_ / secondaryDrops_; }

 private:
  // All for a second of recharge.
  float drops_ = 0;
  float primary_ = 0;
  float secondaryDrops_ = 0;
  float secondary_ = 0;
  float discard_ = 0;  // of the first family, while the player taps for the second
};
