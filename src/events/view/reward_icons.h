#pragma once

#include <vector>

class Object;
class RewardSprites;
struct GenericRewardSettings;

// Shows a picture for each reward on the images below `row`. More than there are stay out.
void ShowRewardIcons(Object& row, const std::vector<GenericRewardSettings>& rewards,
                     const RewardSprites& pictures);
