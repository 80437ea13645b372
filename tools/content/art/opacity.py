"""Describes on a coarse grid where a sprite is transparent and where it is opaque. The game then skips what is
invisible anyway."""
import math

import numpy

CLEAR, MIXED, OPAQUE = ".+#"
MAX_CELLS = 64              # the maximum in a row, and in a column
# The size of a cell in reference pixels. Nine-slices have smaller cells, because their middle is stretched a lot.
SIDE, SLICED_SIDE = 8, 6
MIN_AREA = 90 * 90          # smaller sprites have only one cell, unless they are nine-slices
# Filtering mixes in colours from this far away, in pixels of the page.
REACH = 3
# Nobody can tell these alpha values from 0 and 255.
FAINTEST, FULLEST = 1, 253


def grid(size, is_sliced):
    """Returns how many columns and rows of cells a sprite of this size gets. The size is in reference pixels."""
    if not is_sliced and size[0] * size[1] < MIN_AREA:
        return 1, 1
    return tuple(min(MAX_CELLS, math.ceil(side / (SLICED_SIDE if is_sliced else SIDE))) for side in size)


def describe(alpha, columns, rows):
    """Returns one character for each cell, in rows from the top that are separated by "/". Returns only "#" if the whole
    sprite is opaque, and an empty text if every cell is mixed, because the game could then skip nothing."""
    least, most = (_gathered(_gathered(alpha, rows, pick).T, columns, pick).T for pick in (numpy.min, numpy.max))
    cells = numpy.where(most <= FAINTEST, CLEAR, numpy.where(least >= FULLEST, OPAQUE, MIXED))
    if (cells == MIXED).all():
        return ""
    return OPAQUE if (cells == OPAQUE).all() else "/".join(map("".join, cells))


def _gathered(rows, count, pick):
    step = len(rows) / count
    return numpy.array([pick(rows[max(0, math.floor(n * step) - REACH):math.ceil((n + 1) * step) + REACH], 0)
                        for n in range(count)])
