#!/usr/bin/python3
"""Measures sounds as the player gets them: check.py [file.ogg ...], all without a file. Says "!" where a limit is broken."""
import sys
from pathlib import Path

import numpy as np

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE / "src"))

from effects import EFFECTS, LADDER, LEVELS, OTHER_TRACKS, TRACKS  # noqa: E402
from measure import cents, db, ear, envelope, loudest, loudness, peak, powers, times  # noqa: E402
from scene import SOUNDS, load  # noqa: E402
from synth import RATE, band, gain, hz  # noqa: E402

faults = 0


def say(text, good):
    global faults
    faults += not good
    return f"  {text}{' ' if good else '!'}"


def clearance(x, tone):
    """How far each track stays below a letter at its pitch, from the nearest on."""
    near = lambda y: powers(band(y, tone / 1.12, tone * 1.12), 0.1, 0.02)
    loud = near(x).max()
    return sorted((10 * np.log10(loud / np.percentile(near(y), 95)), name) for name, y in music.items())


def effect(path):
    x = load(path)[0]
    group = EFFECTS[path.stem][0]
    start, crest, end = times(x)
    line = f"{path.stem:18s} {group:7s}"
    line += say(f"{path.stat().st_size / 1000:4.0f} KB", path.stat().st_size < 45000)
    line += say(f"{len(x) / RATE:4.2f} s", len(x) < 4 * RATE)
    line += say(f"loudest {loudest(x):5.1f}", abs(loudest(x) - LEVELS[group]) < 0.5)
    line += say(f"peak {peak(x):5.1f}", peak(x) < -4)
    # The count begins with a picture, all others under a finger or at a landing.
    line += say(f"begins {start * 1000:2.0f} ms", start <= (0.05 if group == "count" else 0.01))
    line += say(f"-30 dB after {end:4.2f} s", True)
    line += say(f"ends {db(np.abs(x[-100:]).max()):4.0f}", np.abs(x[-100:]).max() < 0.0005)
    click = db(np.abs(band(x, 9000, 0, 4)).max()) - peak(x)
    line += say(f"above 9 kHz {click:4.0f}", click < -24)
    if path.stem.startswith("letter"):
        tone = hz(LADDER[int(path.stem[-1]) - 1])
        line += say(f"{cents(x, tone, 0.01, 0.12):+4.1f} cents", abs(cents(x, tone, 0.01, 0.12)) < 3)
        tracks = clearance(x, tone)
        good = "back" in path.stem or all(over > (7 if name in TRACKS else 6) for over, name in tracks)
        line += say(f"{tracks[0][0]:4.1f} dB over {tracks[0][1]}", good)
    print(line)


def track(path):
    x = load(path)
    line = f"{path.stem:18s} music  "
    line += say(f"{path.stat().st_size / 1000:4.0f} KB", path.stat().st_size < 900000)
    line += say(f"{x.shape[1] / RATE:5.2f} s", 60 <= x.shape[1] / RATE <= 90)
    line += say(f"loudness {loudness(x):5.1f}", abs(loudness(x) - TRACKS.get(path.stem, OTHER_TRACKS)) < 0.5)
    line += say(f"peak {peak(x):5.1f}", peak(x) < -1)
    parts = 10 * np.log10(powers(ear(x), 4, 1))
    line += say(f"4 s parts {parts.min():5.1f} to {parts.max():5.1f}", np.ptp(parts) < 9)
    # Across the seam the wave must bend no more than it does all the time
    joined = np.concatenate([x, x[:, :RATE]], axis=1)
    bend = np.abs(np.diff(joined, 2)).max(axis=0)
    seam = bend[x.shape[1] - 40:x.shape[1] + 40].max() / np.percentile(bend, 99.9)
    line += say(f"seam {seam:4.2f}", seam < 1)
    line += say(f"both ears alike {np.corrcoef(x)[0, 1]:4.2f}", np.corrcoef(x)[0, 1] > 0.3)
    print(line)


files = [Path(a).resolve() for a in sys.argv[1:]] or sorted(SOUNDS.glob("*/*.ogg"))
music = {f.stem: load(f).mean(axis=0) * (gain(-6) if f.stem in TRACKS else 1) for f in SOUNDS.glob("music/*.ogg")}
for file in files:
    track(file) if file.parent.name == "music" else effect(file)
total = sum(f.stat().st_size for f in SOUNDS.glob("effects/*.ogg")) / 1000
print(say(f"effects together {total:.0f} KB", total < 400), f"\n{faults} faults")
sys.exit(faults > 0)
