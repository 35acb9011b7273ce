# What each dictionary is: "Dictionary_EN.txt", a tab, how many words, a tab, its checksum.
BEGIN { FS = "|" }
{ for (i = 1; i <= NF; ++i) count[FILENAME] += $i != "" }
END {
    for (name in count) {
        ("cksum " name) | getline sum
        sub(/ .*/, "", sum)
        print name "\t" count[name] "\t" sum
    }
}
