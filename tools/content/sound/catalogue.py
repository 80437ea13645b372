"""Finds the music and the sound effects in a folder, and renders them."""
import functools
import json

from ..cache import code_digest
from ..faults import Fault, suggestion, text_of
from ..jsonfile import LIST, NUMBER, OBJECT, POSITIVE, SWITCH, TEXT, JsonFile, to_bytes
from . import effects, loudness, midi, music, synth

CODE = code_digest(*(module.__file__ for module in (effects, loudness, midi, music, synth)))
TABLE = {"instruments": OBJECT, "sounds": LIST}
SOUND = {"name": TEXT, "for": TEXT, "length": POSITIVE, "loudness": NUMBER, "vary": NUMBER, "loop": SWITCH,
         "gap": NUMBER, "rise": LIST, "layers": LIST}
LAYER = {"on": TEXT, "play": TEXT, "sox": TEXT, "at": NUMBER, "gain": NUMBER, "fx": TEXT}
DIRECTIVES = "bright", "loudness", "once", "room", "swing", "MIDI"
OGG, LENGTH = "sound.ogg", "length.json"


def start_sounds(folder, game_folder, cache, faults):
    """Starts rendering all sounds. Maps each name to its job and its entry in the index. Effects of a bundle may use
    the instruments of the game."""
    def start(recipe, render, source):
        def make(entry):
            (entry / LENGTH).write_text(json.dumps(round(render(entry / OGG, entry.parent), 4)))
        return cache.start("sounds", (CODE, recipe), make, source)

    started = {}
    for file in sorted(folder.glob("music/*.abc")):
        score = text_of(file)
        with faults:
            _check_directives(score, file)
        entry = {"loop": not music.directive(score, "once", 0), "vary": 0, "loudness": music.loudness(score)}
        started[f"music/{file.stem}"] = start(score, functools.partial(music.make_music, score), file), entry
    for sound, instruments, source in _effects(folder, game_folder, faults):
        recipe = {field: sound.get(field) for field in ("length", "loudness", "loop", "layers")}
        entry = {"loop": sound.get("loop", False), "vary": sound.get("vary", 0), "loudness": sound["loudness"],
                 **{field: sound[field] for field in ("gap", "rise") if field in sound}}
        with faults:
            if sound["name"] in started:
                raise Fault(f"{source}: another sound already has this name")
            job = start((recipe, instruments), functools.partial(effects.make_effect, recipe, instruments), source)
            started[sound["name"]] = job, entry
    return started


def _check_directives(score, file):
    for number, line in enumerate(score.splitlines(), 1):
        word = (line.removeprefix("%%").split() or [""])[0]
        if line.startswith("%%") and word not in DIRECTIVES:
            raise Fault(f'{file}:{number}: unknown line "%%{word}"{suggestion(word, DIRECTIVES)}')


def gather_sounds(started, index_name, faults):
    files, index = {}, {}
    for name, (job, entry) in started.items():
        with faults:
            files[f"sounds/{name}.ogg"] = job.result() / OGG
            index[name] = {"length": json.loads((job.result() / LENGTH).read_text()), **entry}
    return {**files, f"sounds/{index_name}.json": to_bytes(index)} if index else {}


def _tables(folder, faults):
    """Returns the JSON files of a folder, with None for a file that can't be read."""
    tables = []
    for file in sorted(folder.glob("*.json")):
        tables.append(None)
        with faults:
            table = JsonFile(file)
            table.check(table.data, TABLE)
            tables[-1] = table
    return tables


def _effects(folder, game_folder, faults):
    tables = _tables(folder, faults)
    instruments, found = {}, []
    all_tables = _tables(game_folder, faults) + tables
    # The file that can't be read may define instruments of the others. Checking them now would report many mistakes
    # that aren't any.
    if None in all_tables:
        return found
    for table in all_tables:
        instruments.update(table.data.get("instruments", {}))
    for table in tables:
        for sound in table.data.get("sounds", []):
            with faults:
                name = str(sound.get("name", "sounds")) if isinstance(sound, dict) else "sounds"
                table.check(sound, SOUND, name, required=("name", "length", "loudness", "layers"))
                found.append((sound, _instruments_of(sound, table, instruments), table.place(name)))
    return found


def _instruments_of(sound, table, instruments):
    used = {}
    for layer in sound["layers"]:
        by_notes = isinstance(layer, dict) and ("play" in layer or "sox" not in layer)
        table.check(layer, LAYER, sound["name"], "layers", required=("on", "play") if by_notes else ())
        if by_notes and layer["on"] not in instruments:
            raise Fault(f'{table.place(sound["name"], "on")}: no instrument "{layer["on"]}"'
                        f'{suggestion(layer["on"], instruments)}')
        if by_notes:
            used[layer["on"]] = instruments[layer["on"]]
    return used
