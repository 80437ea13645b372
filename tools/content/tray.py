"""Makes the levels of the tray game from content/tiles/tray-levels.md. The first ones are drawn there, and the others
are stacked from the shapes on that page.

A floor is one layer of tiles: a set of points, counted in half cells from the middle of the board. So a tile can lie
between the tiles below.
"""
import functools
import json
import random
import re

from .faults import Fault, place_of, text_of
from .tilekinds import read_kinds

LEVELS, FACES = 1000, 20
FIRST_WITH_KINDS = 21       # the first level in kinds.txt; drawn levels name their number of kinds themselves
# The distance of the outermost tiles from the middle, in half cells. So there are at most seven columns and five rows.
# With more, tiles would be too small for a finger on a phone.
REACH_X, REACH_Y = 6, 4
MAX_FLOORS = 5
# CORNERS, ACROSS and UPWARDS are the ways in which a floor can be shifted against the one below. STEPS also says on how
# many tiles of the lower floor each tile must lie.
CORNERS = ((-1, -1), (-1, 1), (1, -1), (1, 1))
ACROSS, UPWARDS = ((-1, 0), (1, 0)), ((0, -1), (0, 1))
STEPS = [(CORNERS, 2), (CORNERS, 2), (CORNERS, 3), (CORNERS, 3), (CORNERS, 4), (ACROSS, 1), (ACROSS, 2), (UPWARDS, 1), (UPWARDS, 2)]
# Of every ten levels, some have fewer tiles than usual and some have more.
WAVE = [-1, -1, 0, 0, 1, -1, 0, 0, 1, 2]
TRIES = 12


def _points(rows, mark="#"):
    return {(2 * x - len(row) + 1, len(rows) - 1 - 2 * y) for y, row in enumerate(rows) for x, cell in enumerate(row) if cell == mark}


def _drawings(file, section):
    """Yields each heading with its drawings, as lists of rows. The drawings under one heading stand side by side."""
    found = re.search(rf"^## {section}\n(.*?)(?=^## |\Z)", text_of(file), re.M | re.S)
    if not found:
        raise Fault(f'{file}: there is no section "{section}"')
    for heading, block in re.findall(r"^### ([^\n]*)\n```\n(.*?)```", found[1], re.M | re.S):
        columns = zip(*(line.split("|") for line in block.splitlines()))
        yield heading, [[row.strip() for row in column if row.strip()] for column in columns]


def _floor(points):
    odd_x, odd_y = (part % 2 for part in next(iter(points)))
    return {"offset": [odd_x / 2, odd_y / 2], "cells": sorted([x // 2, y // 2] for x, y in points)}


def _drawn_level(file, number, heading, drawings):
    place, kinds = place_of(file, f"### {heading}\n"), re.fullmatch(rf"{number}, (\d+) kinds", heading)
    if not kinds:
        raise Fault(f'{place}: must read like "### {number}, 8 kinds"')
    if not drawings:
        raise Fault(f"{place}: level {number} has no tiles")
    # "ooo" stands for the three tiles of the first lesson. The game puts them there itself, at x = -2, -1 and 0.
    floors = [{"offset": [1, 0], "cells": []} if rows == ["ooo"] else _floor(_points(rows)) for rows in drawings]
    count = sum(len(floor["cells"]) for floor in floors)
    if count % 3:
        raise Fault(f"{place}: level {number} has {count} tiles; it needs a multiple of 3, such as {count - count % 3}")
    return list(range(1, int(kinds[1]) + 1)), floors


@functools.cache
def _floor_over(below, ways, least):
    near = {(x + dx, y + dy) for x, y in below for dx, dy in ways}
    return frozenset((x, y) for x, y in near
                     if abs(x) <= REACH_X and abs(y) <= REACH_Y and sum((x + dx, y + dy) in below for dx, dy in ways) >= least)


def _stack(shape, wanted, chance):
    floors = [shape]
    while len(floors) < MAX_FLOORS and sum(map(len, floors)) < wanted and (floor := _floor_over(floors[-1], *chance.choice(STEPS))):
        floors.append(floor)
    return floors


def _trimmed(floors):
    """Removes tiles from the top floor until the number of all tiles is a multiple of 3: one from the middle, or two
    that mirror each other."""
    floors = [set(floor) for floor in floors]
    while spare := sum(map(len, floors)) % 3:
        middle = [point for point in floors[-1] if point[0] == 0] if spare == 1 else []
        x, y = max(middle or floors[-1], key=lambda point: (abs(point[0]) + abs(point[1]), point))
        floors[-1] -= {(x, y), (-x, y)}
        floors = [floor for floor in floors if floor]
    return floors


def _stacked_level(number, shapes, count):
    # The number of the level is the seed, so that every build makes the same levels.
    chance = random.Random(number)
    growth = min(1, number / 300) ** 0.5
    beat = WAVE[(number - 1) % len(WAVE)]
    wanted = 54 + 30 * growth + 6 * beat
    lap, index = divmod(number, len(shapes))
    flip_x, flip_y = (-1 if lap & 1 else 1), (-1 if lap & 2 else 1)
    shape = frozenset((x * flip_x, y * flip_y) for x, y in shapes[index])
    stacks = [_stack(shape, wanted, chance) for _ in range(TRIES)]
    floors = _trimmed(min(stacks, key=lambda stack: abs(sum(map(len, stack)) - wanted)))
    known = max(count, min(FACES, 8 + number // 5))
    kinds = chance.sample(range(1, known + 1), count)
    return sorted(kinds), [_floor(floor) for floor in floors]


def tray_files(source):
    file = source / "tiles/tray-levels.md"
    if not file.exists():
        return {}
    levels = [_drawn_level(file, number, *drawn) for number, drawn in enumerate(_drawings(file, "Levels"), 1)]
    shapes = [_points(rows) for _, drawings in _drawings(file, "Shapes") for rows in drawings]
    counts = read_kinds(source / "tiles/kinds.txt", FIRST_WITH_KINDS)
    levels += [_stacked_level(number, shapes, counts[number]) for number in range(len(levels) + 1, LEVELS + 1)]
    return {f"DM_Level/Level{number}.json": json.dumps({"listItemDataOnMaps": kinds, "listTileMaps": floors}, separators=(",", ":")).encode()
            for number, (kinds, floors) in enumerate(levels, 1)}
