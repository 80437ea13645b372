"""Reads how many kinds of tiles the levels of the two tile games have. The file has one character for each level."""
import re

from .faults import Fault, text_of

SIGNS = "456789abcdefg"


def read_kinds(file, first):
    """Maps the number of each level to its number of kinds. The file begins with the level `first`."""
    text = re.sub(r"^//.*\n", "", text_of(file), flags=re.M)
    signs = "".join(text.split())
    if wrong := re.search(f"[^{SIGNS}]", signs):
        raise Fault(f'{file}: "{wrong[0]}" is not a number of kinds; write 4 to 9, or a to g for 10 to 16')
    return {number: 4 + SIGNS.index(sign) for number, sign in enumerate(signs, first)}
