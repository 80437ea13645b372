"""What the seeded players have done for their teams: points in the tournament and the treasure, and finished quests.

None of it carries a date, so it counts in every period. The totals leave the outcome to the one real player: whichever
large team he joins, a few evenings' wins lift it among the first three, and open the last chest. In the team quest his
first finished quest opens two chests, and a keen week the third.
"""
import json
import random

MIN_LARGE_TEAM = 10
# Of the large teams, in their order.
TOURNAMENT_TOTALS = (173, 191, 185, 169, 176, 156, 196, 152, 166, 159, 181, 162)
TREASURE_TOTALS = (276, 268, 282, 272, 265)
POINTS_EACH_IN_SMALL_TEAMS = 9
# Those of content/collections/TeamQuestData.json. Each is finished once in a team, so most of its places are free.
QUESTS = 12
MIN_QUEST_TEAM, MAX_FINISHERS, PLAYERS_ON_A_QUEST = 5, 7, 4


def _deal(members, field, total):
    """A few keen players, many casual ones and some who have hardly begun."""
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
