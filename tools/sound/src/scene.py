"""Twenty seconds as a player hears them: three words found over the music."""
import subprocess
from pathlib import Path

import numpy as np

from synth import RATE, gain

SOUNDS = Path(__file__).resolve().parents[3] / "assets/sounds"


def load(path):
    """Samples of an Ogg file, one channel a row."""
    raw = subprocess.run(["oggdec", "-Q", "-R", "-o", "-", path], check=True, capture_output=True).stdout
    channels = path.read_bytes()[39]  # told by the file's first page
    return np.frombuffer(raw, "<i2").reshape(-1, channels).T / 32768


def swipe(start, letters, pace):
    """Letters under the finger, 0.1 to 0.3 s apart. A negative one steps back."""
    at, events = start, []
    for i, letter in enumerate(letters):
        events.append((at, f"letter-{letter}" if letter > 0 else f"letter-back-{-letter}"))
        at += pace * (0.8, 1.2, 0.9, 1.3, 1.0)[i % 5]
    return events, at


def scene(seconds=20):
    events = []
    for start, letters, pace, answer in [(2.0, [1, 2, 3], 0.22, "word-found"),
                                         (7.0, [1, 2, 3, 4, -3, 4, 5], 0.20, "word-found"),
                                         (13.5, [1, 2, 3, 4, 5, 6], 0.16, "word-found-bright")]:
        run, end = swipe(start, letters, pace)
        events += run + [(end, answer)]
    events += [(end + 0.1, "praise")]
    y = gain(-6) * load(SOUNDS / "music/play.ogg")[:, :seconds * RATE]
    for at, name in events:
        x = load(SOUNDS / "effects" / f"{name}.ogg")
        at = int(at * RATE)
        y[:, at:at + x.shape[1]] += x
    y[:, -RATE:] *= np.linspace(1, 0, RATE) ** 2
    return y
