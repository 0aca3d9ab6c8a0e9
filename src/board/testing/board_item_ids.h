#pragma once

// Items that tests of the board play with.
namespace BoardItemIds {
inline constexpr int kPencilCase = 100000;  // these two become a generator
inline constexpr int kBucket = 100001;
inline constexpr int kToolbox = 100002;
inline constexpr int kToolCabinet = 100003;
inline constexpr int kBolt = 101000;
inline constexpr int kScrewdriver = 101001;
inline constexpr int kWrench = 101002;
inline constexpr int kHammer = 101003;
inline constexpr int kSaw = 101004;      // always drops a Sparkle when it is merged
inline constexpr int kToolSet = 101007;  // the top of its family
inline constexpr int kFirefly = 102000;
inline constexpr int kCandle = 102001;
inline constexpr int kHandbag = 200000;
inline constexpr int kPaperBags = 201000;
inline constexpr int kCoin = 901000;
inline constexpr int kSparkle = 903000;
}  // namespace BoardItemIds
