"""Makes the blocks that cover several squares. Each function has the name that a level's text uses for the block. Its
arguments are the words behind that name."""
import inspect
from dataclasses import dataclass, field

from ..faults import Fault
from .kinds import BLOCKS, CHOCOLATE_BOXES, COLOURS, DIRECTIONS, GOALS, LOLLIES, OBSTACLES

DRAWN_HITS = 3
CHOCOLATES_IN_A_BOX = 3
# The words that a block's arguments may be. All other arguments are numbers.
ALLOWED = {"direction": DIRECTIONS, "way": CHOCOLATE_BOXES, "colours": COLOURS}


@dataclass
class Patch:
    """The largest rectangle of equal signs that has its top left corner on this square."""
    x: int
    y: int
    width: int
    height: int


@dataclass
class Block:
    """A record for one of the level's lists, the number of columns and rows that it covers, and how much it adds to
    each goal."""
    list: str
    record: dict
    size: tuple = (2, 2)
    gives: dict = field(default_factory=dict)


def _general(at, kind, hits, size=(2, 2), gives=None, **more):
    record = {"x": at.x, "y": at.y, "SquareGroupBlockType": BLOCKS[kind], "itemAmount": int(hits), **more}
    return Block("squareGroupBlocks", record, size, gives or {})


def _line(at, direction, name, length_field):
    size = (1, at.height) if direction in ("Up", "Down") else (at.width, 1)
    length = max(size)
    x = at.x + (length - 1 if direction == "Left" else 0)
    y = at.y - (length - 1 if direction == "Up" else 0)
    return Block(name, {"x": x, "y": y, length_field: length, "Direction": DIRECTIONS[direction]}, size)


def milk(at, bottles):
    return _general(at, "MilkBottlesBlock", bottles, gives={"MilkBottle": int(bottles)})


def flowers(at, count):
    return _general(at, "FlowerSeedBlock", count, gives={"FlowerSeed": int(count)})


def pie(at):
    return _general(at, "StraberryPieBlock", DRAWN_HITS, gives={"StraberryPie": 1})


def hen(at):
    return _general(at, "HenBlock", DRAWN_HITS, gives={"HenBlock": 1})


def penguin(at):
    return _general(at, "BigPenguin", 1)


def jam(at, *colours):
    jars = [COLOURS[colour] for colour in colours]
    return _general(at, "JamCupsBlock", len(jars), (3, 1), {"JamCups": len(jars)}, dropTypes=jars)


def creamer(at, white, yellow):
    in_turn = [{"dropItemType": 0, "obstacleItemType": OBSTACLES[cream]} for cream in ("WhiteCream1", "YellowCream1")]
    return _general(at, "WhiteYellowCreamMachine", white, (1, 2), {"WhiteCream": int(white), "YellowCream": int(yellow)},
                    secondaryItemsAmount=[int(yellow)], spawnPatternData={"patternItems": in_turn})


def collector(at, goal, amount):
    record = {"primaryX": at.x, "primaryY": at.y, "secondaryX": at.x + at.width - 1, "secondaryY": at.y - at.height + 1,
              "targetType": GOALS[goal], "amount": int(amount)}
    return Block("candyCollectorBlockData", record, (at.width, at.height))


def chocolates(at, way):
    record = {"positionX": at.x, "positionY": at.y, "cakeType": CHOCOLATE_BOXES[way], "itemAmount": CHOCOLATES_IN_A_BOX}
    size = (1, 2) if way == "Vertical" else (2, 1)
    return Block("chocolateBlockItem", record, size, {"PurpleChocolate": CHOCOLATES_IN_A_BOX})


def bucket(at, lollies):
    record = {"positionX": at.x, "positionY": at.y, "itemAmount": int(lollies), "durability": DRAWN_HITS}
    return Block("ChocoKulfiBuckets", record, gives={"ChocoKulfi": int(lollies)})


def freezer(at, timer):
    return Block("IceFreezerBlockData", {"x": at.x, "y": at.y, "itemAmount": int(timer)})


def log(at, direction):
    return _line(at, direction, "WoodCutterBlocks", "CutterLength")


def glutton(at, direction):
    return _line(at, direction, "BlueCartoonBlocks", "BlueCartoonLength")


def pillar(at, direction):
    return _line(at, direction, "PillerBalloonBlocks", "PillerLength")


def lolly(at, _ice):
    size = at.width, at.height
    lying = at.width > at.height
    shape = LOLLIES[f"ChocoKulfi{max(size)}x{min(size)}{'H' if lying else 'V'}"]
    record = {"x": at.x + (at.width - 1 if lying else 0), "y": at.y, "ChocoKulfiType": shape}
    return Block("ChocoKulfis", record, size, {"ChocoKulfi": 1})


MAKERS = {make.__name__: make for make in (milk, flowers, pie, hen, penguin, jam, creamer, collector, chocolates, bucket,
                                           freezer, log, glutton, pillar, lolly)}


def _patch(signs, x, y):
    width = height = 1
    while signs.get((x + width, y)) == signs[x, y]:
        width += 1
    while all(signs.get((x + across, y - height)) == signs[x, y] for across in range(width)):
        height += 1
    return Patch(x, y, width, height)


def _made(name, words, at):
    try:
        return MAKERS[name](at, *words)
    except (TypeError, ValueError, KeyError):
        wanted = [word.lstrip("_") for word in list(inspect.signature(MAKERS[name]).parameters)[1:]]
        allowed = "; ".join(f"{word}: {', '.join(ALLOWED[word])}" for word in wanted if word in ALLOWED)
        raise Fault(f'{name.place}: "{" ".join([name, *words])}" is wrong; write "{" ".join([name, *map(str.upper, wanted)])}"'
                    + (f" ({allowed})" if allowed else "")) from None


def find(picture, legend):
    """Yields the blocks of a picture, from the top left in reading order."""
    free = {at: sign for at, sign in picture.items() if legend.get(sign, [None])[0] in MAKERS}
    while free:
        (x, y), sign = next(iter(free.items()))
        name, *words = legend[sign]
        block = _made(name, words, _patch(free, x, y))
        for across in range(block.size[0]):
            for down in range(block.size[1]):
                if free.pop((x + across, y - down), None) != sign:
                    across, down = block.size
                    raise Fault(f"{sign.place}: the {name} at {x},{y} is incomplete; it covers {across} x {down} squares")
        yield block
