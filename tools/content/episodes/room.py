"""Builds the section "room". Each thing in the room becomes a main task, a map task, and a template for each of its
states."""
from ..art.rules import matches
from ..faults import Fault, suggestion, text_of
from ..jsonfile import LIST, OBJECT, TEXT, TEXTS, is_list, is_number
from .entrances import CONFIRMATIONS, ENTRANCES, Part, Transition
from .episode import DRAWING, in_world, units

TOOLS = "Axe", "Broom", "Cutter", "Hammer", "Hammer2", "PaintBrush", "Shovel", "Trowel"
POINT = "[x, y]", lambda value: is_list(value, is_number, 2)
CAMERA = "[x, y, zoom], with a zoom of 1 or more", lambda value: is_list(value, is_number, 3) and value[2] >= 1
ROOM = {"things": OBJECT, "moves": OBJECT, "effects": OBJECT, "light": TEXTS}
THING = {"enters": (f"one of {', '.join(ENTRANCES)}", lambda value: TEXT[1](value) and value in ENTRANCES),
         "camera": CAMERA, "tools": LIST, "choices": OBJECT}
HALF_HEIGHT = units(DRAWING[1] / 2)[0]
ORDER_STEP = 10
PAUSE_AFTER = 1.0    # seconds to look at the result
TOOL_STROKES, TOOL_GAP = 3, 0.1


