"""Reads the text files in content/levels/."""
from dataclasses import dataclass, field

from ..faults import Fault, text_of
from ..story.source import Text

HOLE = "#"
WORDS = "kind", "moves", "colours", "goals", "key", "feed", "portals", "areas", "teach", "new", "served", "wins"


@dataclass
class Source:
    """The text of one level. `lines` are lists of words, and `rows` are the lines of its picture. Squares are (column,
    row) from the bottom left. Every word has its place in the file."""
    number: int
    place: str
    lines: list = field(default_factory=list)
    rows: list = field(default_factory=list)

    def all(self, word):
        return [line[1:] for line in self.lines if line[0] == word]

    def place_of(self, word):
        return next(line[0].place for line in self.lines if line[0] == word)

    def one(self, word, default=None):
        found = self.all(word)
        if len(found) > 1:
            raise Fault(f'{found[1][0].place}: there is already a line "{word}"')
        if not (found and found[0]) and default is None:
            raise Fault(f'{self.place}: level {self.number} has no "{word}"')
        return found[0] if found else default

    def word(self, line, default=None):
        """Returns the word behind this name. Raises a Fault if there are several."""
        words = self.one(line, default)
        if len(words) > 1:
            raise Fault(f'{words[1].place}: "{line}" takes one word; delete "{" ".join(words[1:])}"')
        return words[0]

    def picture(self, side):
        """Returns the signs of the left picture (0) or the right one (1) by square, from the top left in reading
        order."""
        rows = [(place, halves[side].split()) for place, halves in self.rows if side < len(halves)]
        if not rows and not side:
            raise Fault(f"{self.place}: level {self.number} has no picture; its rows must be indented")
        if rows and len(rows) != len(self.rows):
            raise Fault(f'{self.rows[0][0]}: only some rows have a right picture after "|"')
        width = len(self.rows[0][1][0].split())
        for place, signs in rows:
            if len(signs) != width:
                raise Fault(f"{place}: the row has {len(signs)} squares, but the first one has {width}")
        return {(x, len(rows) - 1 - down): Text(sign, place) for down, (place, signs) in enumerate(rows)
                for x, sign in enumerate(signs)}


def square(text):
    x, comma, y = text.partition(",")
    if not (x.isdecimal() and comma and y.isdecimal()):
        raise Fault(f'{text.place}: "{text}" is not a square; write column,row from the bottom left, such as 3,0')
    return int(x), int(y)


def _lines(path):
    for number, line in enumerate(text_of(path).splitlines(), 1):
        if line.strip() and not line.startswith("//"):
            yield f"{path}:{number}", line


def read_legend(folder):
    """Maps "pieces" and "floor" to their signs, and each sign to the words that it stands for."""
    legend = {}
    for place, line in _lines(folder / "legend.txt"):
        sign, *words = line.split()
        if words:
            section[sign] = [Text(word, place) for word in words]
        else:
            section = legend[sign] = {}
    return legend


def read_levels(folder):
    levels = []
    for path in sorted(folder.glob("[0-9]*.txt")):
        for place, line in _lines(path):
            words = [Text(word, place) for word in line.split()]
            if words[0] == "level":
                if words[1:2] != [str(len(levels) + 1)]:
                    raise Fault(f"{place}: level {len(levels) + 1} must come next")
                levels.append(Source(len(levels) + 1, place))
            elif not levels:
                raise Fault(f'{place}: a file must begin with a line such as "level {len(levels) + 1} Its name"')
            elif line[0].isspace():
                levels[-1].rows.append((place, line.split("|")))
            else:
                words[0].among(WORDS, "line")
                levels[-1].lines.append(words)
    return levels
