#!/bin/bash
# Names every include that points up the ladder of CMakeLists.txt, every file in no room, and whoever
# uses a spare part where it lies: only tests do, and the files that make tags of them.
# check_ladder.sh [PROJECT]
cd "${1:-$(dirname "$0")/..}" || exit 2
ladder="$(sed -n '/^set(\(ground\|floors\)$/,/)/{/^set(/d;s/)//;p}' CMakeLists.txt) app"
cd src || exit 2
find . -name '*.h' -o -name '*.cpp' | cut -c3- | sort | xargs awk -v ladder="$(echo $ladder)" '
  function floorOf(path,   i, found) {
    for (i = 1; i <= count; ++i) {
      if (index(path, rooms[i] "/") == 1 && length(rooms[i]) > length(rooms[found])) found = i
    }
    return found + 0
  }
  function report(what) { print "src/" FILENAME ":" FNR ": " what; failed = 1 }
  BEGIN { count = split(ladder, rooms, " ") }
  FNR == 1 {
    own = floorOf(FILENAME)
    if (!own) report("stands in no room of the ladder")
    mayUseSpares = FILENAME ~ /\/spare\/|_test\.cpp$|^toolkit\/view\/install\.cpp$|\/widget_tags\.cpp$/
  }
  own && /^#include "/ {
    split($0, parts, "\"")
    other = floorOf(parts[2])
    if (other > own) report(rooms[own] " includes " parts[2] " of " rooms[other] ", above it")
    if (parts[2] ~ /\/spare\// && !mayUseSpares) report(parts[2] " is a spare part: take it out of spare/")
  }
  END { exit failed }'
