"""Reads the numbers of the board's pieces, obstacles and goals from the game's headers."""
import re

from ..kinds import GAME, enumeration


def _enumeration(name):
    for header in (GAME / "board/core/kinds").glob("*.h"):
        if found := enumeration(header, name):
            return found
    raise LookupError(name)


DROPS = _enumeration("DropItemType")
OBSTACLES = _enumeration("ObstacleItemType")
GOALS = _enumeration("Match3TargetItemEnum")
BLOCKS = _enumeration("SquareGroupBlockType")
DIRECTIONS = _enumeration("BlockDirection")
CHOCOLATE_BOXES = _enumeration("ChocolateType")
LOLLIES = _enumeration("ChocoKulfiEnum")
TUTORIALS = _enumeration("TutorialType")
DIFFICULTIES = _enumeration("CandyLevelDifficulty")

COLOURS = {name[0].lower(): number for name, number in DROPS.items() if re.fullmatch("[A-Z][a-z]+Color", name)}
LEAVE_AT_EXITS = {"BlueCup", "Penguin", "LeafAndTeddy"}


def goal_share(name):
    """Returns the goal that a piece or an obstacle counts for, and how much it counts."""
    family, layer = re.fullmatch(r"(\D+)(\d?)B?", name).groups()
    if family == "JarRedBug":
        return family, int(layer)
    if family == "LeafAndTeddy" and layer:
        return family, 0
    return "IceCubeLayer" if family == "IceObstacleLayer" else family, 1
