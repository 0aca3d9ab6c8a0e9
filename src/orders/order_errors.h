#pragma once

#include <utility>

#include "base/log.h"

// Something that should not be, but costs one order at most: reported, and the game goes on.
template <class... A>
void LogOrderFault(fmt::format_string<A...> text, A&&... arguments) {
  WriteLog({LogLevel::Exception, fmt::format(text, std::forward<A>(arguments)...), {}});
}
