#!/usr/bin/env bash
# run_damage.sh STAGE RESULT STEP: takes away one packaged file, then flips one of its bits, for each
# STEPth file in turn. The main screens must still open. For all of them:
# tests/run_damage.sh build/stage /dev/null 1
set -u
export made folder root
made=$(dirname "$(realpath "$1")")
root=$(realpath "$(dirname "$0")/..")
folder=$(mktemp -d)
export script="set unlocked_sub_world 6
set current_sub_world 6
load 1
wait 2
shot $folder/home.png
tap playButton
wait 4
$(printf 'load %s\nwait 2\n' 3 4 5 6 7 2)
shot $folder/play.png
load 1
$(printf 'dialog %s\n' Shop LuckySpin DailyReward SettingDialog LeaderBoardDialog)"

# Links to all that the game ships with; each of those who try has a tree of their own.
grow() {
    mkdir -p "$1/build"
    cp -rs "$root"/{assets,engine,platform,game} "$1"
    cp -rs "$(realpath "$made/assets")" "$1/build"
    cp "$made/stage" "$1/build"
}
try() {
    tree=$folder/$slot file=$1
    [ -d "$tree" ] || grow "$tree"
    whole=$(readlink "$tree/$file")
    for damage in gone flipped; do
        rm -f "$tree/$file"
        [ $damage = flipped ] &&
            perl -0777 -pe 'vec($_, int rand 8 * length, 1) ^= 1 if length' "$whole" >"$tree/$file"
        timeout 100 "$tree/build/stage" --language en <<<"$script" >"$tree/output" 2>&1 && continue
        echo "--- $file is $damage: status $?; its tree is $tree"
        tail -n 20 "$tree/output"
        return 255   # Nobody goes on.
    done
    ln -sf "$whole" "$tree/$file"
}
export -f grow try
cd "$root" || exit 1
files=$({
    find assets engine platform game -type f \
        \( -path 'assets/*' ! -name '*.svg' ! -name '*.md' -o -name '*.ui' -o -name '*.anim' \)
    cd "$made/.." && find "${made##*/}/assets" -type f | sed 's,^[^/]*,build,'
} | shuf | awk "NR % $3 == 0")
xargs -d '\n' -P "$(nproc)" -n 1 --process-slot-var=slot bash -c 'try "$1"' try <<<"$files" || exit 1
rm -rf "$folder"
wc -l <<<"$files" >"$2"
