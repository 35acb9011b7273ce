#!/bin/sh
# Takes the README's picture anew: writes docs/screens.jpg. Needs the Debian package imagemagick, and
# a build.
docs=$(cd "$(dirname "$0")" && pwd) && shots=$(mktemp -d) && cd "$shots" || exit 1
trap 'rm -r "$shots"' EXIT
"$docs/../build/stage" --size 1080x2340 --now 2026-06-06T10:00:00 "$docs/screens.stage" >stage.log 2>&1 ||
    { tail -n 3 stage.log; exit 1; }
montage home.png level.png garden.png -tile 3x -geometry 360x+9+0 -quality 84 "$docs/screens.jpg"
