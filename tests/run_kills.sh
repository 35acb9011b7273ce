#!/usr/bin/env bash
# run_kills.sh STAGE RESULT PLAYERS KILLS: kills each player's game so many times at random moments.
# After each kill a bit of the player's files is flipped, and the next run checks that nothing is lost
# or was paid twice (stage/kill_commands.cpp). For hours: tests/run_kills.sh build/stage /dev/null 2 5000
set -u
export stage=$1 kills=$4
result=$2
damage() {
    file=$(shuf -n 1 -e "$1"/{player,store}.db*)
    [ -s "$file" ] && perl -0777 -i -pe 'vec($_, int rand 8 * length, 1) ^= 1' "$file"
}
play() {
    folder=$(mktemp -d)
    for ((kill = 0; kill <= kills; kill++)); do
        script="ads none
wait 1.5
owned $folder/noted"
        ((kill < kills)) && script+=$'\n'"earn $folder/noted"
        "$stage" --data "$folder/data" --seed $RANDOM --language en \
            <<<"$script" >"$folder/output" 2>&1 &
        if ((kill < kills)); then
            sleep "$((RANDOM % 3)).$((RANDOM % 900 + 100))"
            kill -KILL $! 2>/dev/null
            wait $! 2>/dev/null
            (($? == 137)) && { damage "$folder/data"; continue; }
        else
            wait $! && continue
        fi
        echo "--- after $kill kills; the player's files are in $folder"
        tail -n 40 "$folder/output"
        return 1
    done
    rm -rf "$folder"
}
export -f damage play
seq "$3" | xargs -P "$3" -I{} bash -c play || exit 1
echo "$3" >"$result"
