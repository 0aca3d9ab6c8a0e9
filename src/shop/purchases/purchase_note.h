#pragma once

#include <string>

#include "base/ordered_map.h"

// What exactly the player has tapped: which event, which box, which contents. It is saved with the
// purchase before the store is asked, so that he gets what he saw, however late the money arrives.
// A purchase may also come without it: from another device, or after the save was lost.
using PurchaseNote = OrderedMap<std::string, std::string>;

// Under this key stands what the product paid when its card was drawn; the store's part adds it to
// each purchase.
inline constexpr const char* kPayoutsNote = "payouts";

// This key is there where the player has got the purchase in another game of his already: no store
// delivers it again.
inline constexpr const char* kPaidElsewhereNote = "paid_elsewhere";

// Under this key stands who has bought it, as the platform knows him: games and devices change
// hands, purchases do not.
inline constexpr const char* kBuyerNote = "buyer";

// Under this key a bundle may name its picture, for its card and for the popup of a failure.
inline constexpr const char* kPictureNote = "picture";
