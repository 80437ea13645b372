"""Renders a piece of music from ABC notation."""
import re

from .loudness import encode, integrated_loudness
from .synth import RATE, play, samples, sox

LOUDNESS = -18   # in LUFS, unless the score has a line %%loudness


def loudness(score):
    return directive(score, "loudness", LOUDNESS)


def directive(score, name, default):
    found = re.search(rf"^%%{name} ([-+]?[\d.]+)", score, re.M)
    return float(found[1]) if found else default


def make_music(score, target, folder):
    """Renders a loop, whose last notes go on sounding in its first bar. With a line "%%once SECONDS" in the score it is
    a jingle that ends. Returns the length in seconds."""
    raw, body, tail, loop, done = (folder / f"{name}.wav" for name in ("raw", "body", "tail", "loop", "done"))
    seconds = play(score, raw, directive(score, "swing", 50) / 100, directive(score, "room", .5))
    length = f"{round(seconds * RATE)}s"
    tone = ["highpass", 35, "equalizer", 300, "0.8q", -1.5, "treble", directive(score, "bright", 0), 3000]
    once = directive(score, "once", 0)
    if once:
        sox(raw, done, *tone, "trim", 0, once, "fade", "q", 0, once, 1)
    else:
        sox(raw, body, "trim", 0, length)
        sox(raw, tail, "trim", length)
        sox("-m", "-v", 1, body, "-v", 1, tail, loop, "trim", 0, length)
        # The loop is played twice, and only the second time is kept. Otherwise one would hear where the filters start.
        sox(loop, loop, done, *tone, "trim", length)
    encode(done, target, loudness(score) - integrated_loudness(done), 5, limit=True)
    return len(samples(done)) / 2 / RATE
