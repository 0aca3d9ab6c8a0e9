#pragma once

#include "platform/services/own_ads.h"
#include "toolkit/debug_options.h"

// Shows in the debug panel what each unit has, and lets a developer choose the next answer.
class MediationDebugger {
 public:
  MediationDebugger(OwnAds& network, IDebugOptionRegistry& panel) {
    DebugOptions options("AppLovin");
    options.AddValue<std::string>("Units", [&network] { return network.DescribeUnits(); });
    options.AddValue<AdAnswer>(
        "NextAnswer", [&network] { return network.nextAnswer; },
        [&network](AdAnswer answer) { network.nextAnswer = answer; });
    shown_ = panel.Add(std::move(options));
  }

 private:
  IDebugOptionRegistry::Hold shown_;
};
