"""Where a sprite is clear and where it is opaque, coarsely, so that the game can leave out what would not show."""
import math

import numpy

CLEAR, MIXED, OPAQUE = ".+#"
MAX_CELLS = 64              # in a row or a column
SIDE, SLICED_SIDE = 8, 6    # reference pixels; the middle of a nine-slice is stretched far
MIN_AREA = 90 * 90          # below this a sprite is one cell
REACH = 3                   # pixels of the page from which filtering takes colour
FAINTEST, FULLEST = 1, 253  # opacities that nobody can tell from none and from all


def grid(size, is_sliced):
    """Columns and rows for a sprite of this size in reference pixels."""
    if not is_sliced and size[0] * size[1] < MIN_AREA:
        return 1, 1
    return tuple(min(MAX_CELLS, math.ceil(side / (SLICED_SIDE if is_sliced else SIDE))) for side in size)


def describe(alpha, columns, rows):
    """The rows from the top, parted by "/"; empty if there is nothing to gain."""
    least, most = (_gathered(_gathered(alpha, rows, pick).T, columns, pick).T for pick in (numpy.min, numpy.max))
    cells = numpy.where(most <= FAINTEST, CLEAR, numpy.where(least >= FULLEST, OPAQUE, MIXED))
    if (cells == MIXED).all():
        return ""
    return OPAQUE if (cells == OPAQUE).all() else "/".join(map("".join, cells))


def _gathered(rows, count, pick):
    step = len(rows) / count
    return numpy.array([pick(rows[max(0, math.floor(n * step) - REACH):math.ceil((n + 1) * step) + REACH], 0)
                        for n in range(count)])
