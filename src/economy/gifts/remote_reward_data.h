#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

struct PaidRemoteReward {
  std::string userId = {};
  std::string text = {};

  bool operator==(const PaidRemoteReward&) const = default;
  static constexpr auto fields =
      Fields(Field{"userId", &PaidRemoteReward::userId}, Field{"text", &PaidRemoteReward::text});
};

// Documents whose gifts this save holds, for as long as they may still be at the backend.
struct RemoteRewardData {
  std::vector<PaidRemoteReward> paid = {};

  bool operator==(const RemoteRewardData&) const = default;
  static constexpr auto fields = Fields(Field{"paid", &RemoteRewardData::paid});
};
