"""Reads the names and numbers of enumerators from the game's headers."""
import re
from pathlib import Path

GAME = Path(__file__).resolve().parents[2] / "game"


def enumeration(header, name):
    found = re.search(rf"NAMED_ENUM\({name},(.*?)\);", (GAME / header).read_text(encoding="utf-8"), re.DOTALL)
    return {entry: int(number) for entry, number in re.findall(r"(\w+) = (\d+)", found[1])} if found else {}
