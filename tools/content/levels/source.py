"""Reads the legend and the levels' texts."""
from dataclasses import dataclass, field

from ..faults import Fault

HOLE = "#"
WORDS = "kind", "moves", "colours", "goals", "key", "feed", "portals", "areas", "teach", "new", "served", "wins"


@dataclass
class Source:
    """One level as it is written. Squares are (column, row) from the bottom left."""
    number: int
    place: str
    lines: list = field(default_factory=list)
    rows: list = field(default_factory=list)

    def all(self, word):
        return [line[1:] for line in self.lines if line[0] == word]

    def one(self, word, default=None):
        found = self.all(word)
        if not found and default is None:
            raise ValueError(f'"{word}" is missing')
        return found[0] if found else default

    def picture(self, side):
        """The signs of the left (0) or right (1) picture by square, from the top left in reading order."""
        rows = [row[side].split() for row in self.rows if side < len(row)]
        if rows and (len(rows) != len(self.rows) or {len(row) for row in rows} != {len(self.rows[0][0].split())}):
            raise ValueError("the rows differ in length")
        return {(x, len(rows) - 1 - down): sign for down, row in enumerate(rows) for x, sign in enumerate(row)}


def square(text):
    x, y = text.split(",")
    return int(x), int(y)


def _lines(path):
    for number, line in enumerate(path.read_text().splitlines(), 1):
        if line.strip() and not line.startswith("//"):
            yield f"{path}:{number}", line


def read_legend(folder):
    """For "pieces" and "floor": the words that each sign stands for."""
    legend = {}
    for _, line in _lines(folder / "legend.txt"):
        sign, *words = line.split()
        if words:
            section[sign] = words
        else:
            section = legend[sign] = {}
    return legend


def read_levels(folder):
    levels = []
    for path in sorted(folder.glob("[0-9]*.txt")):
        for place, line in _lines(path):
            words = line.split()
            if words[0] == "level":
                if words[1] != str(len(levels) + 1):
                    raise Fault(f"{place}: level {len(levels) + 1} must come next")
                levels.append(Source(len(levels) + 1, place))
            elif line.startswith(" "):
                levels[-1].rows.append(line.split("|"))
            elif words[0] in WORDS:
                levels[-1].lines.append(words)
            else:
                raise Fault(f'{place}: no line begins with "{words[0]}"')
    return levels
