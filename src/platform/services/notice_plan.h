#pragma once

#include <map>
#include <string>

#include "base/date_time.h"

struct DesktopNotice {
  int id = -1;  // what kind it is; several may share one
  std::string title;
  std::string body;

  bool operator==(const DesktopNotice&) const = default;
};

// In the order of their times, in UTC.
using NoticePlan = std::multimap<DateTime, DesktopNotice>;
