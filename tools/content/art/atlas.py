"""Packs rendered pictures onto the pages of atlases, and describes the sprites for the game."""
import collections
import functools
import json

import numpy
import zstandard
from PIL import Image

from ..cache import code_digest
from ..faults import Fault
from ..jsonfile import to_bytes
from . import opacity, qoi
from .packing import pack

CODE = code_digest(__file__, opacity.__file__, qoi.__file__)
# Each picture's edge is repeated outwards by this many pixels, so that linear filtering shows no seams.
EDGE = 2
LONGEST_SIDE = 4096  # every phone can hold a texture of this size
PAGE, CELLS = "page", "cells.json"
# With these settings, compression halves the size of a page. The slow search (BTULTRA) makes pages 5 % smaller than a
# quick one. Higher levels would take much longer and save little.
COMPRESSION = zstandard.ZstdCompressionParameters.from_level(
    7, strategy=zstandard.STRATEGY_BTULTRA, search_log=4, min_match=4, target_length=64)


def pack_atlases(pictures, prefix, cache, faults):
    groups = collections.defaultdict(dict)
    for picture in pictures:
        with faults:
            _check(picture)
            groups[prefix + picture.recipe.look["atlas"]][picture.recipe.name] = picture
    started = {group: [(page, _start_page(page, members, cache, group)) for page in _pack(members)]
               for group, members in groups.items()}
    files = {}
    for group, jobs in started.items():
        files.update(_files_of(group, groups[group], jobs))
    # The game has many atlases, so it reads one only when it needs one of its sprites. This file tells which atlas has
    # which sprites. Atlases of bundles aren't listed, because the game reads them completely.
    if groups and not prefix:
        lines = ("\t".join([f"atlases/{group}.json".lower(), *sorted(members)]) for group, members in sorted(groups.items()))
        files["atlases/names.txt"] = "\n".join(lines).encode()
    return files


def _twins(members):
    """Finds equal pictures, which are packed only once. Maps the name of the first one to the names of all."""
    names = collections.defaultdict(list)
    for name in sorted(members):
        names[members[name].file, "borders" in members[name].recipe.look].append(name)
    return {twins[0]: twins for twins in names.values()}


def _pack(members):
    return pack({name: [side + 2 * EDGE for side in members[name].pixels] for name in _twins(members)})


def _start_page(page, members, cache, group):
    placed = [(members[name].file, place, opacity.grid(members[name].window[2:], "borders" in members[name].recipe.look))
              for name, place in page.places.items()]
    return cache.start("pages", (CODE, placed), functools.partial(_draw, placed, page.size()), group)


def _files_of(group, members, jobs):
    files, pages, sprites, twins = {}, [], {}, _twins(members)
    for number, (page, job) in enumerate(jobs):
        file = f"atlases/{group}-{number}.qoi.zst"
        files[file] = job.result() / PAGE
        pages.append({"file": file, "size": page.size()})
        all_cells = json.loads((job.result() / CELLS).read_text())
        for (first, (left, top, _, _)), own_cells in zip(page.places.items(), all_cells):
            for name in twins[first]:
                sprites[name] = {"page": number, "rect": [left + EDGE, top + EDGE, *members[name].pixels],
                                 **_describe(members[name]), **({"cells": own_cells} if own_cells else {})}
    description = json.dumps(pages).encode(), to_bytes(sprites)
    return {**files, f"atlases/{group}.json": b'{ "pages": %s, "sprites": %s}\n' % description}


def _check(picture):
    recipe, (width, height) = picture.recipe, picture.window[2:]
    if max(picture.pixels) + 2 * EDGE > LONGEST_SIDE:
        raise Fault(f'{recipe.source}: scale: "{recipe.name}" does not fit on a page of {LONGEST_SIDE} pixels')
    left, top, right, bottom = _borders(recipe.look)
    if left + right > width or top + bottom > height:
        raise Fault(f'{recipe.source}: borders: they overlap in "{recipe.name}", which is {width:g} x {height:g}')


def _borders(look):
    borders = look.get("borders", 0)
    left, top, right, bottom = borders if isinstance(borders, list) else [borders] * 4
    return [right, top, left, bottom] if look.get("mirror") else [left, top, right, bottom]


def _point(pivot, drawing, window):
    """Returns the pivot in reference pixels from the drawing's upper left corner."""
    return [window[axis] + window[axis + 2] * float(value[:-1]) / 100 if isinstance(value, str)
            else drawing.to_pixels(value, axis) for axis, value in enumerate(pivot or ("50%", "50%"))]


def _tidy(*numbers):
    return [int(number) if number == int(number) else round(number, 5) for number in numbers]


def _describe(picture):
    recipe, look, (left, top, width, height) = picture.recipe, picture.recipe.look, picture.window
    x, y = _point(look.get("pivot"), recipe.drawing, picture.window)
    direction = -1 if look.get("mirror") else 1
    sprite = {"size": _tidy(width, height), "pixelsPerUnit": look.get("pixelsPerUnit", 100),
              "pivot": _tidy(.5 + direction * ((x - left) / width - .5), 1 - (y - top) / height)}
    if any(_borders(look)):
        sprite["borders"] = _borders(look)
    if look.get("tiled"):
        sprite["tiled"] = True
    if recipe.shapes is not None:
        whole_x, whole_y = _point(recipe.whole_pivot, recipe.drawing, (0, 0, *recipe.drawing.size))
        sprite.update(place=_tidy(direction * (x - whole_x), whole_y - y), order=recipe.shapes[0])
    return sprite


def _draw(placed, size, folder):
    page = numpy.zeros((size[1], size[0], 4), numpy.uint8)
    all_cells = []
    for file, (left, top, width, height), grid in placed:
        with Image.open(file) as picture:
            pixels = numpy.asarray(picture)
        page[top:top + height, left:left + width] = numpy.pad(pixels, [(EDGE, EDGE), (EDGE, EDGE), (0, 0)], "edge")
        all_cells.append(opacity.describe(pixels[..., 3], *grid))
    (folder / PAGE).write_bytes(zstandard.ZstdCompressor(compression_params=COMPRESSION).compress(qoi.encode(page)))
    (folder / CELLS).write_text(json.dumps(all_cells))
