#!/usr/bin/python3
"""Renders the sounds anew: render.py [name ...], all without a name. Then check.py measures them.

Needs Debian's fluidsynth, fluid-soundfont-gm, vorbis-tools, python3-numpy and python3-scipy.
"""
import subprocess
import sys
from pathlib import Path

import numpy as np
from scipy.io import wavfile

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE / "src"))

from effects import EFFECTS, LEVELS, OTHER_TRACKS, TRACKS  # noqa: E402
from measure import envelope, loudest, loudness  # noqa: E402
from scene import SOUNDS, scene  # noqa: E402
from score import perform  # noqa: E402
from synth import RATE, gain  # noqa: E402


def write(target, samples, quality):
    """Rows of samples to an Ogg file; the fixed serial number makes equal sounds equal files."""
    target.parent.mkdir(exist_ok=True)
    wave = target.with_suffix(".wav")
    wavfile.write(wave, RATE, np.round(samples.T * 32767).astype(np.int16))
    subprocess.run(["oggenc", "-Q", "-q", str(quality), "-s", "1", wave, "-o", target], check=True)
    wave.unlink()


def finish(x, level):
    """Cuts an effect where it is no longer heard, lets its last quarter fade, and sets its level."""
    e = envelope(x)
    end = len(e) - np.argmax(e[::-1] > e.max() * gain(-42))
    x = x[:int(min(end * 0.002, 3.6) * RATE)]
    fade = len(x) // 4
    x[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade)) ** 2
    return x * gain(level - loudest(x))


def main(names):
    for name, (group, recipe) in EFFECTS.items():
        if not names or name in names:
            folder = "ambience" if group == "ambience" else "effects"
            quality = 2 if group in ("coin", "count", "touch") else 3  # what is quiet and short needs less
            write(SOUNDS / folder / f"{name}.ogg", finish(recipe(), LEVELS[group]), quality)
    for score in sorted(HERE.glob("src/scores/*.txt")):
        if not names or score.stem in names:
            y = perform(score.read_text())
            write(SOUNDS / f"music/{score.stem}.ogg", y * gain(TRACKS.get(score.stem, OTHER_TRACKS) - loudness(y)), 2)
    if not names or "scene" in names:
        write(HERE / "scene.ogg", scene(), 4)


main(sys.argv[1:])
