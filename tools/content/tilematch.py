"""Makes the levels of the tile-match game from the pictures in content/tilematch/levels.txt."""
import json
import random
import re
from dataclasses import dataclass, replace

from .faults import Fault, place_of, suggestion, text_of
from .tilekinds import read_kinds

LEVEL_COUNT = 200
FIRST_FOR_RANDOMIZER, FIRST_WITH_KINDS = 10, 11
MAX_COLUMNS, MAX_ROWS = 9, 5
EFFECT_LETTERS = {"unknown": "?", "crate": "C", "ice": "I", "link": "L"}
HEADING = re.compile(r"(?P<name>[^|]+)\| *(?P<kinds>\d+) kinds *(\|(?P<effects>.*))?")


@dataclass(frozen=True)
class Drawing:
    name: str
    kinds: int
    effects: dict
    # For each cell, how many layers of tiles lie there. The top row comes first.
    heights: list


def _read_drawing(file, block):
    heading, *rows = block
    found = HEADING.fullmatch(heading)
    if not found or not rows or any(not re.fullmatch(r"[.1-9]+", row) or len(row) != len(rows[0]) for row in rows):
        raise Fault(f'{place_of(file, heading)}: must read like "Window | 6 kinds | 2 ice"; below it there must be rows of equal length, with "." and 1 to 9')
    if len(rows) > MAX_ROWS or len(rows[0]) > MAX_COLUMNS:
        raise Fault(f'{place_of(file, heading)}: the level is larger than {MAX_COLUMNS} x {MAX_ROWS}')
    effects = {name: int(count) for count, name in re.findall(r"(\d+) (\w+)", found["effects"] or "")}
    if unknown := effects.keys() - EFFECT_LETTERS.keys():
        raise Fault(f'{place_of(file, heading)}: there is no effect "{min(unknown)}"{suggestion(min(unknown), EFFECT_LETTERS)}')
    return Drawing(found["name"].strip(), int(found["kinds"]), effects, [[int(cell.replace(".", "0")) for cell in row] for row in rows])


def _read_drawings(file):
    text = re.sub(r"^//.*\n", "", text_of(file), flags=re.M)
    return [_read_drawing(file, block.strip().splitlines()) for block in text.split("\n\n") if block.strip()]


def _stack(heights):
    """Returns the layers from the bottom to the top, as rows of letters. Every second layer is shifted by half a cell,
    so that its tiles lie on the corners of those below."""
    corners = [[(*upper[x:x + 2], *lower[x:x + 2]) for x in range(len(upper) - 1)] for upper, lower in zip(heights, heights[1:])]
    between = [[(sum(four) + 2) // 4 if all(four) else 0 for four in row] for row in corners]
    return [[["#" if height > depth else "." for height in row] for row in (between if depth % 2 else heights)]
            for depth in range(max(map(max, heights)))]


def _tiles(layers):
    return [(depth, y, x) for depth, layer in enumerate(layers) for y, row in enumerate(layer) for x, cell in enumerate(row) if cell != "."]


def _trim_to_triples(layers):
    """Removes tiles until their number is a multiple of 3: one from the middle column, or pairs that mirror each other.
    So the picture stays symmetric. Tiles of the highest layers go first."""
    tiles = _tiles(layers)[::-1]
    spare = len(tiles) % 3
    middle = [(depth, y, x) for depth, y, x in tiles if 2 * x + 1 == len(layers[depth][y])]
    if spare == 1 and middle:
        taken = middle[:1]
    else:
        pairs = [(depth, y, side) for depth, y, x in tiles if 2 * x + 1 > len(layers[depth][y]) for side in (x, len(layers[depth][y]) - 1 - x)]
        taken = pairs[:{0: 0, 1: 4, 2: 2}[spare]]
    for depth, y, x in taken:
        layers[depth][y][x] = "."
    while not _tiles(layers[-1:]):
        layers.pop()


def _lay_effects(layers, effects, chance):
    """Gives effects to some tiles. They come in pairs that mirror each other, and more often in high layers, where
    players see them. The neighbours of a link get no other effect."""
    def around(depth, y, x):
        return [(depth, y + dy, x + dx) for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0))]

    tiles = set(_tiles(layers))
    plain = set(tiles)
    order = sorted(sorted(plain), key=lambda tile: chance.random() * 3 - tile[0])
    for name in sorted(effects, key=lambda name: name != "link"):
        mirrored = [(depth, y, side) for depth, y, x in order for side in (x, len(layers[depth][y]) - 1 - x)]
        left = effects[name]
        for depth, y, x in mirrored:
            neighbours = [tile for tile in around(depth, y, x) if tile in tiles]
            if not left or (depth, y, x) not in plain or (name == "link" and not (neighbours and plain.issuperset(neighbours))):
                continue
            # Crates and ice open only when other tiles around them are taken, and the top layer may have none.
            if name in ("crate", "ice") and depth == len(layers) - 1:
                continue
            layers[depth][y][x] = EFFECT_LETTERS[name]
            plain -= {(depth, y, x), *(neighbours if name == "link" else [])}
            left -= 1


def _level(number, drawing):
    layers = _stack(drawing.heights)
    _trim_to_triples(layers)
    _lay_effects(layers, drawing.effects, random.Random(f"{number} {drawing.name}"))
    return {"editorNote": drawing.name, "elementsPerLevel": drawing.kinds, "useInRandomizer": number >= FIRST_FOR_RANDOMIZER,
            "coinsReward": max(15, min(25, len(_tiles(layers)) // 30 * 5 + 10)),
            "bottomLayerWidth": len(drawing.heights[0]), "bottomLayerHeight": len(drawing.heights),
            "layers": [{"rows": ["".join(row) for row in reversed(layer)]} for layer in reversed(layers)]}


def _variation(number, drawings):
    """Makes another level from a drawn one. It may be upside down, and of every five such levels the first is the
    easiest and the last the hardest."""
    chance = random.Random(number)
    models = drawings[FIRST_FOR_RANDOMIZER - 1:] or drawings
    model = models[number * 7 % len(models)]
    hardness = (number - 1) % 5
    rows = model.heights[::chance.choice((1, -1))]
    raised = [[height + (hardness >= 3) if height else 0 for height in row] for row in rows]
    effects = {name: 2 * chance.randint(1, 2) for name in chance.sample(sorted(EFFECT_LETTERS), 1 + hardness // 2)}
    return replace(model, effects=effects, heights=raised)


def tilematch_files(source):
    file = source / "tilematch/levels.txt"
    if not file.exists():
        return {}
    drawings = _read_drawings(file)
    drawings += [_variation(number, drawings) for number in range(len(drawings) + 1, LEVEL_COUNT + 1)]
    counts = read_kinds(source / "tilematch/kinds.txt", FIRST_WITH_KINDS)
    drawings = [replace(drawing, kinds=counts.get(number, drawing.kinds)) for number, drawing in enumerate(drawings, 1)]
    lines = (json.dumps(_level(number, drawing), separators=(",", ":")) for number, drawing in enumerate(drawings, 1))
    return {"collections/tilematch/levels.json": ('{"levels":[\n' + ",\n".join(lines) + "]}\n").encode()}
