"""Who stands where while the lines of one dialogue are spoken."""
from dataclasses import dataclass

from .source import Text

LEFT, RIGHT = "Left", "Right"
HEROINE_CODE = "D"
PET_NAME = "[CatName]"
PET_MARK = "character_19_name"
LISTENING = Text("calm", "")


@dataclass
class Line:
    character: object
    mood: Text
    term: str
    emotion: str = ""
    suspense: bool = False


def _own_side(character):
    """The heroine is always at the left and the guest at the right."""
    return LEFT if character.code == HEROINE_CODE else None if character.code else RIGHT


def _free_side(stage, coming, last_speaker):
    """The side of whoever is needed last; who has just spoken stays to hear the answer."""
    def need(side):
        if side not in stage:
            return len(coming) + 1, side == RIGHT
        character = stage[side][0]
        return coming.index(character) if character in coming else len(coming), character is not last_speaker

    return max((RIGHT, LEFT), key=need)


def _speaker(side, character, mood):
    return {"speakerName": PET_MARK if character.name == PET_NAME else "", "spriteName": character.sprite_name(mood),
            "speakerId": character.key, "side": side, "DeleteEmotionTemplate": True}


def speeches(lines):
    """The heroine listens from the start; others come as they speak."""
    speakers = [line.character for line in lines]
    listener = next((one for one in speakers if one is not speakers[0]), None)
    is_there_already = listener and listener.code == HEROINE_CODE
    stage = {LEFT: (listener, LISTENING)} if is_there_already else {}
    for index, line in enumerate(lines):
        side = next((side for side, (character, _) in stage.items() if character is line.character), None)
        side = side or _own_side(line.character) or _free_side(stage, speakers[index:], speakers[index - 1])
        stage[side] = line.character, line.mood
        shown = {side: _speaker(side, *standing) for side, standing in stage.items()}
        if line.emotion:
            shown[side].update(emotionTemplateName=line.emotion, DeleteEmotionTemplate=False)
        yield {"order": index + 1, "text": line.term, "side": side, "speakersList": list(shown.values()),
               "suspenseSpriteName": "suspense" if line.suspense else ""}


def beside_news(speechs, new_thing):
    """The same talk where the room has just changed: the first line is spoken by one alone, away from the new thing."""
    first = speechs[0]
    if first["side"] == new_thing:
        for placed in speechs + [speaker for speech in speechs for speaker in speech["speakersList"]]:
            placed["side"] = LEFT if placed["side"] == RIGHT else RIGHT
    first["speakersList"] = [speaker for speaker in first["speakersList"] if speaker["side"] == first["side"]]
    first["IsBesideNews"] = True
    return speechs
