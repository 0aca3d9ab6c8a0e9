#pragma once

#include "base/date_time.h"

// One that began in the future, while the clock was ahead, is over.
inline bool IsPauseOver(DateTime began, TimeSpan length, DateTime now) {
  return began > now || now - began >= length;
}
