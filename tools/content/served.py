"""Checks what the content server serves to events: the game leaves out what it cannot read, and says nothing."""
import json
import re

from .faults import Fault, suggestion
from .jsonfile import JsonFile
from .kinds import enumeration
from .output import files_below

REWARD = re.compile(r'"(RewardType|rewardType|rewardTypeKey)"\s*:\s*"([^"]*)"')
SHEET = re.compile(r'"SheetName"\s*:\s*"([^"]*)"')
KNOWN_SHEET = re.compile(r'"associatedWorksheet"\s*:\s*"([^"]*)"')
NO_REWARD = "None"
# The built-in tables that players have until the sheet comes: a file and the keys that lead to its prizes. They stand in the
# sheet's order.
BUILT_IN = {
    "CarRace": ("templates/contests/rules.json", "components", "CarRaceController", "carRace_Scriptable"),
    "TeamTreasure": ("templates/teamevents/rules.json", "components", "TeamTreasureController", "chests"),
    "EndlessTreasure_MainPanel": ("templates/endless/chains.json", "components", "EndlessTreasureDataHandler", "AllDatas", 0),
    "Playtime": ("collections/daily/PlayTimeSteps.json", "m_timeRewardData"),
    "ChefFortune_MainPanel": ("collections/fortune/main.json", "m_data"),
    "SpinWheel_Free": ("collections/wheels/lucky.json", "m_rewards"),
    "TeamQuest_ChestData": ("collections/TeamQuestData.json", "teamQuestCheckPointRewardDatas"),
    "TeamQuest_FirstRankData": ("collections/TeamQuestData.json", "firstRankRewards"),
    "VipOffer": ("collections/VipOffers.json", "VIPOfferDataList"),
}


def _line(text, found):
    return text.count("\n", 0, found.start()) + 1


def _prizes(node):
    """All "kind amount" below it, in their order."""
    if isinstance(node, dict):
        fields = {key.lower(): value for key, value in node.items()}
        kind = fields.get("itemtype", fields.get("rewardtype"))
        amount = fields.get("amount", fields.get("rewardamount"))
        if isinstance(kind, str) and amount is not None:
            yield f"{kind} {amount}"
            return
    children = node.values() if isinstance(node, dict) else node if isinstance(node, list) else ()
    for child in children:
        yield from _prizes(child)


def _built_in(source, sheet):
    """The file and the prizes of the table that the sheet replaces, if there is one."""
    name, *keys = BUILT_IN.get(sheet, [""])
    if not name or not (source / name).is_file():
        return None, []
    file = JsonFile(source / name)
    table = file.data
    for key in keys:
        if not (key in table if isinstance(table, dict) else table):
            raise Fault(f'{file.path}: "{key}" is missing')
        table = table[key]
    return file.path, list(_prizes(table))


def _differences(source, path):
    """Who changes a prize in only one of its two places would wait for it in vain."""
    text = path.read_text(encoding="utf-8")
    for sheet, content in zip(SHEET.finditer(text), json.loads(text)):
        other, built_in = _built_in(source, sheet[1])
        served = list(_prizes(content["Data"]))
        if other and len(served) != len(built_in):
            yield f"{path}:{_line(text, sheet)}: {sheet[1]}: {len(served)} prizes here, but {len(built_in)} in {other}; players get these"
            continue
        for row, here, there in zip(REWARD.finditer(text, sheet.end()), served, built_in):
            if here != there:
                yield f"{path}:{_line(text, row)}: {sheet[1]}: {here} here, but {there} in {other}; players get this one"


def _faults_in(path, sheets, rewards):
    text = path.read_text(encoding="utf-8")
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
    sheets = set(KNOWN_SHEET.findall(events.read_text(encoding="utf-8"))) if events.is_file() else ()
    rewards = enumeration("core/items/RewardableItemEnum.h", "RewardableItemEnum").keys() - {NO_REWARD}
    faults = [fault for path in files_below(source / "server") if path.suffix == ".json" for fault in _faults_in(path, sheets, rewards)]
    # Other groups of players may get other prizes.
    file = source / "server/tandrel/tilvessa/android/a/AllEventRewardFile.json"
    if not faults and file.is_file():
        faults = list(_differences(source, file))
    if faults:
        raise Fault("\n".join(faults))
