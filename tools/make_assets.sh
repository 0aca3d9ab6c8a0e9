#!/bin/sh
# Brings build/assets up to date. Several builds may ask for it at once.
set -e
cd "$(dirname "$0")/.."
if [ ! -d node_modules/@lobehub ]; then
  echo "The picture packages are missing: run 'npm ci' first (./play and ./check do it)." >&2
  exit 1
fi
mkdir -p build/tools
exec 9>build/tools/lock
flock 9
log=build/tools/make_assets.log
{
  [ -f build/tools/build.ninja ] ||
    cmake -S tools -B build/tools -G Ninja -DCMAKE_CXX_COMPILER=clang++-16 \
      -DCMAKE_CXX_COMPILER_LAUNCHER=ccache
  cmake --build build/tools
} >$log 2>&1 || {
  cat $log >&2
  exit 1
}
