#!/bin/sh
# All pictures side by side, to judge them: sheet.sh [FOLDER ...] writes build/sheet-FOLDER.png.
# Needs the Debian package imagemagick, and a build.
cd "$(dirname "$0")/../../build/assets" || exit 1
[ $# -gt 0 ] || set -- icons ui effects avatars landscapes
for folder in "$@"; do
    case $folder in ui) size=190x130 ;; landscapes) size=300x490 ;; *) size=110x110 ;; esac
    montage -label '%t' "$folder"/*.[jp]*g -tile 10x -geometry "$size>+8+8" -background '#9DB8C9' \
        -font "$PWD/../../assets/fonts/Nunito-ExtraBold.ttf" -pointsize 13 -fill '#1B2440' \
        "../sheet-$folder.png" || exit 1
done
