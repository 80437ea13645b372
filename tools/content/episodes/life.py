"""Builds the section "life": the things in the room that react when they are tapped, the cat's place, and the window
where birds fly past."""
from ..art.rules import matches
from ..faults import Fault, suggestion
from ..jsonfile import OBJECT, TEXT, is_list, is_number
from .entrances import Part
from .episode import in_world, units
from .room import POINT

BOX = "[left, top, right, bottom]", lambda value: is_list(value, is_number, 4)
LIFE = {"cat": POINT, "seat": TEXT, "radio": POINT, "answers": OBJECT, "window": BOX}
CAT_ORDER, BUTTERFLY_ORDER, BURST_ORDER = 860, 870, 880
# Small enough that the furniture behind the cat stays visible.
CAT_SCALE = 0.7
# The cat sits at this share of the seat's height.
SAT_ON = 0.82
# Only this share of a picture's width and height can be tapped, because its corners are empty.
TOUCHED_SHARE = 0.8
IDS_OF_AN_EPISODE = 100


def _rounded(values):
    return [round(value, 2) for value in values]


class Life:
    def __init__(self, episode, section):
        episode.file.check(section, LIFE, "life", required=("cat", "seat", "answers"))
        self._episode, self._section = episode, section
        self._room = episode.story.room
        self._states = {path.rpartition("/")[2]: state for path, state in episode.files.items()
                        if path.startswith(f"templates/rooms/{self._room}/")}

    def build(self):
        self._item("cat")
        self._item("radio")
        if "radio" in self._section:
            self._episode.children.append({"name": "radio", "at": in_world(*self._section["radio"])})
        self._episode.children.append({"name": "life", "children": [
            {"name": "cat", "from": "mansion/cat", "at": in_world(*self._section["cat"]), "scale": CAT_SCALE, "order": CAT_ORDER,
             "children": self._seat()}]})
        nodes = {node["name"]: node for state in self._states.values() for node in state["children"] if "children" in node}
        for pattern, answer in self._section["answers"].items():
            found = [node for name, node in nodes.items() if matches(name, pattern)]
            if not found:
                raise Fault(f"{self._episode.file.place('life', 'answers', pattern)}: no such part{suggestion(pattern, nodes)}")
            for node in found:
                self._make_answer(node, answer)
        if "window-new" in self._states:
            self._states["window-new"]["children"].append(self._window())

    def _part(self, name):
        sprite = self._episode.picture(f"room/{self._room}/room/{name}")
        return Part(sprite, 0, self._episode.sprites[sprite])

    def _seat(self):
        """Returns the thing that the guest has brought, with the cat on it. The cat never leaves it."""
        sprite = self._episode.picture(f"thing/{self._section['seat']}")
        height = units(*self._episode.sprites[sprite]["size"])[1]
        return [{"name": "seat", "sprite": sprite, "at": _rounded([0, height / 2])}, {"name": "puppet", "at": _rounded([0, SAT_ON * height])}]

    def _item(self, name):
        episode = self._episode
        has_choice = any(task.is_choice and not task.of_guest and name.partition("-")[0] == task.thing for task in episode.story.tasks)
        episode.items.append({"id": episode.number * IDS_OF_AN_EPISODE + len(episode.items) + 1, "areaNo": episode.number,
                              "name": name, "templateName": name, "skinnable": has_choice, "animatable": True})

    def _make_answer(self, node, answer):
        """Puts an object that reacts to taps between the part's object and its picture. So the entrance, the reaction
        and the part's own motion can move different objects."""
        part = self._part(node["name"])
        middle = _rounded(point - origin for point, origin in zip(part.middle, part.at))
        self._item(part.name)
        node["children"][0] = {
            "name": "thing", "from": f"mansion/answers/{answer}", "item": part.name,
            "hit": {"shape": _rounded(length * TOUCHED_SHARE for length in part.size), "offset": middle, "touch": False},
            "children": [node["children"][0], {"name": "burst", "at": middle, "order": BURST_ORDER}]}

    def _window(self):
        view = self._part("base")
        middle, size = view.middle, view.size
        if "window" in self._section:
            left, top, right, bottom = self._section["window"]
            middle, size = in_world((left + right) / 2, (top + bottom) / 2), units(right - left, bottom - top)
        area = next(child for child in self._episode.children if child["name"] == "area")
        behind = next(node["order"] for node in area["children"] if node["name"] == "base")
        return {"name": "outdoors", "at": _rounded(middle), "components": {
            "WildlifeWindow": {"size": size, "skyOrder": behind + 1, "roomOrder": BUTTERFLY_ORDER}}}


def build(episode, section):
    Life(episode, section).build()
