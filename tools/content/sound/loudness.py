"""Measures how loud a sound seems, and brings it to a given loudness."""
import math

import numpy

from .synth import RATE, samples, sox

PEAK = -1   # in dBFS: the maximum that any file may reach


def k_weighting():
    """Returns the two filters for measuring loudness (ITU-R BS.1770), at our sample rate."""
    k, gain = math.tan(math.pi * 1681.974450955533 / RATE), 10 ** (3.999843853973347 / 20)
    q, boost = 0.7071752369554196, gain ** 0.4996667741545416
    shelf = [gain + boost * k / q + k * k, 2 * (k * k - gain), gain - boost * k / q + k * k,
             1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k]
    k, q = math.tan(math.pi * 38.13547087602444 / RATE), 0.5003270373238773
    a0 = 1 + k / q + k * k
    high = [1, -2, 1, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0]
    return ["biquad", *shelf, "biquad", *high]


def energies(wave, step, channels):
    """Returns the mean square of every `step` seconds, weighted as the ear hears it. The channels are added up."""
    heard = samples(wave, "gain", -12, *k_weighting())
    size = round(step * RATE) * channels
    blocks = (heard[at:at + size] for at in range(0, len(heard), size))
    return [float(numpy.square(block, dtype=float).sum()) * channels / size * 10 ** 1.2 for block in blocks]


def decibels(energy):
    return 10 * math.log10(max(energy, 1e-12)) - 0.691


def integrated_loudness(wave, channels=2):
    """Returns the integrated loudness in LUFS. This suits music and other long sounds."""
    parts = energies(wave, .1, channels)
    blocks = [sum(parts[at:at + 4]) / 4 for at in range(len(parts) - 3)]
    blocks = [block for block in blocks if decibels(block) > -70]
    gate = decibels(sum(blocks) / len(blocks)) - 10
    blocks = [block for block in blocks if decibels(block) > gate]
    return decibels(sum(blocks) / len(blocks)) + _speaker_gain(channels)


def effect_loudness(wave):
    """Returns the loudness of the loudest fifth of a second, weighted in the same way. That is how loud a short sound
    seems."""
    parts = [0, 0, 0, *energies(wave, .05, 1), 0, 0, 0]
    return decibels(max(sum(parts[at:at + 4]) / 4 for at in range(len(parts) - 3))) + _speaker_gain(1)


def _speaker_gain(channels):
    """Returns 3 dB for sounds with one channel, because two speakers play it."""
    return 3 if channels == 1 else 0


def encode(wave, target, gain, quality, limit=False):
    """Writes the OGG file, and makes it louder by `gain` dB. If the peaks would then be too high, `limit` lowers these
    peaks. Without `limit` the whole sound gets less gain."""
    room = PEAK - 20 * math.log10(abs(samples(wave)).max())
    if limit and gain > room:
        return sox("-D", wave, "-C", quality, target, "gain", "-l", f"{gain - PEAK:.2f}", "gain", PEAK)
    return sox("-D", wave, "-C", quality, target, "gain", f"{min(gain, room):.2f}")
