"""Makes the invented players and teams that a new database starts with, from content/community/village.md."""
import json
import random
import re

from .community_contests import deal_contest_scores, deal_quests
from .faults import Fault, text_of

ROOT = "FBLeaderBoardNew/LeaderBoard"
# Real players need neighbours in the leaderboard of their country. So of ten invented players, two live in the United
# States, where devices without a region count as being, and two live in the countries of the game's other languages.
DEFAULT_HOME, EVERY_NTH_AT_HOME = "United States", 5
HOMES = ["Germany", "Spain", "France", "Italy", "Japan", "South Korea", "Netherlands", "Brazil", "Russia", "Turkey", "China",
         "Hong Kong SAR China", "United Kingdom"]
# Real ids are counted upwards, and will never reach these.
FIRST_PLAYER_ID, FIRST_TEAM_ID = 90_000_001, 80_000_001
LAST_UPDATE = 1_748_736_000
TICKS_OF_2025, TICKS_PER_DAY = 638_712_864_000_000_000, 864_000_000_000
AVATARS, FRAMES, TEAM_ICONS, ZODIAC_SIGNS = 20, 12, 24, 12
# The numbers of the avatars that show women, men and old people. All others are animals, and suit everybody.
# "NameFaces" in templates/APIHandler.json says the same for the names that the game makes up.
WOMEN, MEN, OLD = {1, 3, 5, 7, 8, 10, 12, 13, 15}, {2, 4, 6, 9, 11, 14}, {4, 8, 14, 15}
# The avatars that don't suit the players in each row of "Who they are" in village.md.
CANNOT_BE = {"women": MEN, "men": WOMEN, "grandmothers": MEN | WOMEN - OLD, "grandfathers": WOMEN | MEN - OLD, "old": (WOMEN | MEN) - OLD,
             "young": OLD | {11}}
# By a team's place in the file: how many members it has, and the level that it requires. Team events need teams with
# ten members or more.
LARGE_TEAMS = {0: (24, 10), 1: (16, 30), 2: (20, 50), 3: (14, 10), 4: (12, 10), 6: (11, 70), 8: (30, 40), 11: (12, 60), 13: (10, 10),
               14: (10, 90), 19: (10, 20), 29: (10, 10)}
PRIVATE_TEAMS = (5, 11, 14, 17, 23)
SMALL_TEAM_SIZES, SMALL_TEAM_LEVELS = (4, 3, 6, 1, 2, 5, 3), (10, 20, 30, 15, 50)
MEMBERS_FOR_CO_LEADER, EVERY_NTH_ALONE, LONGEST_NAME = 10, 8, 12
PASS_KEYS = 60

EMPTY_PLAYER = {
    **dict.fromkeys("""EmailId TeamID FBUserID FBDisplayName FBProfilePicUrl TeamQuestPrefsDatastring GoogleProfileUrl
        ViewedUsers SeasonPassStartTime SeasonPassCompletedTime vipOfferPlayerDataKeyNew AchievementDataKey ProgressDictKey
        ProgressDateDictKey BoosterDishHarvestPurchaseDate SpoonDishHarvestPurchaseDate ChefFortuneData
        cookingHarvestSaveData BonusLevelDataKey""".split(), ""),
    **dict.fromkeys("""TrmScrore TrmScoreDate TeamTrmScore TeamTrmScoreDate KeyLeagueScore SpringScore LikeScore CarRaceScore
        DavazuzevIvezaScore BonusLevelScore SeasonPassCollectedKeyCount HarvestCurrentProgress HarvestActiveCellID
        BoosterHarvestActiveCellID SpoonHarvestActiveCellID BonusLevelEndOnRound GlobalLifeTime TeamLifeTime
        PlaymateLifeTime CardFound SetCompleted""".split(), 0),
    **dict.fromkeys("IsSelectFBPhoto IsAllLevelCompleted IsNoADPurchase".split(), False),
    "IsActive": True, "LastUpdateTime": LAST_UPDATE}


