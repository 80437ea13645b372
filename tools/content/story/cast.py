"""Reads cast.md: the characters, and their remarks after a level."""
from dataclasses import dataclass

from ..faults import Fault, Faults
from .source import Spoken, Text, read_sections

MOODS = "happy", "calm", "worried", "surprised"
GUEST_CODE = "C"
BIOGRAPHY = {"Role": "role", "Zodiac": "zodiac", "Likes": "likes", "Dislikes": "dislikes", "Motto": "motto",
             "Description": "about"}
OCCASIONS = {"won": "Match3Win", "won-easily": "Match3EasyWin", "won-on-last-move": "Match3LastMoveWin",
             "lost": "Match3Lose", "lost-again": "Match3LosesInRow", "gave-up": "Match3Quit", "played-tip": "TipLevel"}


@dataclass(eq=False)
class Character:
    """A character without a `code` is a guest, or never speaks."""
    key: Text
    id: int
    name: Text
    speaker: Text
    code: Text
    portraits: dict
    picture: Text
    episode: int
    age: int
    biography: dict

    def sprite_name(self, mood):
        return f"{self.code or GUEST_CODE}-{mood.among(self.portraits or MOODS, 'mood')}"


@dataclass
class Cast:
    characters: dict
    remarks: dict

    def speakers(self, guest=None):
        """Returns the characters who may speak, by the names that their lines begin with. `guest` is the guest of the
        episode."""
        return {one.speaker: one for one in self.characters.values() if one.code or one.key == guest}


def _portraits(section):
    """Returns the picture for each mood. "portrait: character/boy" has a picture for all usual moods. "moods: happy
    content, .." lists other moods, or pictures with other names."""
    drawing, moods = section.optional("portrait"), section.optional("moods")
    if not drawing:
        return {}
    pairs = [entry.partition(" ")[::2] for entry in moods.listed()] if moods else zip(MOODS, MOODS)
    return {mood: Text(f"{drawing}-{picture}", drawing.place) for mood, picture in pairs}


def _character(section):
    section.allow("id", "name", "speaker", "code", "portrait", "moods", "picture", "episode", "age", *BIOGRAPHY.values())
    code, portraits = section.optional("code"), _portraits(section)
    if bool(code) != bool(portraits) or (code and (len(code) != 1 or code == GUEST_CODE)):
        raise Fault(f'{section.place}: a speaker needs a "portrait" and a "code", which is one letter other than {GUEST_CODE}')
    return Character(section.name, section.one("id").number(), section.one("name"),
                     section.optional("speaker") or section.one("name"), code, portraits,
                     section.one("picture"), section.one("episode").number(),
                     section.one("age").number(), {field: section.one(name) for field, name in BIOGRAPHY.items()})


def _add_character(section, characters):
    new = _character(section)
    if any(old.key == new.key or old.id == new.id or (new.code and old.code == new.code) for old in characters.values()):
        raise Fault(f"{section.place}: another character has this name, id or code")
    characters[new.key] = new


def _remarks(section):
    section.allow(lines=True)
    for line in section.lines:
        if not isinstance(line, Spoken):
            raise Fault(f"{line.verb.place}: a remark can't have stage lines")
        if line.listener:
            raise Fault(f'{line.listener.place}: remarks are always made to the player; delete "to {line.listener}"')
    return section.lines


def read_cast(path):
    top, cast, faults = read_sections(path), Cast({}, {}), Faults()
    top.allow(parts=["character", "remarks"])
    for section in top.parts:
        with faults:
            if section.kind == "character":
                _add_character(section, cast.characters)
            else:
                cast.remarks[OCCASIONS[section.name.among(OCCASIONS, "occasion")]] = _remarks(section)
    faults.stop_if_any()
    return cast
