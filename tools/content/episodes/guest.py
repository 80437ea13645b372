"""Makes an episode's guest: the tasks, what each of them changes for good, and where the guest stands meanwhile.

All guests have the same slots and animations. An option such as "hair-a" shows all slots whose names begin with it.
Lengths are world units. The screen is 10.8 units high, with the origin in its middle.
"""
from dataclasses import dataclass, replace

from ..faults import Fault, suggestion
from ..jsonfile import SWITCH, TEXT, JsonFile, is_list, is_number
from .episode import in_world

FIELDS = {
    "stands": ("x and y of the feet in the room's drawing", lambda value: is_list(value, is_number, 2)),
    "colours": ("three colours for the hair", lambda value: is_list(value, TEXT[1], 3)),
    "bearded": SWITCH,
    "backdrop": TEXT,
}
REQUIRED = ("stands", "colours", "backdrop")

SPINE = 1
SALON, DRESSING_ROOM = 1, 2
OPTIONS = "abc"
# For dialogues, the game places the backdrop at this height (kDialogueBackgroundHeight). So the template makeover/guest
# starts that much lower, and every other position must add it.
BACKDROP_RISE = 9.6
PODIUM = -4.1
PANEL_SHIFT = -2.3
ROOM_SCALE = 0.66
# In a dialogue, the guest stands in the place of the right portrait, with the eyes at the same height.
DIALOGUE_SCALE = 1.8
DIALOGUE_EYES = (4.9, 1.2)
REVEAL_SCALE, REVEAL_FEET = 0.74, -3.6


@dataclass(frozen=True)
class Kind:
    """Says how the guest is shown during one kind of task. `eyes` is the height of the eyes on the screen. If it is
    None, the feet stand on the podium."""
    view: str
    backdrop: int
    scale: float
    backdrop_scale: float
    backdrop_y: float
    eyes: float = None
    animation: str = ""
    voice: str = ""
    idle: str = ""
    sparkles: str = "choice"
    trying: str = "try"


KINDS = {
    "comfort": Kind("Saloon", SALON, 1.7, 1.05, 0, 1.1, "comfort", "Thinking", idle="idle-calm"),
    "wash": Kind("Saloon", SALON, 2.2, 1.2, 0, 0.2, "look-face", "Happy", idle="idle-calm"),
    "hair": Kind("Saloon", SALON, 2.2, 1.2, 0, -0.2, "look-hair", "Wow"),
    "face": Kind("Saloon", SALON, 2.7, 1.32, 0, 0.4, "look-face", "Love"),
    "outfit": Kind("DressUp", DRESSING_ROOM, 0.9, 1.18, 0.74, None, "look-outfit", idle="idle-happy", sparkles="outfit"),
    "extra": Kind("DressUp", DRESSING_ROOM, 1.35, 1.4, -1.6, 1.9, "cheer"),
}


def _vector(x, y):
    return [round(x, 3), round(y, 3), 0]


def _scale(size):
    return [size, size, 1]


