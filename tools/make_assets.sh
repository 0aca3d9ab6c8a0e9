#!/bin/sh
# Brings build/assets up to date. Several builds may ask for it at once.
set -e
cd "$(dirname "$0")/.."
mkdir -p build/tools
exec 9>build/tools/lock
flock 9
for package in $(sed -n 's/^ *"\(@[^"]*\)": .*/\1/p' package.json); do
  [ -d "node_modules/$package" ] && continue
  npm install --no-save --silent >&2 && break
  echo "The packages with pictures and fonts cannot be fetched: 'npm ci' says why." >&2
  exit 1
done
# A build has the number of its commit.
mkdir -p build/assets/GameData
number=$(git --git-dir=.git rev-list --count HEAD 2>/dev/null || true)
echo "{\"buildNumber\": \"$number\"}" >build/assets/GameData/VersionInfo.json
log=build/tools/make_assets.log
{
  # A copied folder still names the old one.
  grep -qs "^CMAKE_HOME_DIRECTORY:INTERNAL=$PWD/tools$" build/tools/CMakeCache.txt ||
    rm -rf build/tools/CMakeCache.txt build/tools/CMakeFiles build/tools/build.ninja
  [ -f build/tools/build.ninja ] ||
    cmake -S tools -B build/tools -G Ninja -DCMAKE_CXX_COMPILER=clang++-16 \
      -DCMAKE_CXX_COMPILER_LAUNCHER=ccache
  cmake --build build/tools
} >$log 2>&1 || {
  cat $log >&2
  exit 1
}
