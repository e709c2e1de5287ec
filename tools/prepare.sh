# Sourced by play and check: brings the packages that the build needs, then configures and builds.

say() { printf '%s\n' "$*" >&2; }

install_missing_packages() {
    local wanted missing
    wanted=$(grep -v '^#' tools/packages.txt)
    # Asking dpkg takes some milliseconds; apt is only woken when something is really missing.
    missing=$(for package in $wanted; do
        dpkg-query -W -f='${db:Status-Status}\n' "$package" 2>/dev/null | grep -qx installed || echo "$package"
    done)
    [ -n "$missing" ] || return 0

    local root=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || { say "These packages are missing, and sudo is not there to install them:" $missing; return 1; }
        root=(sudo)
    fi
    say "Installing" $missing
    "${root[@]}" apt-get update -qq >&2 &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >&2
}

# build PRESET [TARGET...]: silent when all is well, the whole output when it isn't.
build() {
    local preset=$1 log
    shift
    log=$(mktemp)
    if { [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset"; } >"$log" 2>&1 &&
        cmake --build --preset "$preset" ${1:+--target "$@"} >"$log" 2>&1; then
        rm -f "$log"
    else
        cat "$log" >&2
        rm -f "$log"
        say "The build failed."
        return 1
    fi
}
