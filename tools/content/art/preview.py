"""Shows authors which sprites the built atlases hold."""
import json
import math

import zstandard
from PIL import Image, ImageDraw

from ..faults import Fault
from . import qoi
from .rules import matches

SHEET_WIDTH = 1920
LABEL_HEIGHT = 14
# The backgrounds of the sheet, in turn: the colour of the board and that of a window's inside.
GROUNDS = "#4B4196", "#FFEBCF"


class Preview:
    def __init__(self, folder):
        self._folder = folder
        self._pages = {}
        self.sprites = {}
        for file in sorted(folder.glob("atlases/*.json")):
            atlas = json.loads(file.read_text())
            for name, sprite in atlas["sprites"].items():
                self.sprites[name] = {**sprite, "page": atlas["pages"][sprite["page"]]["file"]}

    def page(self, file):
        if file not in self._pages:
            self._pages[file] = Image.fromarray(qoi.decode(zstandard.decompress((self._folder / file).read_bytes())))
        return self._pages[file]

    def picture(self, name):
        left, top, width, height = self.sprites[name]["rect"]
        return self.page(self.sprites[name]["page"]).crop((left, top, left + width, top + height))

    def listing(self, patterns):
        return "\n".join("{} {} x {}".format(name, *self.sprites[name]["size"]) for name in self._named(patterns))

    def parts(self, whole):
        """Returns the parts of a drawing as widgets for a template, from back to front. Together they look like the
        whole drawing if their parent is at its pivot."""
        names = [name for name in self._named([f"{whole}/*"]) if "place" in self.sprites[name]]
        names.sort(key=lambda name: self.sprites[name]["order"])
        return ",\n".join(json.dumps({"name": name.rpartition("/")[2], "image": name, "at": self.sprites[name]["place"],
                                      "size": self.sprites[name]["size"], "pivot": self.sprites[name]["pivot"]})
                          for name in names)

    def sheet(self, patterns):
        names = self._named(patterns)
        columns = min(14, math.ceil(math.sqrt(len(names) * 1.5)))
        side = SHEET_WIDTH // columns
        sheet = Image.new("RGBA", (SHEET_WIDTH, math.ceil(len(names) / columns) * (side + LABEL_HEIGHT)), "white")
        for number, name in enumerate(names):
            row, column = divmod(number, columns)
            picture, cell = self.picture(name), Image.new("RGBA", (side, side), GROUNDS[(row + column) % 2])
            picture.thumbnail(cell.size, Image.LANCZOS)
            cell.alpha_composite(picture, ((side - picture.width) // 2, (side - picture.height) // 2))
            left, top = column * side, row * (side + LABEL_HEIGHT)
            sheet.paste(cell, (left, top))
            ImageDraw.Draw(sheet).text((left + 2, top + side), name[-(side // 6):], "black")
        return sheet

    def _named(self, patterns):
        names = sorted(name for name in self.sprites if matches(name, "|".join(patterns)))
        if not names:
            raise Fault(f"No sprite is called {' or '.join(patterns)}")
        return names
