# What ./play and ./check have in common: both read this file first.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1  # another copy of the folder finds the same results

fail() {
  echo "$(basename "$0"): $*" >&2
  exit 1
}

# quietly WHAT COMMAND...: says what is going on; only a failure shows what the command printed.
quietly() {
  local what=$1 log=build/setup.log
  shift
  mkdir -p build
  echo "$what ..."
  "$@" >"$log" 2>&1 </dev/null || {
    tail -n 30 "$log" >&2
    fail "$what failed. All of its output is in $log."
  }
}

as_root() {
  if [ "$(id -u)" = 0 ]; then "$@"; else sudo "$@"; fi
}

install_packages() {
  local missing=() name wanted installed
  wanted=$(grep -v '^#' tools/packages.txt)
  installed=" $(dpkg-query -W -f '${Package}:${db:Status-Status} ' $wanted 2>/dev/null || true)"
  # npm often comes from elsewhere.
  command -v npm >/dev/null && command -v node >/dev/null && installed+="npm:installed "
  for name in $wanted; do
    [[ $installed == *" $name:installed "* ]] || missing+=("$name")
  done
  [ ${#missing[@]} = 0 ] && return
  command -v apt-get >/dev/null ||
    fail "this is no Debian. Please install what these packages hold: ${missing[*]}"
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null ||
      fail "some packages are missing. As root: apt-get install ${missing[*]}"
    sudo -v || fail "packages can only be installed with sudo. Missing: ${missing[*]}"
  fi
  # A new machine may be installing updates of its own, and networks have hiccups.
  local patient=(-o DPkg::Lock::Timeout=300 -o Acquire::Retries=5)
  quietly "Reading Debian's list of packages" as_root apt-get "${patient[@]}" update
  quietly "Installing ${#missing[@]} Debian packages" \
    as_root env DEBIAN_FRONTEND=noninteractive apt-get "${patient[@]}" install -y \
    --no-install-recommends "${missing[@]}"
}

install_pictures() {
  local installed=node_modules/.installed-lock.json
  cmp -s package-lock.json "$installed" && return
  quietly "Fetching pictures and fonts" npm ci --fetch-retries 5
  cp package-lock.json "$installed"
}

# build PRESET TARGET...: ninja shows its progress in one line. Where there is no terminal, it says
# once a minute how far it is.
build() {
  local preset=$1
  shift
  # Once configured, ninja notices everything but a change of the presets.
  if [ ! "build/$preset/prepared" -nt CMakePresets.json ]; then
    quietly "Preparing the build" cmake --preset "$preset"
    touch "build/$preset/prepared"
  fi
  echo "Building ..."
  if [ -t 1 ]; then
    cmake --build "build/$preset" --target "$@"
  else
    NINJA_STATUS="[%f/%t] " cmake --build "build/$preset" --target "$@" | once_a_minute
  fi || fail "the build failed, see above."
}

# Of ninja's steps one a minute; all else that it prints.
once_a_minute() {
  local line next=$((SECONDS + 60))
  while IFS= read -r line; do
    if [[ $line != "["*"] "* ]]; then
      [[ $line == "ninja: no work"* ]] || echo "$line"
    elif ((SECONDS >= next)); then
      echo "Building ... ${line%%]*}]"
      next=$((SECONDS + 60))
    fi
  done
}

prepare() {
  command -v dpkg-query >/dev/null || fail "this needs Debian 12 or a relative of it."
  install_packages
  install_pictures
}
