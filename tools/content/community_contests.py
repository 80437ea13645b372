"""The seeded players' points in the team tournament and the team treasure.

They carry no date, so they count in every period. The totals leave the outcome to the one real player: whichever large
team he joins, a few evenings' wins lift it among the first three, and open the last chest.
"""
import random

LARGE_TEAM = 10
# Of the large teams, in their order.
TOURNAMENT_TOTALS = (173, 191, 185, 169, 176, 156, 196, 152, 166, 159, 181, 162)
TREASURE_TOTALS = (276, 268, 282, 272, 265)
POINTS_EACH_IN_SMALL_TEAMS = 9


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
        if len(members) >= LARGE_TEAM:
            tournament = TOURNAMENT_TOTALS[large % len(TOURNAMENT_TOTALS)]
            treasure = TREASURE_TOTALS[large % len(TREASURE_TOTALS)]
            large += 1
        _deal(members, "TrmScrore", tournament)
        _deal(members, "TeamTrmScore", treasure)
        team["TrmScore"] = tournament
