#pragma once

#include <functional>
#include <memory>

#include "items/families/family_census.h"
#include "items/families/family_info.h"

using CensusSource = std::function<const FamilyCensus&()>;  // always the present one

// The costs of a family that generators drop. Null, and logged, when the catalog lacks the
// generators that its kind needs.
std::unique_ptr<IDropItemFamilyInfoModel> MakeDropFamily(int familyId, CensusSource census);

// The taps on boats that bring the rods for so many taps, beyond the rods and hooks that he has.
float TapsForGenerators(const ItemFamily& rods, const GeneratorRates& boats, float rodTaps);
