# Functions that install packages and build. Source this file to use them, as play, check, bench/run and art/make do.

say() { printf '%s\n' "$*" >&2; }

# with_progress TITLE COMMAND...: runs the command, and shows its progress on a single line. Prints the command's output
# only if it fails.
with_progress() {
    local title=$1 log line status shown=
    shift
    log=$(mktemp)
    "$@" 2>&1 </dev/null | tee "$log" | {
        while IFS= read -r line; do
            local step=
            if [[ $line =~ ^\[([0-9]+)/([0-9]+)\]\ (Building|Linking) ]]; then
                step="${BASH_REMATCH[1]} of ${BASH_REMATCH[2]}"
            elif [[ $line =~ ^(dl|pm)status:.*:([0-9]+)\.[0-9]+: ]]; then
                step="${BASH_REMATCH[2]} %"
                [ "${BASH_REMATCH[1]}" = pm ] || step="fetching, $step"
            elif [[ $line =~ ^waiting\ for ]]; then
                step=$line
            fi
            [ -n "$step" ] || continue
            if [ -t 2 ]; then
                printf '\r%s: %s\033[K' "$title" "$step" >&2
            elif [ "$step" = "$line" ]; then
                say "$title: $step"
            elif [ -z "$shown" ]; then
                say "$title"
            fi
            shown=yes
        done
        if [ -n "$shown" ] && [ -t 2 ]; then say; fi
    }
    status=${PIPESTATUS[0]}
    if [ "$status" -ne 0 ]; then
        grep -vE '^(dl|pm)status:' "$log" >&2
        say "$title failed."
    fi
    rm -f "$log"
    return "$status"
}

# apt_in_turn ARGUMENT...: runs apt-get, and must be called as root. If another program holds apt's lock, tries again
# for up to ten minutes: a new machine may still be installing its own updates.
apt_in_turn() {
    local errors status holder told=
    while :; do
        # Request English messages, to recognise the one about the lock.
        { errors=$(LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq -o APT::Status-Fd=1 "$@" 2>&1 >&3); } 3>&1
        status=$?
        [[ $errors = *"Could not get lock"* ]] && [ "$SECONDS" -lt 600 ] || break
        holder="another program"
        [[ ! $errors =~ held\ by\ process\ [0-9]+\ \(([^\)]+)\) ]] || holder=${BASH_REMATCH[1]}
        [ "$holder" = "$told" ] || echo "waiting for $holder to finish"
        told=$holder
        sleep 3
    done
    [ -z "$errors" ] || printf '%s\n' "$errors"
    return "$status"
}

# install_missing_packages LIST...: installs the packages that these files list, unless they are already installed.
install_missing_packages() {
    local wanted missing
    if ! command -v apt-get >/dev/null || ! command -v dpkg-query >/dev/null; then
        # Print this only for files. Some callers pass a single package through a pipe, whose name would tell the player
        # nothing.
        [ ! -f "$1" ] || say "This system has no apt. Install the packages in these lists yourself:" "$@"
        return 0
    fi
    wanted=$(grep -hv '^#' "$@" | sort -u)
    # Ask dpkg first, because it takes only milliseconds. Run apt only if a package is missing.
    missing=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null |
        sed -n 's/^installed //p' | sort -u | comm -13 - <(echo "$wanted"))
    [ -n "$missing" ] || return 0
    # Leave out packages that another installed package provides. Installing them may even be impossible: some builds of
    # Node.js contain npm, and conflict with the package npm.
    missing=$(dpkg-query -W -f='${db:Status-Status} ${Provides}\n' | sed -n 's/^installed //p' | tr -s ', ' '\n' |
        sort -u | comm -13 - <(echo "$missing"))
    [ -n "$missing" ] || return 0

    local root=()
    if [ "$(id -u)" -ne 0 ]; then
        # Ask for the password here, because with_progress would hide the question.
        sudo -v || { say "These packages are missing, and sudo can't install them:" $missing; return 1; }
        root=(sudo)
    fi
    with_progress "Installing $(wc -w <<<"$missing") packages" "${root[@]}" bash -c "$(declare -f apt_in_turn)"'
        apt_in_turn update && apt_in_turn install -y --no-install-recommends "$@"' install $missing
}

# can_build_here PRESET: returns false if a build in this folder is impossible, and prints the reason.
can_build_here() {
    local foreign
    if [[ $PWD = *[\#\;\|\"\\]* ]]; then
        say "CMake can't build in a folder whose path contains # ; | \" or \\. Rename it: $PWD"
        return 1
    fi
    foreign=$(find build -maxdepth 0 ! -writable 2>/dev/null
        find "build/$1" ! -type l ! -writable -print -quit 2>/dev/null)
    if [ -n "$foreign" ]; then
        say "$(stat -c %U "${foreign%%$'\n'*}") has built here before, and owns files in build/." \
            "To own them yourself, run: sudo chown -R $(id -un) build"
        return 1
    fi
}

# repair_build FOLDER: repairs a build that cmake and ninja can't update correctly.
repair_build() {
    local folder=$1 now source_folder precompiled headers
    # If the clock was wrong, files may have dates in the future. Ninja would always consider them changed. Compare them
    # with a new file, not with the computer's clock: on a file server, files get their dates from the server's clock.
    now=$(mktemp -p build)
    [ -z "$(find "$folder" -maxdepth 1 -newer "$now" 2>/dev/null)" ] || rm -rf "$folder"
    find CMake* cmake src tests bench -newer "$now" -exec touch {} +
    rm -f "$now"
    # Delete the build if the checkout was renamed or copied: it would still use the sources in the old place.
    source_folder=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null)
    [ -z "$source_folder" ] || [ "$source_folder" = "$(pwd -P)" ] || rm -rf "$folder"
    # Delete precompiled headers if one of their headers has been replaced since. A system update installs headers with
    # dates before the build, so ninja doesn't notice them. But clang then refuses the precompiled headers.
    for precompiled in "$folder"/CMakeFiles/*.dir/cmake_pch.hxx.[gp]ch; do
        [ -f "$precompiled" ] || continue
        # Leave out the files that CMake has written beside the precompiled header. Ninja notices if their contents
        # change, but chmod, chown and a restored backup also count as changes here.
        mapfile -t headers < <(ninja -C "$folder" -t deps "${precompiled#"$folder/"}" |
            sed -n '/\/cmake_pch\.hxx/d; s/^    //p')
        # If a header no longer exists, find prints an error, which counts as a change too.
        [ ${#headers[@]} -eq 0 ] || [ -z "$(find "${headers[@]}" -newercm "$precompiled" 2>&1)" ] || rm "$precompiled"
    done
}

configure_and_build() {
    local preset=$1 folder=build/$1 lock
    shift
    mkdir -p build
    [ -f "build/$preset.lock" ] || touch "build/$preset.lock" || return
    exec {lock}<"build/$preset.lock"
    flock -n "$lock" || { echo "waiting for another build to finish"; flock "$lock"; }
    repair_build "$folder"
    [ -f "$folder/build.ninja" ] ||
        cmake --preset "$preset" ${WARNINGS_ARE_ERRORS:+-DCMAKE_COMPILE_WARNING_AS_ERROR=ON} || return
    cmake --build --preset "$preset" ${1:+--target "$@"}
}

# build TITLE PRESET [TARGET...]: builds the targets, or everything if none is given.
build() { can_build_here "$2" && with_progress "$1" configure_and_build "${@:2}"; }
