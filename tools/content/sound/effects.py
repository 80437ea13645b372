"""Renders a sound effect from its layers."""
from ..faults import Fault
from .loudness import effect_loudness, encode, integrated_loudness
from .synth import RATE, layer_score, play, samples, sox

REVERB = "reverb 45 50 40 0 0 2".split()   # all effects get the same reverb
FLOATS = "-e", "float", "-b", 32


def make_effect(sound, instruments, target, folder):
    """Returns the length in seconds."""
    layers = [_layer(layer, instruments, folder / f"{index}.wav") for index, layer in enumerate(sound["layers"])]
    mixed, done = folder / "mixed.wav", folder / "done.wav"
    mix = [*(["-m"] if len(layers) > 1 else []), *(word for wave in layers for word in ("-v", 1, wave)), *FLOATS, mixed]
    if sound.get("loop"):
        sox(*mix)
        _close_loop(mixed, done, sound["length"])
    else:
        sox(*mix, "pad", 0, sound["length"], *REVERB)
        _cut(mixed, done, sound["length"])
    heard = integrated_loudness(done, 1) if sound.get("loop") else effect_loudness(done)
    encode(done, target, sound["loudness"] - heard, 4)
    return len(samples(done)) / RATE


def _layer(layer, instruments, wave):
    if "play" in layer:
        notes = wave.with_name("notes.wav")
        play(layer_score(layer, instruments), notes)
        source, shape = [notes], ["remix", "-"]
    else:
        source, shape = ["-r", RATE, "-c", 1, "-n"], layer["sox"].split()
    sox(*source, *FLOATS, wave, *shape, *layer.get("fx", "").split(),
        "gain", "-n", layer.get("gain", 0) - 12, "pad", layer.get("at", 0))
    return wave


def _close_loop(mixed, done, length):
    """Makes a sound that can be repeated without a gap: what comes after its end fades out over its start."""
    fade = min(.4, length / 4)
    head, after, seam, rest = (mixed.with_name(f"{name}.wav") for name in ("head", "after", "seam", "rest"))
    sox(mixed, head, "trim", 0, fade, "fade", "q", fade)
    sox(mixed, after, "trim", length, fade, "fade", "q", 0, fade, fade)
    sox("-m", "-v", 1, head, "-v", 1, after, seam)
    sox(mixed, rest, "trim", fade, length - fade)
    sox(seam, rest, done)


def _cut(mixed, done, length):
    """Lets the sound start a millisecond before its first loud moment, and fade out in its last quarter."""
    level = abs(samples(mixed))
    if not level.any():
        raise Fault("the sound is silent")
    attack = int((level > .15 * level.max()).argmax())
    sox(mixed, done, "trim", f"{max(0, attack - RATE // 1000)}s", length, "fade", "t", .001, 0, length / 4)
