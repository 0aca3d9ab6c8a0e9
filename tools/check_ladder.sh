#!/bin/bash
# Names every include that points up the ladder of CMakeLists.txt, every file in no room, and whoever
# uses a spare part where it lies: only tests do, and the files that make tags of them. Also every
# header that has become spare: only its own .cpp, tests and spare parts include it.
# check_ladder.sh [PROJECT]
cd "${1:-$(dirname "$0")/..}" || exit 2
ladder="$(sed -n '/^set(\(ground\|floors\)$/,/)/{/^set(/d;s/)//;p}' CMakeLists.txt) app"
cd src || exit 2
# -s: a second call would know nothing of the files of the first.
find . ../tools -name '*.h' -o -name '*.cpp' | sed 's,^\./,,' | sort |
  xargs -s 1000000 awk -v ladder="$(echo $ladder)" '
  function floorOf(path,   i, found) {
    for (i = 1; i <= count; ++i) {
      if (index(path, rooms[i] "/") == 1 && length(rooms[i]) > length(rooms[found])) found = i
    }
    return found + 0
  }
  function report(what) { print "src/" FILENAME ":" FNR ": " what; failed = 1 }
  function isFeature(path) { return path !~ /\/(spare|testing)\/|_(test|bench)\.cpp$/ }
  BEGIN { count = split(ladder, rooms, " ") }
  FNR == 1 {
    isTool = FILENAME ~ /^\.\./
    own = floorOf(FILENAME)
    if (!own && !isTool) report("stands in no room of the ladder")
    mayUseSpares = FILENAME ~ /\/spare\/|_test\.cpp$|^toolkit\/view\/install\.cpp$|\/widget_tags\.cpp$/
    stem = FILENAME
    sub(/\.cpp$/, ".h", stem)
    # Doors, what only tests start, and examples need no user.
    if (FILENAME ~ /\.h$/ && isFeature(FILENAME) && !isTool &&
        FILENAME !~ /\/(install|journey)\.h$|\/demo\/|^app\/example\//) headers[++headerCount] = FILENAME
  }
  /^#include "/ {
    split($0, parts, "\"")
    if (isFeature(FILENAME) && parts[2] != stem) isUsed[parts[2]] = 1
    if (!own) next
    other = floorOf(parts[2])
    if (other > own) report(rooms[own] " includes " parts[2] " of " rooms[other] ", above it")
    if (parts[2] ~ /\/spare\// && !mayUseSpares) report(parts[2] " is a spare part: take it out of spare/")
  }
  END {
    for (i = 1; i <= headerCount; ++i) {
      if (headers[i] in isUsed) continue
      print "src/" headers[i] ": no feature uses it: move it into the spare/ of its room"
      failed = 1
    }
    exit failed
  }'