class Room:
    def __init__(self, episode, section):
        episode.file.check(section, ROOM, "room", required=("things",))
        self._episode, self._section, self._name = episode, section, episode.story.room
        prefix = f"room/{self._name}/room/"
        names = sorted((name for name in episode.sprites if name.startswith(prefix)), key=lambda name: episode.sprites[name]["order"])
        self._parts = {name[len(prefix):]: Part(name, ORDER_STEP * rank, episode.sprites[name]) for rank, name in enumerate(names)}
        for key in "moves", "effects":
            for pattern in section.get(key, {}):
                if not any(matches(part, pattern) for part in self._parts):
                    raise Fault(f"{episode.file.place('room', key, pattern)}: no such part{suggestion(pattern, self._parts)}")

    def build(self):
        tasks = {task.thing: task for task in self._episode.story.tasks if not task.of_guest}
        things = self._section["things"]
        self._episode.file.check(things, dict.fromkeys(tasks, OBJECT), "room", "things", required=tasks)
        map_tasks = [self._thing(tasks[name], thing) for name, thing in things.items()]
        area_tasks = {"Area_Tasks": [{"TaskID": tasks[name].id, "Playable": f"#{name}"} for name in things]}
        scenery = [self._node(part) for name, part in self._parts.items() if name.partition("-")[0] not in (*things, "light")]
        self._episode.children += [
            {"name": "room", "components": {"MakeOverRoomManager": area_tasks, "MapAreaComponent": {"AreaNo": self._episode.number}}},
            {"name": "area", "children": scenery + map_tasks, "components": {
                "MyMapAreaAnimationsController": area_tasks, "MyTaskDataSaveForArea": {"AreaIndex": self._episode.number}}},
            {"name": "light", "components": {"RoomLight": {"things": [f"#{name}" for name in self._section.get("light", things)]}}},
            {"name": "gloom", "sprite": self._episode.picture(f"room/{self._name}/room/light-old")},
            {"name": "sunshine", "sprite": self._episode.picture(f"room/{self._name}/room/light-new")}]

    def _thing(self, task, thing):
        """Adds the main task of a thing, and returns its map task."""
        episode, keys = self._episode, ("room", "things", task.thing)
        episode.file.check(thing, THING, *keys, required=("enters", "camera"))
        options = thing.get("choices", {})
        if bool(options) != task.is_choice:
            raise Fault(f'{episode.file.place(*keys)}: {"add" if task.is_choice else "delete"} "choices", because the story says '
                        f'"> {"choice" if task.is_choice else "work"}" at {task.place}')
        if options and thing["enters"] not in CONFIRMATIONS:
            raise Fault(f'{episode.file.place(*keys, "enters")}: must be one of {", ".join(CONFIRMATIONS)}, because the thing has "choices"')
        states = [self._state(task.thing, look, thing) for look in ("old", *(options or ["new"]))]
        choices = [{"ElementID": index, "ChoiceNameAndSprite": episode.choice(f"{task.name}-{look}", caption, *keys, "choices", look)}
                   for index, (look, caption) in enumerate(options.items(), 1)]
        x, y, zoom = thing["camera"]
        episode.add_task(task, "Decoration", IsMapObjectTask=True, MapObjectTask={
            "AllTasks": states, "AllTaskChoices": choices, "DelayTimeToComplete": PAUSE_AFTER, "isCameraZoomAvalible": zoom > 1,
            "cameraZoomData": {"ZoomPosition": in_world(x, y), "orthosize": round(HALF_HEIGHT / zoom, 3)}})
        episode.add_progress(task, IsMapTask=True, MapStateIndex=1, isChoiceData=bool(options))
        tools = [self._tool(tool, number, keys) for number, tool in enumerate(thing.get("tools", []))]
        return {"name": task.thing, "components": {"MyMapTask": {
            "MainTaskID": task.id, "DatabaseKey": task.thing, "MyTaskParent": "#", "TargetObjForAnimation": "#", "IsToolsRequired": bool(tools),
            "ToolDetails": [{"ElementId": index, "Tools": tools} for index in range(1, len(states))]}}}

    def _tool(self, tool, number, keys):
        if not (isinstance(tool, list) and tool and tool[0] in TOOLS and POINT[1](tool[1:])):
            raise Fault(f"{self._episode.file.place(*keys, 'tools')}: must be [tool, x, y], with one of {', '.join(TOOLS)}")
        return {"ToolType": tool[0], "ToolTurnOnDelay": round(number * TOOL_GAP, 2), "PlayLoopCount": TOOL_STROKES,
                "TransformData": {"Position": in_world(*tool[1:])}}

    def _parts_of(self, state):
        return [part for name, part in self._parts.items() if matches(name, f"{state} | {state}-*")]

    def _state(self, name, look, thing):
        state, path = f"{name}-{look}", f"rooms/{self._name}/{name}-{look}"
        parts, old_parts = self._parts_of(state), self._parts_of(f"{name}-old")
        if not parts and (look not in ("old", "new") or not self._parts_of(name)):
            raise Fault(f'{self._episode.file.place("room", "things", name)}: {self._why_missing(state, name)}')
        record, nodes = {"AnimatedItem": path}, [self._node(part) for part in parts]
        if look != "old":
            transition = Transition(state, parts, old_parts)
            ENTRANCES[thing["enters"]](transition)
            record.update(Clip=transition.clip(), LeadIn=transition.lead_in)
            nodes += transition.bursts
            if thing.get("choices"):
                confirmed = Transition(state, parts, [])
                # The names of bursts end in a number. It must go on from here, so that every name is different.
                confirmed.bursts += transition.bursts
                CONFIRMATIONS[thing["enters"]](confirmed)
                record.update(ConfirmedClip=confirmed.clip())
                nodes += confirmed.bursts[len(transition.bursts):]
        self._episode.files[f"templates/{path}"] = {"name": state, "children": nodes}
        return record

    def _why_missing(self, state, thing):
        drawing = self._episode.folder / "art/room" / self._name / "room.svg"
        if drawing.is_file() and f'id="{state}' in text_of(drawing):
            return f'the drawing has "{state}", but {drawing.with_name("art.json")} does not list it; add "{thing}-*" to its "parts"'
        return f'the drawing has no part "{state}"; {drawing} needs an element with that id'

    def _listed(self, key, part):
        return [value for pattern, value in self._section.get(key, {}).items() if matches(part.name, pattern)]

    def _node(self, part):
        """Returns the object of a part, with its picture as a child. The entrance moves the object, and the part's own
        motion moves the picture."""
        picture = {"name": "picture", "sprite": part.sprite}
        for move in self._listed("moves", part):
            # Neighbours move at different speeds, so that they aren't in step.
            pace = 0.9 + 0.07 * (part.order // ORDER_STEP % 4)
            picture["clips"] = {"clips": f"room/{move}", "speed": round(pace, 2)}
        effects = [{"name": f"{kind}{number}", "from": f"room/effects/{kind}", "order": part.order + 1,
                    "at": [round(point - origin, 3) for point, origin in zip(in_world(x, y), part.at)]}
                   for listed in self._listed("effects", part) for number, (kind, x, y) in enumerate(listed)]
        return {"name": part.name, "at": part.at, "order": part.order, "children": [picture, *effects]}


def build(episode, section):
    Room(episode, section).build()
