"""Decides where people stand while they talk, and with which face."""
from collections import defaultdict
from dataclasses import dataclass, field

from ..faults import Fault
from .source import Text

LEFT, RIGHT = "Left", "Right"
HEROINE_CODE = "D"
PET_NAME = "[CatName]"
PET_MARK = "character_19_name"
PLAYER = "player"       # whoever speaks to the player stands alone on the stage
AT_EASE = Text("calm", "")


@dataclass
class Line:
    """`listener` is a character or PLAYER. It is None if the script doesn't name one, until `find_listeners` has
    run."""
    speaker: object
    mood: Text
    term: str
    listener: object = None
    listener_mood: Text = None
    emotion: str = ""
    suspense: bool = False
    thing: str = ""

    @property
    def place(self):
        return self.mood.place

    @property
    def is_heard(self):
        return self.listener not in (None, PLAYER)


@dataclass
class Talk:
    """The lines of one dialogue. `is_beside_news` is true if the player has just renewed something in the room.
    `news_side` is the side on which that stands."""
    lines: list
    is_beside_news: bool = False
    news_side: str = None
    speechs: list = field(default_factory=list)     # filled by `stage`, when it is clear who stands where


def _next_other(lines, speaker):
    return next((line.speaker for line in lines if line.speaker is not speaker), None)


def find_listeners(talk):
    """Chooses the listeners and faces that the script doesn't name. Answers are said to the person who spoke last. If
    the listener speaks next, the listener's face already has the mood of that answer."""
    faces, before, heard = {}, None, None
    for index, line in enumerate(talk.lines):
        rest = talk.lines[index + 1:]
        if line.listener or (talk.is_beside_news and not before):
            heard = line.listener
        elif before and before is not line.speaker:
            heard = before
        else:
            heard = heard or _next_other(rest, line.speaker)
        line.listener, before, faces[line.speaker] = heard, line.speaker, line.mood
        if not line.is_heard:
            heard = None
            continue
        if not line.listener_mood:
            line.listener_mood = rest[0].mood if rest and rest[0].speaker is heard else faces.get(heard, AT_EASE)
        faces[heard] = line.listener_mood


def _sides(lines):
    """Returns the side on which each person stands. People who talk with each other stand on opposite sides. The
    heroine stands on the left. Without her the guest stands on the right, or else whoever speaks first."""
    partners = defaultdict(dict)
    for line in lines:
        partners[line.speaker]      # adds people who speak to nobody
        if line.is_heard:
            for one, other in ((line.speaker, line.listener), (line.listener, line.speaker)):
                partners[one].setdefault(other, line)
    sides = {}
    for first in sorted(partners, key=lambda one: (one.code != HEROINE_CODE, bool(one.code))):
        _place_from(first, partners, sides)
    return sides


def _place_from(first, partners, sides):
    if first in sides:
        return
    sides[first], waiting = LEFT if first.code == HEROINE_CODE else RIGHT, [first]
    # For each person: that person, somebody they talk with, somebody whom that one talks with, and so on, up to `first`.
    chains = {first: [first]}
    while waiting:
        one = waiting.pop()
        for other, line in partners[one].items():
            if other not in sides:
                sides[other] = LEFT if sides[one] == RIGHT else RIGHT
                chains[other] = [other, *chains[one]]
                waiting.append(other)
            elif sides[other] == sides[one]:
                ring = [person.speaker for person in chains[one] + chains[other] if (person in chains[one]) != (person in chains[other])]
                common = next(person.speaker for person in chains[one] if person in chains[other])
                raise Fault(f'{line.place}: {", ".join(ring)} and {common} talk in a circle, but the stage has only two sides; let one of them '
                            'speak "to" somebody else')


def _shown(character, side, mood):
    return {"speakerName": PET_MARK if character.name == PET_NAME else "", "spriteName": character.sprite_name(mood),
            "speakerId": character.key, "side": side, "DeleteEmotionTemplate": True}


def _speech(line, order, sides, is_beside_news):
    speaker = _shown(line.speaker, sides[line.speaker], line.mood)
    if line.emotion:
        speaker.update(emotionTemplateName=line.emotion, DeleteEmotionTemplate=False)
    listener = [_shown(line.listener, sides[line.listener], line.listener_mood)] if line.is_heard else []
    return {"order": order, "text": line.term, "side": speaker["side"], "speakersList": [speaker, *listener],
            "suspenseSpriteName": "suspense" if line.suspense else "", **({"Thing": line.thing} if line.thing else {}),
            **({"IsBesideNews": True} if is_beside_news else {})}


def stage(talks):
    """Arranges one scene. Everybody stays on the same side in all its dialogues. If something in the room is new, the
    first person to speak stands alone, on the other side of the room."""
    for talk in talks:
        find_listeners(talk)
    sides = _sides([line for talk in talks for line in talk.lines])
    beside_news = [talk.lines[0] if talk.is_beside_news and not talk.lines[0].is_heard else None for talk in talks]
    if any(first and sides[first.speaker] == talk.news_side for first, talk in zip(beside_news, talks)):
        sides = {one: LEFT if side == RIGHT else RIGHT for one, side in sides.items()}
    for talk, first in zip(talks, beside_news):
        talk.speechs += [_speech(line, order, sides, line is first) for order, line in enumerate(talk.lines, 1)]
