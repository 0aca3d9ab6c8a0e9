#!/bin/bash
# Names every type that is defined twice outside a namespace. The linker would take the functions
# of one for those of the other, and say nothing. check_names.sh [PROJECT]
cd "${1:-$(dirname "$0")/..}" || exit 2
# These two stand in for records of the rooms above, and are never linked with them.
# -s: a second call would know nothing of the files of the first.
find src \( -name '*.h' -o -name '*.cpp' \) ! -name feature_records.h ! -name persistence_bench.cpp |
  sort | xargs -s 1000000 awk '
  FNR == 1 { depth = 0 }
  /^namespace.*\{$/ { ++depth }
  /^\} *\/\/ namespace/ { --depth }
  !depth && /^(class|struct|enum class) [A-Za-z0-9_]+( final)?( :[^;]*$|( :.*)? \{)/ {
    name = $1 == "enum" ? $3 : $2
    here = FILENAME ":" FNR
    if (name in first) { print here ": " name " is also defined in " first[name]; failed = 1 }
    else first[name] = here
  }
  END { exit failed }'
