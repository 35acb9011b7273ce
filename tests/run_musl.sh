#!/usr/bin/env bash
# run_musl.sh: reads all of the phones' sources with the headers of another C library than Debian's,
# and names each that calls what only Debian has. Takes clang-19, libc++-19-dev and musl-dev.
set -euo pipefail
cd "$(dirname "$0")/.."
libraries=$(pkg-config --cflags sdl2 SDL2_image SDL2_mixer freetype2 harfbuzz libpng libjpeg \
    libcurl openssl sqlite3 libutf8proc | sed 's/-I/-idirafter /g')
export flags="-std=c++20 -fsyntax-only -w -I. -include engine/core/pch.h
    -target $(uname -m)-linux-musl -nostdlibinc -nostdinc++ -D_LIBCPP_HAS_MUSL_LIBC=1
    -isystem /usr/lib/llvm-19/include/c++/v1 -isystem /usr/include/$(uname -m)-linux-musl
    $libraries -idirafter /usr/include -idirafter /usr/include/$(uname -m)-linux-gnu
    -DSPDLOG_HEADER_ONLY -DSPDLOG_FMT_EXTERNAL -DFMT_HEADER_ONLY -DTRELVAN_VERSION=\"\""
find engine platform game tools/painter app -name '*.cpp' ! -path platform/launcher.cpp \
    ! -path tools/painter/main.cpp -print0 |
    xargs -0 -P "$(nproc)" -n 1 sh -c 'clang++-19 $flags "$1" || { echo "--- $1"; exit 1; }' sh
