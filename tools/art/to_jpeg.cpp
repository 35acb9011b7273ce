// to_jpeg IN.png OUT.jpg
#include <SDL_image.h>

#include <cstdio>

int main(int count, char** arguments) {
    constexpr int kQuality = 97;   // Of 100; below it the paper's grain turns into blocks.
    if (count != 3) return 2;
    SDL_Surface* picture = IMG_Load(arguments[1]);
    if (picture && IMG_SaveJPG(picture, arguments[2], kQuality) == 0) return 0;
    std::fprintf(stderr, "%s: %s\n", arguments[1], SDL_GetError());
    return 1;
}
