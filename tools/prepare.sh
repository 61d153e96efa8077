# What ./play, ./test and ./measure share: says what is done, installs what is missing, builds.

cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1
say() { printf '\033[1m%s\033[0m\n' "$*"; }
fail() { printf 'brisola: %s\n' "$*" >&2; exit 1; }
usage() { sed -n '2,/^[^#]/s/^# \{0,1\}//p' "$(basename "$0")"; }
case "${1:-}" in -h | --help) usage; exit ;; esac

# The compiler's cache, npm and Firefox write to a home, and a container may run us as somebody who has none.
[ -w "${HOME:-}" ] || { export HOME=$PWD/build/home; mkdir -p "$HOME"; }

export PYTHONUTF8=1  # our files are, also where LANG=tr_TR stands for older letters

# Debian packages by the program or file that shows they are there.
need() {
    local missing=()
    while [ $# -gt 0 ]; do
        command -v "$1" >/dev/null 2>&1 || [ -e "$1" ] || missing+=("$2")
        shift 2
    done
    [ ${#missing[@]} -eq 0 ] && return
    command -v apt-get >/dev/null || fail "please install: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || fail "no right to install: ask an administrator for ${missing[*]}"
        as_root=(sudo)
    fi
    say "Installing ${missing[*]}"
    local log; log=$(mktemp)
    { "${as_root[@]}" apt-get update -qq && "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends "${missing[@]}"; } >"$log" 2>&1 ||
        { tail -n 5 "$log" >&2; fail "the packages could not be installed: is there a network?"; }
}

need_compiler() {
    need clang++ clang lld lld cmake cmake ninja ninja-build ccache ccache python3 python3 \
        /usr/include/rapidjson rapidjson-dev \
        /usr/include/fmt libfmt-dev /usr/include/stb libstb-dev /usr/include/zlib.h zlib1g-dev \
        /usr/src/googletest libgtest-dev
}

need_web() {
    need_compiler
    need em++ emscripten node nodejs npm npm g++ g++ lame lame
    export NODE_PATH=/usr/share/nodejs  # where the web compiler's linker finds its helpers
    export EMSDK_PYTHON=/usr/bin/python3  # another one may take as long to start as a file to compile
    if [ ! -e node_modules/.package-lock.json ] || [ package-lock.json -nt node_modules/.package-lock.json ]; then
        say "Fetching fonts and pictures"
        npm ci --silent --no-audit --no-fund --fetch-retries=2 --fetch-retry-mintimeout=1000 \
            --fetch-retry-maxtimeout=5000 || fail "npm could not fetch its packages: is there a network?"
        touch node_modules/.package-lock.json
    fi
}

need_android() {
    need aapt2 aapt apksigner apksigner zipalign zipalign javac openjdk-17-jdk-headless \
        /usr/share/android-framework-res/framework-res.apk android-framework-res /usr/share/java/guava.jar libguava-java
}

# pages PAGE…: the game, and pages that only tests or measurements open, each in its own folder.
pages() {
    say "Building the pages"
    build Web brisola "${@/%/_page}"
    tools/site build/web/brisola build/site || fail "the page could not be put together"
    local page
    for page; do
        tools/site "build/web/${page}_page" "build/$page-site" || fail "the page could not be put together"
    done
}

# A terminal shows each step of a build. A log gets one a minute: who reads it sees that it goes on, and some
# machines end what has been silent for ten.
steps() {
    local line due=$((SECONDS + 60))
    while IFS= read -r line; do
        case $line in
            *"no work to do"*) continue ;;
            \[*/*\]\ *)
                [ -t 1 ] || [ "$SECONDS" -ge "$due" ] || continue
                due=$((SECONDS + 60)) ;;
        esac
        printf '%s\n' "$line"
    done
}

# build KIND [TARGET …]
build() {
    local kind=$1 configure=(cmake)
    shift
    case $kind in
        Web) configure=(emcmake cmake) ;;
        Test) need "$(clang++ -print-runtime-dir)" libclang-rt-dev ;;
    esac
    local folder=build/${kind,,}
    mkdir -p build
    if [ ! -e "$folder/build.ninja" ]; then
        "${configure[@]}" -S . -B "$folder" -G Ninja -DCMAKE_BUILD_TYPE="$kind" >"$folder.log" 2>&1 ||
            { tail -n 20 "$folder.log" >&2; fail "the build could not be set up"; }
    fi
    # Ninja looks at cores alone, and eight compilers may want two GB.
    local jobs=${CMAKE_BUILD_PARALLEL_LEVEL:-$(tools/at_once 0.6 0.3)}
    (set -o pipefail; cmake --build "$folder" -j "$jobs" ${1:+--target "$@"} | steps) || fail "it does not compile"
}
