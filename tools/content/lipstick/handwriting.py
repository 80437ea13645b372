"""Finds the middle lines of a font's letters. The lipstick follows them, so it can write every script. The fonts look
like the handwriting of a child."""
import functools

import numpy
from PIL import Image, ImageDraw, ImageFont

from ..faults import Fault

CHINESE = "@fontsource/lxgw-wenkai", 300
FONTS = {"ja": ("@fontsource/yomogi", 400), "ko": ("@fontsource/gaegu", 300), "zh": CHINESE, "hk": CHINESE}
DEFAULT_FONT = "@fontsource/shantell-sans", 300
DRAWN_AT, BASE, MARGIN, CANVAS = 200, 260, 50, 340
CAPITAL = 145       # height of a capital letter at the size DRAWN_AT, in pixels


def font_files(language, packages):
    """Returns the font's files. Each contains some of the letters."""
    package, weight = FONTS.get(language, DEFAULT_FONT)
    return [str(file) for file in sorted((packages.folder(package) / "files").glob(f"*-{weight}-normal.woff"))]


def handwriting_licences(packages):
    names = sorted({package for package, _ in (DEFAULT_FONT, *FONTS.values())})
    return {name.rpartition("/")[2].replace("-", " ").title(): packages.folder(name) / "LICENSE" for name in names}


def _thinned(shape):
    """Thins a shape to its middle line, with the method of Zhang and Suen."""
    wide = numpy.pad(shape, 1)
    inner = wide[1:-1, 1:-1]
    while True:
        gone = 0
        for turn in (0, 1):
            around = [wide[:-2, 1:-1], wide[:-2, 2:], wide[1:-1, 2:], wide[2:, 2:], wide[2:, 1:-1], wide[2:, :-2], wide[1:-1, :-2],
                      wide[:-2, :-2]]
            starts = sum((~around[i] & around[(i + 1) % 8]).astype(int) for i in range(8))
            near = sum(each.astype(int) for each in around)
            edge = ~(around[0] & around[2] & around[0 if turn else 4]) & ~(around[0 if turn else 2] & around[4] & around[6])
            cut = inner & (near >= 2) & (near <= 6) & (starts == 1) & edge
            gone += cut.sum()
            inner &= ~cut
        if not gone:
            return inner


class Handwriting:
    def __init__(self, files):
        self._fonts = [ImageFont.truetype(file, DRAWN_AT) for file in files]

    def _font(self, letter):
        for font in self._fonts:
            shape = font.getmask(letter)
            if shape.getbbox() and bytes(shape) != bytes(font.getmask("\uffff")):
                return font
        raise Fault(f'no font of tools/content/lipstick/handwriting.py has the letter "{letter}"')

    @functools.cache
    def path(self, letter):
        """Returns the points on a letter's middle line, and its width. The unit is the height of a capital letter. The
        baseline is at y = 0, and y grows downwards."""
        picture = Image.new("L", (CANVAS, CANVAS))
        ImageDraw.Draw(picture).text((MARGIN, BASE), letter, 255, self._font(letter), anchor="ls")
        y, x = numpy.nonzero(_thinned(numpy.array(picture) > 110))
        return numpy.stack([x - x.min(), y - float(BASE)], 1) / CAPITAL, (x.max() - x.min()) / CAPITAL
