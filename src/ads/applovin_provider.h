#pragma once

#include "ads/ad_event_tracker.h"
#include "ads/ad_provider.h"

// The provider that chooses between many networks. It also wants to know how the player gets on.
class IAppLovinProvider : public IAdProvider, public IAdEventTracker {};
