#include "liveops/view/kind_rows.h"

// The screens of live events: a row for each kind of interaction that has one.

static constexpr std::array<LiveOpsScreenKind, 0> kScreens = {};

std::span<const LiveOpsScreenKind> LiveOpsScreenKinds() { return kScreens; }
