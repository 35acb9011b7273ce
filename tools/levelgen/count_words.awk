# How many words each dictionary has: "Dictionary_EN.txt", a tab, the number.
BEGIN { FS = "|" }
{ for (i = 1; i <= NF; ++i) count[FILENAME] += $i != "" }
END { for (name in count) print name "\t" count[name] }