def _section(file, title):
    found = re.search(rf"^## {title}\n(.*?)(?=^## |\Z)", text_of(file), re.M | re.S)
    if not found:
        raise Fault(f'{file}: there is no section "{title}"')
    return [line for line in found[1].splitlines() if line.strip()]


def _highest_level(source):
    """Returns the level of a player who has won all levels."""
    return max((int(file.stem.partition("-")[2]) for file in source.glob("levels/*-*.txt")), default=99) + 1


class Looks:
    """Makes a player's name, slogan, avatar and gender fit together."""

    def __init__(self, file):
        rows = (line.partition(": ") for line in _section(file, "Who they are") if ": " in line)
        # Names also count in the shorter form that `_with_namesakes` gives them.
        self._cannot_be = {told: CANNOT_BE[kind] for kind, _, listed in rows for words in listed.split(", ")
                           for told in (words, words[:LONGEST_NAME - 3])}

    def faces(self, player):
        told = player["DisplayName"], player["DisplayName"].rstrip("0123456789"), player["Slogan"]
        return set(range(1, AVATARS + 1)).difference(*(self._cannot_be.get(words, ()) for words in told))

    def choose_slogan(self, player, slogans):
        """Changes the slogan if no person fits both the name and the slogan, such as a father who is "Grandma of
        six"."""
        while not self.faces(player) & (WOMEN | MEN):
            player["Slogan"] = slogans[(slogans.index(player["Slogan"]) + 1) % len(slogans)]

    def choose_face(self, player, worn=()):
        """Chooses an avatar that suits the player. `worn` lists the avatars of others: the rarest of those is taken,
        and of equally rare ones the next after the player's own."""
        own = player["AvtarPic"]
        player["AvtarPic"] = min(self.faces(player), key=lambda face: (worn.count(face), (face - own) % AVATARS))

    def choose_gender(self, player):
        people = {player["AvtarPic"]} & (WOMEN | MEN) or self.faces(player) & (WOMEN | MEN)
        if player["Gender"] and (people <= WOMEN or people <= MEN):
            player["Gender"] = "Female" if people <= WOMEN else "Male"


def _country(number, country):
    turn, place = divmod(number, EVERY_NTH_AT_HOME)
    return DEFAULT_HOME if place == 0 else HOMES[turn % len(HOMES)] if place == 1 else country


