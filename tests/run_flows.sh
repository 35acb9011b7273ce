#!/usr/bin/env bash
# run_flows.sh STAGE RESULT [OPTION VALUE...] FLOW...: plays the scripts side by side, with these
# options of the stage; says only what failed.
set -u
export stage=$1
result=$2
shift 2
options=()
while [[ $1 == --* ]]; do
    options+=("$1" "$2")
    shift 2
done
play() {
    output=$(timeout 600 "$stage" "$@" 2>&1) && ! grep -q "no picture " <<<"$output" && return
    echo "--- $*"
    echo "$output" | tail -n 40
    return 1
}
export -f play
printf '%s\0' "$@" | xargs -0 -P "$(nproc)" -n 1 bash -c 'play "$@"' play "${options[@]}" || exit 1
echo $# >"$result"
