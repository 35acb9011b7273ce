# Shared by ./play and ./check: installs what is missing and builds. Sourced, not run.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/../.."

fail() {
    echo "$1" >&2
    exit 1
}

# Until the next one: two at once would write the same files in FOLDER.
begin_alone() {
    exec 9<"$1"
    flock -n 9 && return
    echo "Waiting for another ./play or ./check to get ready."
    flock 9
}

# install_packages LIST...: what these files name, a line each.
install_packages() {
    local missing
    missing=$(dpkg-query -W -f '${Package} ${db:Status-Status}\n' 2>/dev/null |
        awk '$2 == "installed" { have[$1] } FILENAME != "-" && !($1 in have) { print $1 }' \
            - "$@")
    [ -z "$missing" ] && return
    begin_alone .
    echo "Installing:" $missing
    local sudo=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "Please install these packages as root: $(echo $missing)"
        sudo=(sudo)
    fi
    # An old package list may name files that the mirrors no longer have.
    "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive sh -c "
        apt-get install -y --no-install-recommends $(echo $missing) >/dev/null 2>&1 ||
        { apt-get update -q && apt-get install -y --no-install-recommends $(echo $missing); }" ||
        fail "These packages could not be installed: $(echo $missing)"
}

# build PRESET FOLDER TARGET...: with `watched=yes` it counts its steps in one line of a terminal.
build() {
    local preset=$1 folder=$2 output quiet=(--quiet)
    [ "${watched-}" = yes ] && [ -t 1 ] && quiet=()
    shift 2
    mkdir -p "$folder"
    begin_alone "$folder"
    if [ ! -f "$folder/build.ninja" ]; then
        output=$(cmake --preset "$preset" 2>&1) ||
            fail "$output"$'\n'"The build could not be set up in $folder."
    fi
    (cd "$folder" && ninja "${quiet[@]}" "$@") || fail "The build in $folder failed; the first error stands above."
    exec 9<&-   # The game may run as long as it likes.
}
