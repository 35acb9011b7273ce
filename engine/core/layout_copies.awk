# Makes a source file of all layouts and clips: what the program falls back on when one is damaged.
BEGIN {
    print "#include \"engine/core/layout_file.h\"\n"
    print "static const LayoutCopy kCopies[] = {"
}
FNR == 1 { printf "%s    {\"%s\", R\"~~(", (NR > 1 ? ")~~\"},\n" : ""), FILENAME }
{ print }
END { print ")~~\"},\n};\nstatic const bool kKept = KeepLayoutCopies(kCopies);" }
