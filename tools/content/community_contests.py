"""Makes up what the invented players have done for their teams: points in the tournament and the treasure hunt, and
finished quests.

These points and quests have no date, so they count in every round of the event. The totals leave the outcome to the
one real player. Whichever large team that player joins, winning on a few evenings lifts the team into the first three
places and opens the last chest. In the team quest, the player's first finished quest opens two chests, and a busy week
opens the third.
"""
import json
import random

MIN_LARGE_TEAM = 10
# The totals of the large teams, in the order of the teams.
TOURNAMENT_TOTALS = (173, 191, 185, 169, 176, 156, 196, 152, 166, 159, 181, 162)
TREASURE_TOTALS = (276, 268, 282, 272, 265)
POINTS_EACH_IN_SMALL_TEAMS = 9
# There are as many quests in content/collections/TeamQuestData.json. The players of a team finish each of them once, so
# most of the places in it stay free.
QUESTS = 12
MIN_QUEST_TEAM, MAX_FINISHERS, PLAYERS_ON_A_QUEST = 5, 7, 4


def _deal(members, field, total):
    """Distributes the points of a team: a few members have many, most have some, and a few have hardly any."""
    weights = [0.1 + random.Random(field + member["ID"]).random() ** 1.5 for member in members]
    points = [int(total * weight / sum(weights)) for weight in weights]
    for place in range(total - sum(points)):
        points[place] += 1
    for member, own in zip(members, points):
        member[field] = own


def deal_contest_scores(teams, players):
    large = 0
    for team in teams:
        members = [player for player in players if player["TeamID"] == team["TeamID"]]
        tournament = treasure = POINTS_EACH_IN_SMALL_TEAMS * len(members)
        if len(members) >= MIN_LARGE_TEAM:
            tournament = TOURNAMENT_TOTALS[large % len(TOURNAMENT_TOTALS)]
            treasure = TREASURE_TOTALS[large % len(TREASURE_TOTALS)]
            large += 1
        _deal(members, "TrmScrore", tournament)
        _deal(members, "TeamTrmScore", treasure)
        team["TrmScore"] = tournament


def _quest_record(team_id, done, active):
    return json.dumps({"EventStartDate": 0, "currentTeamID": team_id, "EventFinishedDate": 0, "myDoneTasks": done,
                       "myActiveTask": active, "myActiveTaskProgress": [], "myRewardCollectedIds": done,
                       "myRewardsToCollectIds": []}, separators=(",", ":"))


def deal_quests(teams, players):
    names = [f"TeamQuest_{number + 1}" for number in range(QUESTS)]
    for team in teams:
        members = [player for player in players if player["TeamID"] == team["TeamID"]]
        if len(members) < MIN_QUEST_TEAM:
            continue
        random.Random(team["TeamName"]).shuffle(members)
        busy = members[:MAX_FINISHERS]
        for place, member in enumerate(busy):
            member["TeamQuestPrefsDatastring"] = _quest_record(team["TeamID"], names[place::len(busy)], "")
        for place, member in enumerate(members[len(busy):][:PLAYERS_ON_A_QUEST]):
            member["TeamQuestPrefsDatastring"] = _quest_record(team["TeamID"], [], names[place * 3])
