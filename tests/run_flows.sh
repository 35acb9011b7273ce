#!/usr/bin/env bash
# run_flows.sh STAGE RESULT FLOW...: plays the scripts side by side; says only what failed.
set -u
export stage=$1
result=$2
shift 2
play() {
    output=$(timeout 600 "$stage" "$1" 2>&1) && ! grep -q "no picture " <<<"$output" && return
    echo "--- $1"
    echo "$output" | tail -n 40
    return 1
}
export -f play
printf '%s\0' "$@" | xargs -0 -P "$(nproc)" -n 1 bash -c 'play "$1"' play || exit 1
echo $# >"$result"
