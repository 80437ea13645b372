"""The ways in which a new state of a thing replaces the last. The tools begin at 0; the change comes at CHANGE."""
from .episode import units

CHANGE = 0.7
BURST_SECONDS = 1.0
BURST_ORDER = 880
BURST_WIDTH = 5     # of the room that one burst covers
SEEN_WIDTH = 20     # beyond this nobody would see it


class Part:
    def __init__(self, sprite, order, entry):
        self.sprite, self.name, self.order = sprite, sprite.rpartition("/")[2], order
        self.at, self.size, pivot = units(*entry["place"]), units(*entry["size"]), entry["pivot"]
        self.middle = [at + size * (0.5 - share) for at, size, share in zip(self.at, self.size, pivot)]
        self.stands, self.hangs = pivot[1] < 0.3, pivot[1] > 0.85


class Scene:
    """The clip of one state and the bursts that it sets off. What goes is the object "leaving"."""

    def __init__(self, state, parts, old_parts):
        self._state, self.parts, self.old_parts = state, parts, old_parts
        self._tracks, self._events, self._length, self.bursts = {}, [], 0, []

    def track(self, target, *keys):
        self._tracks[target] = [[round(time, 3), *rest] for time, *rest in keys]
        self._length = max(self._length, keys[-1][0])

    def move(self, part, value, *keys):
        self.track(f"#{self._state}/{part.name}.{value}", *keys)

    def fade_in(self, part, start, seconds):
        self.move(part, "alpha", (start, 0), (start + seconds, 1))

    def fade_old(self, start, seconds):
        self.track("#leaving?.alpha", (start, 1), (start + seconds, 0))

    def sound(self, time, name):
        self._events.append([round(time, 3), f"sound:room/{name}"])

    def burst(self, time, kind, x, y):
        name = f"{kind}{len(self.bursts)}"
        self.bursts.append({"name": name, "burst": f"room/{kind}", "at": [round(x, 2), round(y, 2)], "order": BURST_ORDER, "active": False})
        self.track(f"#{self._state}/{name}.active", (time, True), (time + BURST_SECONDS, False))

    def cover(self, time, kind, part):
        """Bursts over the whole width of a part, from left to right."""
        width = min(part.size[0], SEEN_WIDTH)
        count = max(1, round(width / BURST_WIDTH))
        for number in range(count):
            self.burst(time + 0.05 * number, kind, part.middle[0] + width * ((number + 0.5) / count - 0.5), part.middle[1])

    def lead_in(self):
        return min(keys[0][0] for keys in self._tracks.values())

    def clip(self):
        return {"clip": self._state, "length": round(self._length, 3), "tracks": self._tracks, "events": sorted(self._events)}


def _clear(scene):
    scene.sound(CHANGE, "dust")
    scene.fade_old(CHANGE + 0.2, 0.3)
    for part in scene.old_parts:
        scene.cover(CHANGE, "dust", part)
        if part.stands:
            scene.track(f"#leaving/{part.name}?.scale", (CHANGE + 0.1, 1), (CHANGE + 0.5, 0.6, "inBack"))


def _fade(scene):
    for part in scene.parts:
        scene.fade_in(part, CHANGE, 0.5)
    scene.fade_old(CHANGE + 0.4, 0.3)
    scene.cover(CHANGE + 0.2, "gleam", max(scene.parts, key=lambda part: part.size[1]))
    scene.sound(CHANGE + 0.2, "sparkle")


def _replace(scene):
    """The old one goes in a cloud. Gives the new one; whatever belongs to it, such as a fountain's water, comes last."""
    body, *trimmings = scene.parts
    scene.fade_old(CHANGE, 0.2)
    scene.fade_in(body, CHANGE + 0.05, 0.15)
    scene.burst(CHANGE - 0.1, "dust", body.middle[0], body.at[1] + 1)
    scene.burst(CHANGE + 0.3, "gleam", *body.middle)
    scene.sound(CHANGE + 0.25, "place-big")
    for part in trimmings:
        scene.fade_in(part, CHANGE + 0.7, 0.4)
    return body


def _land(scene, part, start, height):
    scene.move(part, "y", (start, height), (start + 0.2, 0, "inQuad"))
    scene.move(part, "scale", (start + 0.2, 1), (start + 0.28, [1.04, 0.94]), (start + 0.55, 1, "outBack"))


def _drop(scene):
    _land(scene, _replace(scene), CHANGE + 0.05, 1)


def _stretch(scene):
    """For what reaches the ceiling."""
    scene.move(_replace(scene), "scaleY", (CHANGE + 0.05, 1.06), (CHANGE + 0.5, 1, "outCubic"))


def _arrive(scene):
    for number, part in enumerate(scene.parts):
        start = 0.2 + 0.15 * number
        scene.fade_in(part, start, 0.15)
        if part.hangs:
            scene.move(part, "y", (start, min(part.size[1], 2)), (start + 0.5, 0, "outCubic"))
        elif part.stands:
            _land(scene, part, start, 0.8)
        scene.cover(start + 0.2, "gleam", part)
        scene.sound(start + 0.2, "place-small")


ENTRANCES = {"clear": _clear, "fade": _fade, "drop": _drop, "stretch": _stretch, "arrive": _arrive}
