"""Arranges rectangles on the pages of an atlas."""
import math
from dataclasses import dataclass, field

PAGE_SIDE = 2048
# If a second page would be filled no further than this (in pixels), the first page is made longer instead.
MAX_EXTENSION = 640
# Pictures with at least this many pixels get a page of their own. They are backdrops and dolls, which are shown seldom
# and together with few others.
ALONE_PIXELS = 620_000


@dataclass
class Page:
    room: tuple
    places: dict = field(default_factory=dict)   # by name: left, top, width, height
    _free: list = field(init=False)              # the largest empty rectangles: left, top, right, bottom

    def __post_init__(self):
        self._free = [(0, 0, *self.room)]

    def size(self):
        return [max(place[axis] + place[axis + 2] for place in self.places.values()) for axis in (0, 1)]

    def add(self, name, width, height):
        """Puts a rectangle at the topmost free place. Returns false if it fits nowhere."""
        fitting = [(top, left) for left, top, right, bottom in self._free
                   if right - left >= width and bottom - top >= height]
        if not fitting:
            return False
        top, left = min(fitting)
        self.places[name] = left, top, width, height
        pieces = list(dict.fromkeys(
            piece for free in self._free for piece in _around((left, top, left + width, top + height), free)))
        self._free = [piece for piece in pieces if not any(_holds(other, piece) for other in pieces if other != piece)]
        return True


def _holds(outer, inner):
    return outer[0] <= inner[0] and outer[1] <= inner[1] and outer[2] >= inner[2] and outer[3] >= inner[3]


def _around(used, free):
    left, top, right, bottom = free
    if used[0] >= right or used[2] <= left or used[1] >= bottom or used[3] <= top:
        return [free]
    pieces = [(left, top, used[0], bottom), (used[2], top, right, bottom),
              (left, top, right, used[1]), (left, used[3], right, bottom)]
    return [piece for piece in pieces if piece[0] < piece[2] and piece[1] < piece[3]]


def pack(sizes):
    """Returns the pages for rectangles with these names and sizes. Rectangles of the same height are placed by name, so
    that related pictures share a page."""
    alone = {name for name, (width, height) in sizes.items()
             if width * height >= ALONE_PIXELS or max(width, height) > PAGE_SIDE}
    shared = sorted(sizes.keys() - alone, key=lambda name: (-sizes[name][1], name))
    square = math.ceil(math.sqrt(1.1 * sum(sizes[name][0] * sizes[name][1] for name in shared)))
    room = min(PAGE_SIDE, max([square, *(sizes[name][0] for name in shared)])), PAGE_SIDE
    pages = _fill(shared, sizes, room)
    if len(pages) == 2 and pages[1].size()[1] <= MAX_EXTENSION:
        pages = _fill(shared, sizes, (room[0], PAGE_SIDE + MAX_EXTENSION))
    for name in sorted(alone):
        pages.append(Page(sizes[name]))
        pages[-1].add(name, *sizes[name])
    return pages


def _fill(names, sizes, room):
    pages = []
    for name in names:
        if not any(page.add(name, *sizes[name]) for page in pages):
            pages.append(Page(room))
            pages[-1].add(name, *sizes[name])
    return pages
