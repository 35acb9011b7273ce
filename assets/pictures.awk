# The table of all pictures, from the first line of each SVG file: path, width, height,
# data-slice and data-pad (left, top, right, bottom each), in canvas units.
function attribute(name, none) {
    if (!match($0, " " name "=\"[^\"]*\"")) return none
    return substr($0, RSTART + length(name) + 3, RLENGTH - length(name) - 4)
}
function Painted(path, width, height) {
    print path "\t" width "\t" height "\t0\t0\t0\t0\t0\t0\t0\t0"
}
FNR == 1 {
    path = FILENAME
    sub(/\.svg$/, "", path)
    line = path " " attribute("width", 0) " " attribute("height", 0) " " \
           attribute("data-slice", "0 0 0 0") " " attribute("data-pad", "0 0 0 0")
    gsub(/ /, "\t", line)
    print line
}
# Painted ones that the game brings along: known here, they aren't read before they are drawn.
END {
    for (n = split("bg_main bg_main_night bg_vip bg_map_vip", painted, " "); n > 0; n--)
        Painted("BG/Default/" painted[n], 860, 1526)
    for (n = 1; n <= 7; n++) {
        for (level = 0; level < 5; level++)
            Painted("gardens/garden_" n "_" level, 860, 1526)
        Painted("gardens/hatch_" n, 496, 448)
        Painted("gardens/card_" n, 226, 130)
        Painted("gardens/card_" n "_closed", 226, 130)
    }
}
