"""Makes an episode's hands-on tasks from the section "hands" of its file:

    "hands": { "wash": ["pluck 1 2 3 4", "wipe cream 5 6"], "hair": ["cut #5a4636"], "colour": ["dye", "dry"] }

Each key is one of the guest's tasks, or "colour" for the second column of "hair". The steps follow one another. Each
step is the name of a function in handsteps.py and its arguments.
"""
from ..faults import Fault, suggestion
from ..jsonfile import TEXT, JsonFile, is_list
from .handsteps import CHARACTER, HOLD_STILL, OVER_TOOLS, PARTICLE, STEPS, Step, switch

SECOND_COLUMN = {"colour": "hair"}
# For each key, the animation with which the guest admires the result, and its seconds.
JOY = {"wash": ("look-face", 2.2), "hair": ("look-hair", 2.2), "colour": ("cheer", 1.6), "face": ("look-face", 2.2),
       "outfit": ("look-outfit", 2.4), "extra": ("cheer", 1.6)}
BETWEEN_STEPS = 0.35
# Even objects that draw nothing must lie above the backdrop. Otherwise the backdrop would take the touches.
OVER_STAGE = 1300
LIST_OF_STEPS = ("a list of steps", lambda value: bool(value) and is_list(value, TEXT[1]))


def on_head(name, **node):
    follower = {"BoneFollower": {"skeleton": CHARACTER, "bone": "head", "scale": True}}
    return {"name": name, "active": False, **node, "components": {**follower, **node.get("components", {})}}


class Hands:
    def __init__(self, episode, step_lists):
        self.file, self.step_lists = episode.file, step_lists
        self.skeleton = JsonFile(episode.folder / "skeletons" / "guest" / f"{episode.story.guest}.json").data
        self.records, self.objects = [], []

    def attach(self, task, main_task):
        """Makes the hands-on records of one of the guest's tasks, and tells its main task to play them."""
        keys = [task.thing] + [key for key, thing in SECOND_COLUMN.items() if thing == task.thing]
        columns = {column: key for column, key in enumerate(keys) if key in self.step_lists}
        if not columns:
            return
        way = main_task["SpineTaskChoices" if task.is_choice else "DirectSpinePlayData"]
        ids = [task.second_record if column else task.id for column in columns]
        way.update(IsInteractabletask=True, InteractableTaskId=ids[0])
        if task.is_choice:
            way.update(interactableTaskPlayChoiceIndex=list(columns), interactableTaskPlayChoiceTaskId=ids)
            for shade in (shade for cut in way["SpineChoicesData"] for shade in cut.get("MyTaskChoices", ())):
                shade["particleColor"] = shade["SpineSlotDetails"][0]["SlotColor"]
        for number, key in zip(ids, columns.values()):
            self._record(number, key, way.get("TaskBeforeAnimationSpinePlayData", way["SpinePlayData"]))

    def node(self):
        """Returns the object "hands", a child of the episode's root."""
        # EyeBallMoveScript adds the bone's position twice, so it is subtracted once here.
        eyes = {"enabled": False, "skeletonAnimation": CHARACTER, "constraintName": "eyes", "maxRadius": 3.2, "Offset": [0, 0],
                "BonePostionOffset": [0, -self.skeleton["bones"]["look"]["at"][1] / 100]}
        return {"name": "hands", "layer": "Background", "children": self.objects, "components": {
            "CharacterSpinePlayableController": {"playableSpines": self.records, "eyeBallMoveScript": "#hands"},
            "EyeBallMoveScript": eyes}}

    def _step(self, key, index, line, framing):
        place = self.file.place("hands", key)
        word, *arguments = line.split()
        if word not in STEPS:
            raise Fault(f'{place}: there is no hands-on step "{word}"{suggestion(word, STEPS)}')
        step = Step(f"{key}-{index}", self.skeleton, framing)
        try:
            STEPS[word](step, *arguments)
        except (TypeError, KeyError) as error:
            raise Fault(f'{place}: the hands-on step "{line}" has wrong arguments: {error}') from error
        return step

    def _record(self, number, key, framing):
        steps = [self._step(key, index, line, framing) for index, line in enumerate(self.step_lists[key], 1)]
        shown = [call for step in steps for call in step.prepare]
        shown += [switch(f"#{step.name}", step is steps[0]) for step in steps]
        groups = [self._group(step, following) for step, following in zip(steps, steps[1:] + [None])]
        self.objects += [helper for step in steps for helper in step.helpers]
        self.objects += [on_head(f"{key}-work", order=OVER_STAGE, shown=shown, children=groups), self._ending(key, steps)]
        self.records.append({
            "PlayableSpineId": number, "isEyeBallMovement": True, "isCustomSpine": True, "animationName": HOLD_STILL,
            "PlayableSpineObjects": [name for step in steps for name in step.interactables], "Interactable": [f"#{key}-work"],
            "isOnFinishObjectsExist": True, "FinishObjectsDuration": JOY[key][1], "FinishObjects": [f"#{key}-done"]})

    @staticmethod
    def _group(step, following):
        calls = step.leave + ([switch("#", False), switch(f"#{following.name}", True)] if following else [])
        return {"name": step.name, "active": False, "shown": step.begin, "children": step.objects, "components": {
            "MultiObjectEnableDisableCalled": {"objectCount": step.awaited, "OnDisableEvent": "EventTriggerByTime.Execute"},
            "EventTriggerByTime": {"Time": BETWEEN_STEPS, "EventToTrigger": calls}}}

    @staticmethod
    def _ending(key, steps):
        animation, seconds = JOY[key]
        shown = [call for step in steps for call in step.restore] + ["SpineAnimationPlayOnCalled.PlayAfterComplete"]
        wreath = {"name": f"{key}-wreath", "at": [0, 0.7], "order": OVER_TOOLS, "burst": "hands/done", "active": False}
        return on_head(f"{key}-done", shown=shown, hidden=switch(f"#{key}-wreath", False), children=[wreath], components={
            PARTICLE: {"particleSystemsStartOnTrigger": [f"#{key}-wreath"], "applyClip": "hands/done", "waitTime": seconds},
            "SpineAnimationPlayOnCalled": {"TriggerAnimationName": animation, "skeletonAnimation": CHARACTER, "oldAnimOn": False}})


def build(episode, section):
    episode.file.check(section, dict.fromkeys(JOY, LIST_OF_STEPS), "hands")
    hands = Hands(episode, section)
    for task in episode.story.tasks:
        if task.of_guest:
            hands.attach(task, episode.main_tasks[task.id])
    episode.children.append(hands.node())
    episode.controller["characterSpinePlayableController"] = "#hands"
