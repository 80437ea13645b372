"""Finds out which sprites the sources in a content folder ask for, and how to make them."""
import re
from dataclasses import dataclass, replace
from typing import Optional

from ..faults import Fault, suggestion, text_of
from ..output import files_below
from .drawing import Drawing, recolored
from .icons import RIM, icon_drawing
from .rules import LOOK, RULES_FILE, Rules, matches

REST = "rest"
READ = ".svg", ".json", ".txt", ".md"
ICON_SIZE = 128
ICON_OPTIONS = {"rim", "large"}
LARGE_ICON = {"scale": 3, "atlas": "{name}"}
FAMILY = re.compile(r"[^/]*(/[^/-]*)?")     # the "character/boy" in "character/boy-happy/body"


@dataclass(frozen=True)
class Recipe:
    """Says how to make one sprite."""
    name: str
    source: str                      # file (and line) for error messages
    drawing: Drawing
    look: dict                       # the fields of rules.LOOK
    window: Optional[tuple] = None   # only for a cell of a sheet: left, top, width, height
    shapes: Optional[tuple] = None   # only for a part of a drawing: the numbers of its shapes
    whole_pivot: Optional[list] = None

    def text(self):
        text = self.drawing.text if self.shapes is None else self.drawing.only(self.shapes)
        return recolored(text, self.look.get("recolor", {}))


def read_sprites(content, faults):
    recipes = [*_drawings(content / "art", content / "art", 1, faults),
               *_drawings(content / "skeletons", content, 2, faults), *_icons(content / "art" / "icon", faults)]
    named = {}
    for recipe in recipes:
        with faults:
            if named.setdefault(recipe.name, recipe) is not recipe:
                raise Fault(f'{recipe.source}: "{recipe.name}" is already made from {named[recipe.name].source}')
    return list(named.values())


def _drawings(folder, names_from, atlas_depth, faults):
    files = files_below(folder)
    drawings = [file for file in files if file.suffix == ".svg"]
    for file in files:
        with faults:
            if file.suffix not in READ:
                raise Fault(f"{file}: this file isn't used; draw pictures as SVG files")
    rules, recipes = [], []
    for file in sorted((file for file in files if file.name == RULES_FILE), key=lambda file: len(file.parts)):
        with faults:
            rules.append(Rules(file, drawings))
    for file in drawings:
        name = file.relative_to(names_from).with_suffix("").as_posix().lower()
        settings, places = {"atlas": "/".join(name.split("/")[:atlas_depth])}, {}
        for each in rules:
            each.apply(file, settings, places)
        with faults:
            recipes += _sprites_of(name, file, settings, places)
    return recipes


def _sprites_of(name, file, settings, places):
    drawing = Drawing(text_of(file), file)
    look = _look(name, {}, settings)
    whole = Recipe(name, str(file), drawing, look)
    recipes = _parts(whole, settings.get("parts", {}), places)
    shown = settings.get("whole", True)
    if shown:
        recipes.insert(0, whole if shown is True else replace(whole, look={**look, "scale": shown}))
    for variant, changes in settings.get("variants", {}).items():
        own_name = name + variant if variant.startswith("-") else f"{name.rpartition('/')[0]}/{variant}"
        recipes.append(Recipe(own_name, whole.source, drawing, _look(own_name, look, changes)))
    if "cells" in settings:
        columns, rows = settings["cells"]
        width, height = drawing.size[0] / columns, drawing.size[1] / rows
        recipes += [Recipe(f"{name}-{cell + 1}", whole.source, drawing, look,
                           window=(cell % columns * width, cell // columns * height, width, height))
                    for cell in range(columns * rows)]
    return recipes


def _look(name, inherited, own):
    look = {**inherited, **{field: value for field, value in own.items() if field in LOOK}}
    family = FAMILY.match(name)[0]
    return {**look, "atlas": look["atlas"].replace("{name}", name).replace("{family}", family).replace("/", "-")}


def _parts(whole, wanted, places):
    """Makes a recipe for each part of a drawing. A shape belongs to the smallest part that contains it, and to the part
    "rest" if no part does. A part that is set to `false` is cut out of the others, but gets no sprite."""
    if not wanted:
        return []
    spans = _spans(whole.drawing, wanted, places)
    spans.setdefault(REST, (range(whole.drawing.shape_count()), wanted.get(REST, {})))
    inherited = {field: value for field, value in whole.look.items() if field not in ("pivot", "borders", "tiled")}
    taken, recipes = set(), []
    for part, (span, own) in sorted(spans.items(), key=lambda item: len(item[1][0])):
        name, shapes = f"{whole.name}/{part.lower()}", tuple(shape for shape in span if shape not in taken)
        taken.update(shapes)
        if shapes and own is not False:
            recipes.append(Recipe(name, whole.source, whole.drawing, _look(name, inherited, own), shapes=shapes,
                                  whole_pivot=whole.look.get("pivot")))
    return recipes


def _spans(drawing, wanted, places):
    named, spans = drawing.named_shapes(), {}
    for pattern, own in wanted.items():
        ends = [own[end] for end in ("from", "to") if own and end in own]
        found = [name for name in named if matches(name, pattern)]
        needed = ends or ([] if found or pattern == REST else [pattern])
        if missing := next((name for name in needed if name not in named), None):
            raise Fault(f'{places[pattern]}: the drawing has nothing named "{missing}"{suggestion(missing, named)}')
        if ends:
            start = named[own["from"]].start if "from" in own else 0
            spans[pattern] = range(start, named[own["to"]].stop if "to" in own else drawing.shape_count()), own
        else:
            spans.update({name: (named[name], own) for name in found})
    return spans


def _icons(folder, faults):
    """Makes the icons of all lists. An icon that is in several lists is made once, for the first list."""
    recipes = {}
    for file in sorted(folder.glob("*.txt")):
        for number, line in enumerate(text_of(file).splitlines(), 1):
            if words := line.partition("#")[0].split():
                with faults:
                    for recipe in _icon_sprites(words[0], set(words[1:]), f"icons-{file.stem}", f"{file}:{number}"):
                        recipes.setdefault(recipe.name, recipe)
    return recipes.values()


def _icon_sprites(icon, options, atlas, source):
    for option in options - ICON_OPTIONS:
        raise Fault(f'{source}: {icon}: no such option "{option}"{suggestion(option, ICON_OPTIONS)}')
    forms = [(icon, icon, {})]
    if "rim" in options:
        forms.append((icon + RIM, icon + RIM, {}))
    if "large" in options:
        forms.append((f"{icon}-large", icon, LARGE_ICON))
    return [Recipe(f"icon/{name}", source, Drawing(icon_drawing(shown, ICON_SIZE), source),
                   _look(f"icon/{name}", {"atlas": atlas, "pixelsPerUnit": ICON_SIZE}, look))
            for name, shown, look in forms]
