"""Reads art.json files. They say how the drawings in their folder and below become sprites."""
import fnmatch
import re

from ..faults import Fault
from ..jsonfile import NUMBER, OBJECT, POSITIVE, SWITCH, TEXT, JsonFile, is_list, is_number

RULES_FILE = "art.json"


def _is_colour(value):
    return isinstance(value, str) and re.fullmatch(r"#[0-9a-fA-F]{6}", value)


def _is_coordinate(value):
    return is_number(value) or isinstance(value, str) and re.fullmatch(r"-?\d+(\.\d+)?%", value)


def _is_count(value):
    return isinstance(value, int) and value > 0


def _is_scale(value):
    return is_number(value) and 0 < value <= MAX_SCALE


# Without this limit, a typing error such as 200 would draw for many minutes before the picture is refused.
MAX_SCALE = 8
COUNT = "a whole number above 0", _is_count
SCALE = f"a number above 0, and at most {MAX_SCALE}", _is_scale
LOOK = {
    "atlas": TEXT, "scale": SCALE, "pixelsPerUnit": POSITIVE, "tiled": SWITCH,
    "pivot": ('two numbers or shares such as "50%"', lambda value: is_list(value, _is_coordinate, 2)),
    "borders": ("a number, or left, top, right, bottom",
                lambda value: is_number(value) or is_list(value, is_number, 4)),
    "blur": POSITIVE, "pad": COUNT, "mirror": SWITCH, "saturation": NUMBER, "fill": ("a colour #rrggbb", _is_colour),
    "recolor": ("an object of colours #rrggbb",
                lambda value: isinstance(value, dict) and all(map(_is_colour, [*value, *value.values()]))),
}
PART = {**LOOK, "from": TEXT, "to": TEXT}
DRAWING = {**LOOK, "parts": OBJECT, "whole": ("true, false or a scale", lambda value: isinstance(value, bool) or _is_scale(value)), "variants": OBJECT,
           "cells": ("columns and rows", lambda value: is_list(value, _is_count, 2))}


def _starred(name, pattern, variants):
    """Replaces the star in the names of variants by what the star in the pattern stands for."""
    before, _, after = pattern.partition("*")
    star = name[len(before):len(name) - len(after)]
    return {variant.replace("*", star): look for variant, look in variants.items()}


def matches(name, pattern):
    return any(fnmatch.fnmatchcase(name, choice.strip()) for choice in pattern.split("|"))


class Rules:
    def __init__(self, path, drawings):
        self._folder = path.parent
        self._file = JsonFile(path)
        names = [name for name in map(self._name_of, drawings) if name]
        for pattern, rule in self._file.data.items():
            self._file.check(rule, DRAWING, pattern)
            for field, kinds in (("parts", PART), ("variants", LOOK)):
                for name, record in rule.get(field, {}).items():
                    if field == "variants" or record is not False:
                        self._file.check(record, kinds, pattern, field, name)
            if not any(matches(name, pattern) for name in names):
                raise Fault(f"{self._file.place(pattern)}: no drawing has this name")

    def apply(self, drawing, settings, places):
        """Adds the rules for a drawing to `settings`. Later patterns overwrite earlier ones, but parts and variants add
        up. `places` gets the file and line of each part, for error messages."""
        name = self._name_of(drawing)
        for pattern, rule in self._file.data.items():
            if name and matches(name, pattern):
                variants = _starred(name, pattern, rule.get("variants", {}))
                settings.update(rule, parts={**settings.get("parts", {}), **rule.get("parts", {})},
                                variants={**settings.get("variants", {}), **variants})
                places.update({part: self._file.place(pattern, "parts", part) for part in rule.get("parts", {})})

    def _name_of(self, drawing):
        if drawing.is_relative_to(self._folder):
            return drawing.relative_to(self._folder).with_suffix("").as_posix()
        return None
