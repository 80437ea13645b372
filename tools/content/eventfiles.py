"""Makes the content server's files about events from the game's own tables, so that nobody has to write the same prizes
twice."""
import json

from .faults import Fault
from .jsonfile import JsonFile
from .output import files_below

FOLDER = "tandrel/tilvessa/android/a"
PRIZES = f"{FOLDER}/AllEventRewardFile.json"
SESSION_TIMES = f"{FOLDER}/Session_Time_Wise_Event.json"
SCHEDULES = "collections/schedules"


def _rows(items, kind="RewardType", amount="RewardAmount", **place):
    return [{**place, kind: item["itemType"], amount: item["amount"]} for item in items]


def _race(rules):
    return [row for rank in rules["components"]["CarRaceController"]["carRace_Scriptable"]["CarRaceRankDataList"]
            for row in _rows(rank["RewardsList"], Rank=rank["Rank"])]


def _treasure(rules):
    return [row for rank, chest in enumerate(rules["components"]["TeamTreasureController"]["chests"], 1)
            for row in _rows(chest["ContainsRewards"]["items"], Rank=rank, Target=chest["GoalScore"])]


def _update(window):
    return _rows(window["components"]["UpdateClaimPopup"]["m_itemAmountPairs"])


def _cafe(book):
    return [row for step in [book["initialSeasonPassRewardTargetData"], *book["seasonPassRewardTargetDatas"]]
            for track in step["seasonPassRewardDatas"]
            for row in _rows(track["reward"]["giveRewards"], Index=step["passRewardId"], PassRewardTarget=step["passRewardTarget"],
                             SeasonPassState=track["seasonPassState"])]


def _endless(chains):
    return [row for card in chains["components"]["EndlessTreasureDataHandler"]["AllDatas"][0]["AllSaleOfferData"]
            for row in _rows(card["giveRewards"], OfferIndex=card["offerIndex"], OfferType=card["offerType"],
                             BundleName=card.get("bundleName", "NoBundle"))]


def _harvest(track):
    return [row for cell in track["MyHarvestData"]
            for row in _rows(cell["NormalRewardData"], Index=cell["index"], RewardCellTarget=cell["RewardCellTarget"],
                             HarvestType="BoosterHarvest")]


def _playtime(steps):
    return [{"list": _rows(step["itemAmountPair"], "rewardType", "rewardAmount", index=index, timeInMinutes=step["timeInMinutes"],
                           showInMinutes=step["showInMinutes"])} for index, step in enumerate(steps["m_timeRewardData"])]


def _fortune(track):
    return [row for chest in track["m_data"]
            for row in _rows(chest["item"], ChestNo=chest["chestNo"], TargetCapCount=chest["targetAmount"])]


def _wheel(wheel):
    return [row for index, slot in enumerate(wheel["m_rewards"])
            for row in _rows([slot["reward"]], index=index, Probability=slot["rewardPercentage"])]


def _team_chests(quest):
    return [row for chest in quest["teamQuestCheckPointRewardDatas"] for row in _rows(chest["rewardsOfChest"], GoalToReach=chest["goalToReach"])]


def _vip(offers):
    return [row for offer in offers["VIPOfferDataList"]
            for kind, items in (("PurchaseRewards", "onPurchaseRewards"), ("DailyRewards", "dailyRewards"))
            for row in _rows(offer[items], offerType=offer["offerType"], offerLastDays=offer["offerLastDays"], VIPType=kind)]


def _hunt(week):
    return [{"dataIndex": index, "targetAmount": hunt["targetAmount"], "huntType": hunt["huntType"],
             "rewardTypeKey": prize["RewardKey"], "rewardAmount": prize["RewardAmount"]}
            for index, hunt in enumerate(week["MyHuntData"]) for prize in hunt["RewardData"]]


SHEETS = {
    "CarRace": ("templates/contests/rules.json", _race),
    "TeamTreasure": ("templates/teamevents/rules.json", _treasure),
    "UpdateVersion": ("templates/Popups/UpdateClaimPopup.json", _update),
    "CookPass_MainPanel": ("collections/passes/Cafe.json", _cafe),
    "EndlessTreasure_MainPanel": ("templates/endless/chains.json", _endless),
    "DishHarvest_MainPanel": ("collections/HarvestDataFile.json", _harvest),
    "Playtime": ("collections/daily/PlayTimeSteps.json", _playtime),
    "ChefFortune_MainPanel": ("collections/fortune/main.json", _fortune),
    "SpinWheel_Free": ("collections/wheels/lucky.json", _wheel),
    "TeamQuest_ChestData": ("collections/TeamQuestData.json", _team_chests),
    "TeamQuest_FirstRankData": ("collections/TeamQuestData.json", lambda quest: _rows(quest["firstRankRewards"])),
    "VipOffer": ("collections/VipOffers.json", _vip),
    "WeeklyHunt_0": ("collections/hunts/odd-week.json", _hunt),
    "WeeklyHunt_1": ("collections/hunts/even-week.json", _hunt),
}
SOURCES = SCHEDULES, *sorted({table for table, _ in SHEETS.values()})


def _sheet(file, make):
    try:
        return make(file.data)
    except (KeyError, TypeError, AttributeError) as lack:
        raise Fault(f"{file.path}: the server's prizes are made from this file, but {lack} is missing") from None


def _session_times(schedules):
    """Lists the events that appear only some minutes after the one before them, in this order."""
    waiting = sorted((file for file in schedules if "ActivateTime" in file), key=lambda file: (file["Priority"], file["EventName"]))
    return [{"Index": index, "EventName": file["EventName"], "Time": file["ActivateTime"], "Priority": file["Priority"]}
            for index, file in enumerate(waiting)]


def _text(rows):
    return ("[\n" + ",\n".join(map(json.dumps, rows)) + "\n]\n").encode()


def event_files(source):
    """Makes a sheet for each event. If an author has written such a sheet or file in content/server/, that one is taken
    instead."""
    written = source / "server" / PRIZES
    own = json.loads(written.read_text(encoding="utf-8")) if written.is_file() else []
    taken = {sheet["SheetName"] for sheet in own}
    sheets = [{"SheetName": name, "Data": _sheet(JsonFile(source / table), make)} for name, (table, make) in SHEETS.items()
              if name not in taken and (source / table).is_file()] + own
    files = {PRIZES: _text(sheets)} if sheets else {}
    times = _session_times([JsonFile(file).data for file in files_below(source / SCHEDULES)])
    if times and not (source / "server" / SESSION_TIMES).is_file():
        files[SESSION_TIMES] = _text(times)
    return files
