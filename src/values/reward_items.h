#pragma once

// Items of the catalog that stand for rewards which are no items, wherever icons are shown.
inline constexpr int kHardCurrencyItemId = 900000;
inline constexpr int kSoftCurrencyItemId = 901000;
inline constexpr int kEnergyItemId = 902000;
inline constexpr int kExperienceItemId = 903004;
