#!/usr/bin/env bash
# run_unit.sh PROGRAM RESULT: runs the unit tests on all cores; says only what failed.
set -u
program=$1 result=$2
shards=$(nproc)
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
for ((i = 0; i < shards; i++)); do
    GTEST_TOTAL_SHARDS=$shards GTEST_SHARD_INDEX=$i GTEST_COLOR=no GTEST_BRIEF=1 \
        timeout 900 "$program" >"$folder/$i" 2>&1 || touch "$folder/failed-$i" &
done
wait
passed=$(cat "$folder"/? "$folder"/?? 2>/dev/null | sed -n 's/^\[  PASSED  \] \([0-9]*\) test.*/\1/p' | awk '{ n += $1 } END { print n + 0 }')
if ls "$folder"/failed-* >/dev/null 2>&1; then
    for log in "$folder"/failed-*; do
        log=$folder/${log##*-}
        grep -vE '^\[ +(OK|RUN|PASSED)|^\[[-=]+\]|^Running main|^Note:' "$log" | tail -n 200
    done
    exit 1
fi
echo "$passed" >"$result"
