#!/usr/bin/env bash
# run_unit.sh PROGRAM [RESULT]: runs the unit tests on all cores; says only what failed. RESULT gets
# how many passed.
set -u
program=$1 result=${2:-/dev/null}
# Else undefined behaviour is only written, and the test passes.
export UBSAN_OPTIONS=halt_on_error=1:print_stacktrace=1
# Large pictures come and go: keeping all that was freed costs more time than the tests do.
export ASAN_OPTIONS=quarantine_size_mb=32
# A desktop's services would be asked, and what their libraries leak counted.
unset DISPLAY WAYLAND_DISPLAY
shards=$(($(nproc) * 3 / 2))   # Some wait for a disk, or for another thread.
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
for ((i = 0; i < shards; i++)); do
    {
        GTEST_TOTAL_SHARDS=$shards GTEST_SHARD_INDEX=$i GTEST_COLOR=no \
            timeout 900 "$program" >"$folder/$i" 2>&1
        echo "The program ended with status $?." >>"$folder/$i"
    } &
done
wait
# What a test wrote counts only when it failed, or when the program ended within it.
awk '
    function show(  i) { for (i = 0; i < said; i++) print lines[i] }
    /^\[ RUN / { said = 0 }
    { lines[said++] = $0 }
    /^\[       OK / { said = 0 }
    /^\[  FAILED  \] .* ms\)$/ { show(); said = 0 }
    /^\[  PASSED  \]/ { passed += $4; ended = 1 }
    /^The program ended with status/ {
        if (!ended || $NF != "0.") {
            show()
            failed = 1
        }
        said = ended = 0
    }
    END { if (failed) exit 1; print passed > result }
' result="$result" "$folder"/*