class Guest:
    def __init__(self, episode, record):
        self.episode = episode
        self.name = episode.story.guest
        self.record = record
        skeleton = JsonFile(episode.folder / "skeletons" / "guest" / f"{self.name}.json").data
        self.shown = {slot[0]: int((slot[3:] or [{}])[0].get("alpha", 1) > 0) for slot in skeleton["slots"]}
        self.eye_height = self._height(skeleton["bones"], "pupils") / 100

    @staticmethod
    def _height(bones, name):
        bone = bones[name]
        return bone.get("at", [0, 0])[1] + (Guest._height(bones, bone["in"]) if "in" in bone else 0)

    def slots(self, choice):
        return [slot for slot in self.shown if slot == choice or slot.startswith(choice + "-")]

    @staticmethod
    def kind(task):
        if task.thing not in KINDS:
            raise Fault(f'{task.place}: a guest has no task "{task.thing}"{suggestion(task.thing, KINDS)}')
        return replace(KINDS[task.thing], **task.acting)

    def framing(self, kind, x=0):
        y = PODIUM if kind.eyes is None else kind.eyes - kind.scale * self.eye_height
        return {"SpineId": SPINE, "BackgroundID": kind.backdrop,
                "SpineScale": _scale(kind.scale), "SpinePosition": _vector(x, y),
                "BackgroundScale": _scale(kind.backdrop_scale),
                "BackgroundPosition": _vector(x, BACKDROP_RISE + kind.backdrop_y)}

    def add_task(self, task):
        kind = self.kind(task)
        if task.is_choice:
            way = {"SpineTaskChoices": self._choices(task, kind), "CanPlayChoiceParticle": True,
                   "ChoiceParticle": f"makeover/sparkles/{kind.sparkles}"}
        else:
            way = {"SpinePlayWithoutChoices": True, "DirectSpinePlayData": self._direct_play(task, kind)}
        self.episode.add_task(task, kind.view, CanChangeIdle=bool(kind.idle), SpineIdleAnimationName=kind.idle,
                              CanPlayParticle=True, CompleteParticle="makeover/sparkles/complete", **way)
        # The slots of a choice aren't listed, because the game derives them from the saved choice.
        removed = [{"SlotId": slot, "state": False} for slot in self._removed_by(task)]
        self.episode.add_progress(task, SpineId=SPINE, isSlotData=bool(removed), slotStateData=removed,
                                  isChoiceData=task.is_choice, taskChoiceDatas={"IsC2Unlocked": task.columns > 1},
                                  isChangeIdle=bool(kind.idle), idleAnim=kind.idle)

    def _removed_by(self, task):
        """Returns the slots that the guest has arrived with and loses in this task, such as dirt."""
        return self.slots({"wash": "dirt", "comfort": "heat"}.get(task.thing, "none"))

    def _direct_play(self, task, kind):
        removed = self._removed_by(task)
        return {"SpinePlayData": self.framing(kind), "SpineAnimationName": kind.animation, "soundData": kind.voice,
                "IsChangeMainSpineByThis": bool(removed), "mainSpineId": SPINE,
                "MainCharSlotChangeDetails": [{"SlotNameToRemove": slot} for slot in removed]}

    def _choices(self, task, kind):
        """During the choice, the guest stands further left, beside the panel. Afterwards the guest moves to the middle
        and shows the result."""
        hats = [f"extra-{option}-hat" for option in OPTIONS] if task.thing == "hair" else []
        return {"SpineChoicesData": [self._option(task, kind, option) for option in OPTIONS],
                "SpinePlayData": self.framing(kind, PANEL_SHIFT),
                "isStartUpZoomAvalible": True, "BeforeTaskStartSpinePlayData": self.framing(kind),
                "isBeforeAnimationZoomAvalible": True, "TaskBeforeAnimationSpinePlayData": self.framing(kind),
                "CharSlotChangeOnStart": [{"SlotNameToRemove": hat} for hat in hats]}

    def _button(self, thing, option):
        name = f"{self.name}-{thing}-{option}"
        return {"ChoiceName": f"@choice.{name}", "ChoiceSprite": self.episode.picture(f"choice/{name}")}

    def _option(self, task, kind, option):
        own = self.slots(f"{task.thing}-{option}")
        record = {"ChoiceNameAndSprite": self._button(task.thing, option), "SpineAnimationName": kind.animation,
                  "ChoiceTimeAnimationName": kind.trying, "soundData": kind.voice,
                  "SpineSlotActions": [{"SlotName": slot, "State": slot in own} for slot in self.slots(task.thing)],
                  "SpineSlotDetails": [{"SlotName": slot, "canEnableObject": False} for slot in own]}
        if task.columns == 1:
            return record
        return record | {"MyTaskChoices": [self._colour(record, option, *shade)
                                           for shade in zip(OPTIONS, self.record["colours"])]}

    def _colour(self, cut, cut_option, option, colour):
        """Repeats the slots of the haircut, because only the option in the last column is confirmed."""
        dyed = [slot for slot in self.slots(f"hair-{cut_option}") if not slot.endswith("-trim")]
        return cut | {"ChoiceNameAndSprite": self._button("colour", option), "SpineAnimationName": "cheer", "soundData": "Happy",
                      "SpineSlotDetails": [{"SlotName": slot, "canEnableObject": False, "IsColorChange": True,
                                            "SlotColor": colour} for slot in dyed]}

    def node(self):
        """Returns the object "guest", a child of the episode's root."""
        in_room = _vector(*in_world(*self.record["stands"]))
        view = {"SpineDefaultScale": _scale(ROOM_SCALE), "SpineDefaultPosition": in_room,
                "SpineStartRevealScale": _scale(ROOM_SCALE), "SpineStartRevealPosition": in_room,
                "SpineRevealScale": _scale(REVEAL_SCALE), "SpineRevealPosition": _vector(0, REVEAL_FEET),
                "SpineDialogueScale": _scale(DIALOGUE_SCALE), "ChatSpineScale": _scale(DIALOGUE_SCALE),
                "SpineDialoguePosition": _vector(DIALOGUE_EYES[0], DIALOGUE_EYES[1] - DIALOGUE_SCALE * self.eye_height),
                "EyeHeight": round(100 * self.eye_height),
                "DressUpStartPlayerData": self.framing(KINDS["outfit"]),
                "RevealBackdrop": self.episode.picture(f"stage/reveal/backdrop-{self.record['backdrop']}")}
        slots = [{"Key": slot, "Value": shown} for slot, shown in self.shown.items()]
        character = {"MakeoverSpineSlotsLoader": {"defaultData": slots}}
        if self.record.get("bearded"):
            beards = [f"face-{option}{part}" for option in OPTIONS for part in ("", "-lips")]
            character["MatchingTint"] = {"leaders": [f"hair-{option}" for option in OPTIONS], "followers": beards}
        return {"name": "guest", "from": "makeover/guest", "components": {"SpinesViewHandler": view}, "children": [
            {"name": "character", "skeleton": f"guest/{self.name}", "components": character},
            {"name": "sparkles", "at": [0, round(self.eye_height, 2)]}]}


def build(episode, section):
    episode.file.check(section, FIELDS, "guest", required=REQUIRED)
    guest = Guest(episode, section)
    for task in episode.story.tasks:
        if task.of_guest:
            guest.add_task(task)
    episode.children.append(guest.node())
    episode.controller |= dict.fromkeys(("SpineDataLoader", "episodesSpinesController", "spinesViewHandler", "characterView"), "#guest")
