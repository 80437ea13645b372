"""Checks the files that the content server offers for events. The game itself skips whatever it can't read there,
without a message."""
import json
import re

from .faults import Fault, suggestion, text_of
from .kinds import enumeration
from .output import files_below

REWARD = re.compile(r'"(RewardType|rewardType|rewardTypeKey)"\s*:\s*"([^"]*)"')
SHEET = re.compile(r'"SheetName"\s*:\s*"([^"]*)"')
KNOWN_SHEET = re.compile(r'"associatedWorksheet"\s*:\s*"([^"]*)"')
NO_REWARD = "None"


def _line(text, found):
    return text.count("\n", 0, found.start()) + 1


def _faults_in(path, sheets, rewards):
    text = text_of(path)
    try:
        json.loads(text)
    except json.JSONDecodeError as error:
        yield f"{path}:{error.lineno}: {error.msg}"
        return
    for found in REWARD.finditer(text):
        if found[2] not in rewards:
            yield f'{path}:{_line(text, found)}: {found[1]}: there is no prize "{found[2]}"{suggestion(found[2], rewards)}'
    for found in SHEET.finditer(text):
        if sheets and found[1] not in sheets:
            yield f'{path}:{_line(text, found)}: SheetName: no event reads a sheet "{found[1]}"{suggestion(found[1], sheets)}'


def check_served(source):
    events = source / "templates/events/data.json"
    sheets = set(KNOWN_SHEET.findall(text_of(events))) if events.is_file() else ()
    rewards = enumeration("core/items/RewardableItemEnum.h", "RewardableItemEnum").keys() - {NO_REWARD}
    faults = [fault for path in files_below(source / "server") if path.suffix == ".json" for fault in _faults_in(path, sheets, rewards)]
    if faults:
        raise Fault("\n".join(faults))
