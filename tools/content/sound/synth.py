"""Runs the programs that make and change sounds: abc2midi, FluidSynth and SoX."""
import numpy

from ..faults import Fault, run
from .midi import Performance

FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
RATE = 44100


def sox(*words):
    return run("sox", "-V1", "-R", *words)   # with -R, random noise is the same every time


def samples(wave, *shape):
    return numpy.frombuffer(sox(wave, "-t", "f32", "-", *shape), numpy.float32)


def play(score, wave, swing=.5, room=0):
    """Plays a tune in ABC notation into a WAV file, including the ringing after its end. Returns how long its bars
    last."""
    midi = wave.with_suffix(".mid")
    wave.with_suffix(".abc").write_text(score)
    said = run("abc2midi", wave.with_suffix(".abc"), "-o", midi).decode()
    if "Error" in said or "Warning" in said:
        raise Fault(" ".join(line for line in said.splitlines() if line.startswith(("Error", "Warning"))))
    performance = Performance(midi.read_bytes(), swing, score, band=room > 0)
    midi.write_bytes(performance.midi())
    settings = {"synth.dynamic-sample-loading": 1, "synth.chorus.active": 0, "synth.reverb.active": int(room > 0),
                "synth.reverb.room-size": room, "synth.reverb.level": .5, "synth.reverb.damp": .35,
                "synth.reverb.width": .9}
    options = [word for name, value in settings.items() for word in ("-o", f"{name}={value}")]
    run("fluidsynth", "-ni", "-q", "-F", wave, "-T", "wav", "-O", "float", "-r", RATE, "-g", 1, *options, FONT, midi)
    return performance.seconds()


def layer_score(layer, instruments):
    """Returns the notes of an effect's layer as a complete tune in ABC notation. A unit of length lasts 0.1 s. Drums
    have only one pitch, which is written as "x"."""
    sound, notes = instruments[layer["on"]], layer["play"]
    if isinstance(sound, dict):
        octave, step = divmod(sound["key"], 12)
        name = ("C", "^C", "D", "^D", "E", "F", "^F", "G", "^G", "A", "^A", "B")[step]
        notes = notes.replace("x", name.lower() + "'" * (octave - 6) if octave > 5 else name + "," * (5 - octave))
        setup = ["channel 10", f"program {sound['kit']}"]
    else:
        bank, program = sound if isinstance(sound, list) else (0, sound)
        setup = [f"control 0 {bank}", f"program {program}"]
    lines = ["X:1", "M:none", "L:1/16", "Q:1/4=150", "K:C"]
    lines += ["%%MIDI " + line for line in [*setup, "beat 100 100 100 1", "chordattack 0"]]
    return "\n".join([*lines, notes + " |", ""])
