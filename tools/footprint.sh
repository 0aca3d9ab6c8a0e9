#!/bin/bash
# What the game takes of a machine, each figure beside its limit. Takes some minutes, and a machine
# that has nothing else to do. Pictures of what was measured are left in build/footprint.
source "$(dirname "$0")/setup.sh"
prepare
for tool in xdotool import; do
  command -v $tool >/dev/null || fail "this needs $tool: apt-get install xdotool imagemagick"
done
build release duskward assets footprint board_screen_bench persistence_bench base_bench

bench() { "build/release/$1_bench" --benchmark_filter="$2" 2>/dev/null | tail -n +4; }

export ALSOFT_DRIVERS=null  # the sound is mixed as for a player, and nobody hears it
xvfb-run -a -s "-screen 0 1280x1024x24" build/release/footprint build/release/duskward
bench board_screen FromStartToFirstPicture
bench persistence FlushMegabyte
bench base 'WriteMegabyte|ReadMegabyte'
