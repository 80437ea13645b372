"""Makes the animations in which a thing's new state replaces the old one.

The tools strike at the times in STROKES. Then the old thing contracts and bursts, and at CHANGE it is gone.

If players choose between several looks, they see this animation while they try one on. After "OK" the tools work on the
chosen look itself, and it lands once more (CONFIRMATIONS).
"""
import re

from .episode import units

# The moments of the animation, in seconds.
STROKES = 0.28, 0.68, 1.08
BRACE, BURST, CHANGE = 1.22, 1.34, 1.36
BURST_SECONDS = 0.85
BURST_ORDER = 880
BURST_WIDTH = 5     # how much of the room's width one burst covers, in world units
SEEN_WIDTH = 20     # bursts cover no more of a part than this width, because the rest is out of sight


class Part:
    def __init__(self, sprite, order, entry):
        self.sprite, self.name, self.order = sprite, sprite.rpartition("/")[2], order
        self.at, self.size, pivot = units(*entry["place"]), units(*entry["size"]), entry["pivot"]
        self.middle = [at + size * (0.5 - share) for at, size, share in zip(self.at, self.size, pivot)]
        self.stands, self.hangs = pivot[1] < 0.3, pivot[1] > 0.85
        self._cells = entry.get("cells", "#")

    def middles(self):
        """Returns the centres of all pieces that stand apart in the picture, such as the two windows of one wall."""
        columns = "".join(" #"[any(cell != "." for cell in column)] for column in zip(*self._cells.split("/")))
        clumps = [match.span() for match in re.finditer("#+", columns)]
        left = self.middle[0] - self.size[0] / 2
        return [(left + self.size[0] * (start + end) / 2 / len(columns), self.middle[1]) for start, end in clumps]


class Transition:
    """Collects the animation clip of one state and the bursts that it starts. The objects of the old state are children
    of an object named "leaving"."""

    def __init__(self, state, parts, old_parts):
        self.state, self.parts, self.old_parts = state, parts, old_parts
        self._tracks, self._events, self._length, self.bursts = {}, [], 0, []
        self.lead_in = CHANGE

    def track(self, target, *keys):
        self._tracks[target] = [[round(time, 3), *rest] for time, *rest in keys]
        self._length = max(self._length, keys[-1][0])

    def move(self, part, value, *keys):
        self.track(f"#{self.state}/{part.name}.{value}", *keys)

    def fade_in(self, part, start, seconds):
        self.move(part, "alpha", (start, 0), (start + seconds, 1, "linear"))

    def light_up(self, part, start, share, seconds):
        """Makes the part appear very bright. It then fades to its normal brightness."""
        self.move(part, "alpha", (start, 0), (start + 0.05, 1, "linear"))
        self.track(f"#{self.state}/{part.name}/picture.flash", (start, share), (start + seconds, 0, "outQuad"))

    def tremble(self, target, share=1):
        """Shakes an object at each stroke of the tools, a little more each time."""
        keys = [(0, 0)]
        for number, stroke in enumerate(STROKES):
            far = share * (0.07 + 0.03 * number)
            keys += [(stroke, 0), (stroke + 0.05, far), (stroke + 0.12, -0.7 * far), (stroke + 0.2, 0)]
        self.track(f"{target}.x", *keys)

    def sound(self, time, name):
        self._events.append([round(time, 3), f"sound:room/{name}"])

    def burst(self, time, kind, x, y):
        name = f"{kind}{len(self.bursts)}"
        self.bursts.append({"name": name, "burst": f"room/{kind}", "at": [round(x, 2), round(y, 2)], "order": BURST_ORDER, "active": False})
        self.track(f"#{self.state}/{name}.active", (time, True), (time + BURST_SECONDS, False))

    def cover(self, time, kind, part):
        """Adds bursts over the whole width of a part, from left to right."""
        width = min(part.size[0], SEEN_WIDTH)
        count = max(1, round(width / BURST_WIDTH))
        for number in range(count):
            self.burst(time + 0.05 * number, kind, part.middle[0] + width * ((number + 0.5) / count - 0.5), part.middle[1])

    def clip(self):
        return {"clip": self.state, "length": round(self._length, 3), "tracks": self._tracks, "events": sorted(self._events)}


def _burst_old(transition, gone=CHANGE + 0.1, brace=((1.07, 0.88), (0.94, 1.12))):
    """Lets the old thing shake at each stroke, contract and burst."""
    for part in transition.old_parts:
        old = f"#leaving/{part.name}?"
        transition.tremble(old)
        transition.track(f"{old}.scale", (BRACE, 1), (BURST, [*brace[0]], "outQuad"), (BURST + 0.08, [*brace[1]], "outQuad"))
    transition.track("#leaving?.alpha", (CHANGE, 1), (gone, 0, "linear"))
    transition.sound(BURST, "dust")


def _clear(transition):
    _burst_old(transition)
    for part in transition.old_parts:
        transition.cover(BURST, "dust", part)


