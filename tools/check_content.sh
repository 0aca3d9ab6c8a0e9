#!/bin/bash
# Names what is wrong with the content: first what its files tell, then what the game finds in it.
source "$(dirname "$0")/setup.sh"
tools/make_assets.sh
build/tools/content_check assets build/assets
preset=$([ -e build/work/build.ninja ] && echo work || echo release)  # the game that is there
build "$preset" read_content
"build/$preset/read_content"
