"""How many kinds of tiles the levels of the tile games have: a letter each, from a certain level on."""
import re

from .faults import Fault

FEWEST = 6


def read_kinds(file, first):
    """Maps the number of a level to its number of kinds."""
    text = re.sub(r"^//.*\n", "", file.read_text(encoding="utf-8"), flags=re.M)
    letters = "".join(text.split())
    if wrong := re.search(r"[^a-k]", letters):
        raise Fault(f'{file}: "{wrong[0]}" is no number of kinds; a to k stand for 6 to 16')
    return {number: FEWEST + ord(letter) - ord("a") for number, letter in enumerate(letters, first)}