def _fade(transition):
    """For things that fill the picture, such as walls: a flash of light covers the old one, and then the new one is
    there."""
    for part in transition.old_parts:
        transition.track(f"#leaving/{part.name}/picture?.flash", (CHANGE - 0.18, 0), (CHANGE, 0.9, "inQuad"))
    transition.track("#leaving?.alpha", (CHANGE, 1), (CHANGE + 0.08, 0, "linear"))
    for part in transition.parts:
        transition.light_up(part, CHANGE - 0.02, 0.9, 0.47)
    _shine(transition, CHANGE)


def _shine(transition, start):
    transition.cover(start + 0.05, "gleam", _largest(transition))
    transition.sound(start - 0.14, "cloth")
    transition.sound(start + 0.15, "sparkle")


def _largest(transition):
    return max(transition.parts, key=lambda part: part.size[0] * part.size[1])


def _pop(transition):
    """For things that are set into a wall, such as windows: the new one appears in a flash and grows for a moment."""
    # The old one doesn't contract. Otherwise the view behind it would show beside the frame.
    _burst_old(transition, CHANGE + 0.03, brace=((1.03, 1.03), (1.08, 1.08)))
    whole = _largest(transition)
    for part in transition.parts:
        transition.light_up(part, CHANGE + 0.02, 0.9, 0.4)
    transition.move(whole, "scale", (CHANGE + 0.02, 1), (CHANGE + 0.16, 1.05, "outQuad"), (CHANGE + 0.36, 1))
    for x, y in whole.middles():
        transition.burst(BURST, "dust", x, y - 1)
        transition.burst(BURST, "splinters", x, y)
        transition.burst(CHANGE + 0.35, "gleam", x, y)
    transition.sound(CHANGE + 0.1, "glass")
    transition.sound(CHANGE + 0.35, "sparkle")


def _replace(transition):
    """Lets the old thing burst and the new one appear, and returns the new one. Whatever belongs to it, such as the
    water of a fountain, appears last."""
    body, *trimmings = transition.parts
    _burst_old(transition)
    transition.fade_in(body, CHANGE + 0.1, 0.05)
    transition.burst(BURST, "dust", body.middle[0], body.at[1] + 1)
    transition.burst(BURST, "splinters", *body.middle)
    for part in trimmings:
        transition.fade_in(part, CHANGE + 0.75, 0.3)
    return body


def _settle(transition, part, landed):
    transition.burst(landed, "landing", part.middle[0], part.at[1] + 0.2)
    transition.burst(landed + 0.2, "gleam", *part.middle)
    transition.sound(landed, "place-big")
    transition.sound(landed + 0.2, "sparkle")


def _squash(transition, part, landed):
    transition.move(part, "scale", (landed, 1), (landed + 0.07, [1.07, 0.9], "outQuad"), (landed + 0.18, [0.97, 1.04]), (landed + 0.32, 1))


def _drop(transition):
    body = _replace(transition)
    transition.move(body, "y", (CHANGE + 0.1, 2.4), (CHANGE + 0.3, 0, "inQuad"))
    _squash(transition, body, CHANGE + 0.3)
    _settle(transition, body, CHANGE + 0.3)


def _stretch(transition):
    """For things that reach the ceiling: the new one grows out of the floor."""
    body = _replace(transition)
    transition.move(body, "scaleY", (CHANGE + 0.1, 0.5), (CHANGE + 0.28, 1.06, "outQuad"), (CHANGE + 0.5, 1))
    _settle(transition, body, CHANGE + 0.28)


def _arrive(transition):
    transition.lead_in = 0.2
    for number, part in enumerate(transition.parts):
        start = transition.lead_in + 0.15 * number
        transition.fade_in(part, start, 0.15)
        if part.hangs:
            transition.move(part, "y", (start, min(part.size[1], 2)), (start + 0.5, 0, "outCubic"))
        elif part.stands:
            transition.move(part, "y", (start, 0.8), (start + 0.2, 0, "inQuad"))
            _squash(transition, part, start + 0.2)
        transition.cover(start + 0.2, "gleam", part)
        transition.sound(start + 0.2, "place-small")


def _hop(transition):
    body = transition.parts[0]
    transition.tremble(f"#{transition.state}/{body.name}", 0.5)
    transition.move(body, "y", (BRACE, 0), (BRACE + 0.14, 0.5, "outQuad"), (BRACE + 0.28, 0, "inQuad"))
    _squash(transition, body, BRACE + 0.28)
    _settle(transition, body, BRACE + 0.28)


def _glow(transition):
    for part in transition.parts:
        transition.track(f"#{transition.state}/{part.name}/picture.flash",
                         (BRACE, 0), (CHANGE, 0.5, "inQuad"), (CHANGE + 0.45, 0, "outQuad"))
    _shine(transition, CHANGE)


ENTRANCES = {"clear": _clear, "fade": _fade, "pop": _pop, "drop": _drop, "stretch": _stretch, "arrive": _arrive}
# These are the animations of the chosen look after players have confirmed it.
CONFIRMATIONS = {"fade": _glow, "pop": _glow, "drop": _hop, "stretch": _hop}