def _player(number, name, country, slogans, highest):
    # The name is the seed. So a new player in the file doesn't change the levels and avatars of the others.
    chance = random.Random(name)
    level = 5 + round((highest - 5) * chance.random() ** 2)
    return {**EMPTY_PLAYER, "ID": str(FIRST_PLAYER_ID + number), "DisplayName": name,
            "Country": _country(number, country), "Slogan": chance.choice(slogans),
            "ReachLevel": level, "ReachTruck": min(6, 1 + level // 20), "MaxWinStreak": chance.randint(2, 4 + level // 10),
            "Help": chance.randint(0, level * 2), "Request": chance.randint(0, level * 2),
            "AvtarPic": chance.randint(1, AVATARS),
            "AvtarFrame": chance.randrange(FRAMES), "Gender": chance.choice(["", "Male", "Female"]),
            "ZodiacSigns": chance.randint(0, ZODIAC_SIGNS), "IsPurchasedCookPass": chance.random() < 0.1,
            "IsVIP": chance.random() < 0.1, "SinceLoginDate": TICKS_OF_2025 + (150 - level // 2) * TICKS_PER_DAY,
            **_season_pass(chance, level)}


def _season_pass(chance, level):
    # All these passes began in December 2025. The leaderboard of the pass lists players whose pass began in this month or
    # the two before it. Since March 2026 it adds some of the invented players only if it would have few rows otherwise.
    keys = chance.randint(0, min(PASS_KEYS + 25, level))
    completed = f"12/{chance.randint(12, 28)}/2025 {chance.randint(10, 22)}:30:00" if keys >= PASS_KEYS else ""
    return {"SeasonPassCollectedKeyCount": keys, "SeasonPassStartTime": "12/08/2025 00:00:00", "SeasonPassCompletedTime": completed}


def _size_and_level(number):
    return LARGE_TEAMS.get(number, (SMALL_TEAM_SIZES[number % len(SMALL_TEAM_SIZES)], SMALL_TEAM_LEVELS[number % len(SMALL_TEAM_LEVELS)]))


def _with_namesakes(people, count):
    """Returns these people and as many more as are needed. The additional ones look like players whose nickname was
    taken, and who have added a number to it."""
    more = [people[number * 7 % len(people)] for number in range(max(0, count - len(people)))]
    return people + [(f"{name.rstrip('0123456789')[:LONGEST_NAME - 3]}{101 + number}", country) for number, (name, country) in enumerate(more)]


def _vary_avatars(members, looks):
    """Gives the members of a team different avatars, as far as there are enough. Nobody gets avatar 1, because that is
    a new player's own."""
    worn = [1] * len(members)
    # Members with the smallest choice of avatars come first.
    for member in sorted(members, key=lambda member: len(looks.faces(member))):
        looks.choose_face(member, worn)
        worn.append(member["AvtarPic"])


def _team(number, name, slogan, members, highest, looks):
    team_id = str(FIRST_TEAM_ID + number)
    required = _size_and_level(number)[1]
    for member in members:
        if member["ReachLevel"] < required:
            member["ReachLevel"] = required + member["ReachLevel"] * (highest - required) // highest
    members = sorted(members, key=lambda member: -member["ReachLevel"])
    _vary_avatars(members, looks)
    for member in members:
        member["TeamID"] = team_id
    return {"TeamID": team_id, "TeamName": name, "TeamDESC": slogan, "Leader": members[0]["ID"],
            "CoLeader": members[1]["ID"] if len(members) >= MEMBERS_FOR_CO_LEADER else "",
            "Member": len(members), "TeamUserIDs": ",".join(member["ID"] for member in members),
            "Country": members[0]["Country"], "TeamIcon": 1 + number % TEAM_ICONS,
            "TeamType": "Private" if number in PRIVATE_TEAMS else "Public", "RequiredLevel": required,
            "TeamScore": sum(member["ReachLevel"] for member in members), "Help": sum(member["Help"] for member in members),
            "TeamRequest": 0, "TrmScore": 0, "LastUpdateTime": LAST_UPDATE}


def community_files(source):
    file = source / "community/village.md"
    if not file.exists():
        return {}
    slogans = _section(file, "Player slogans")
    people = [(name.strip(), country) for country, _, names in (line.partition(":") for line in _section(file, "Nicknames"))
              for name in names.split(",")]
    clubs = [[part.strip() for part in line.split("|")] for line in _section(file, "Teams")]
    sizes = [_size_and_level(number)[0] for number in range(len(clubs))]
    people = _with_namesakes(people, sum(sizes) * EVERY_NTH_ALONE // (EVERY_NTH_ALONE - 1) + 1)
    highest = _highest_level(source)
    players = [_player(number, name, country, slogans, highest) for number, (name, country) in enumerate(people)]
    looks = Looks(file)
    for player in players:
        looks.choose_slogan(player, slogans)
        looks.choose_face(player)
    # Every eighth player is still looking for a team. The others join the teams in turn, so that each team has members
    # from many countries.
    joiners = [player for number, player in enumerate(players) if number % EVERY_NTH_ALONE != 3]
    seats = [number for turn in range(max(sizes)) for number, size in enumerate(sizes) if turn < size]
    teams = [_team(number, name, slogan, [player for player, seat in zip(joiners, seats) if seat == number], highest, looks)
             for number, (name, slogan) in enumerate(clubs)]
    for player in players:
        looks.choose_gender(player)
    deal_contest_scores(teams, players)
    deal_quests(teams, players)
    documents = {**{f"{ROOT}/LBData/{player['ID']}": player for player in players},
                 **{f"{ROOT}/LBTeam/{team['TeamID']}": team for team in teams}}
    lines = (f"{json.dumps(path)}:{json.dumps(fields, separators=(',', ':'))}" for path, fields in documents.items())
    return {"community/village.json": ("{" + ",\n".join(lines) + "}\n").encode()}
