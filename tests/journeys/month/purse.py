"""Prints where players' coins came from and where they went.

Usage: purse.py FOLDER..   Each folder holds the `books.txt` of one simulated player.
"""

import sys
from collections import Counter
from pathlib import Path

PRICE_OF_MORE_MOVES = 900
# After this day, the simulated player buys coins and goes on with another device.
LAST_DAY = 30

# Each row has the popups, and the buttons of the main screen, where the player got those coins. Any other place gets a
# row of its own.
COMES_FROM = {
    'won levels': 'LevelSuccessPopup level',
    "episodes' ends, story gifts": 'MansionEpisodeCompletePopup TasksPopup tasks',
    # A row with zeros shows a prize that no player has won.
    'race': 'CarRacePlayAreaPopup raceButton',
    'duel': 'DavazuzevIveza_PlayerAreaPopup duelButton',
    'league': 'StarLeaguePlayAreaPopup leagueButton',
    'blast fever': 'BlastFeverPlayAreaPopup blastButton',
    'spring season': 'SpringSeasonPlayAreaPopUp springButton',
    'lava quest': 'FrozenQuestResultPopUp FrozenQuestMainPopUp lavaButton',
    "team's treasure": 'TeamTreasureMainPopUp treasureButton',
    "team's tournament": 'TeamTournamentMainPopUp tournamentButton',
    "team's quest": 'TeamQuestMainPopUp teamQuestButton',
    "passes' free rows": 'SeasonPassUIPanel passButton',
    'calendar, daily tasks, play time, coming back':
        'DailyRewardInitilizer dockCalendar DailyTaskMaster dockTasks PlayTimeRewardController dockPlayTime '
        'WelcomebackPopup',
    'harvest, wheel, missions, hunt, hat, treasure':
        'BoosterHarvestPopUp harvestButton JackpotSpinerPopUp wheelButton GranyMissionPopUp granny DailyHuntPopUp '
        'huntButton SecretHatPlayAreaPopUp hatButton EndlessTreasureController endlessButton HenryFortuneMainPopUp '
        'fortuneButton',
    'achievements': 'AchievementPopup dockTrophies',
}
GOES_TO = {
    'more moves': 'OutOfMovePopUp',
    'boosters': 'BoosterPurchasePopup LevelEnterPopup',
    'further duels': 'DavazuzevIveza_PlayerAreaPopup',
    'lives': 'LivesPopup',
    'finishing a timed task': 'TimedTaskPopup',
}


class Purse:
    def __init__(self, folder):
        self.earned = Counter()
        self.spent = Counter()
        self.evenings = []
        self.level = 0
        for line in (Path(folder) / 'books.txt').read_text().splitlines():
            day, coins, place = line.split(' ', 2)
            if int(day) <= LAST_DAY:
                self.book(int(coins), place)

    def book(self, coins, place):
        if place.startswith('= level '):
            self.evenings.append(coins)
            self.level = int(place.split()[-1])
        elif coins > 0:
            self.earned[row_of(place, COMES_FROM)] += coins
        else:
            self.spent[row_of(place, GOES_TO)] -= coins


def row_of(place, rows):
    # "granny/face" is a button inside "granny".
    name = place.split('/')[0]
    return next((row for row, places in rows.items() if name in places.split()), place)


def print_row(name, values):
    print(f'{name:48}' + ''.join(f'{value:>9,}' for value in values))


def print_side(heading, rows, purses, sides):
    print(heading)
    others = sorted(set().union(*sides) - set(rows))
    for row in [*rows, *others]:
        print_row('  ' + row, [side[row] for side in sides])
    print_row('  per day', [round(side.total() / len(purse.evenings)) for purse, side in zip(purses, sides)])


def main(folders):
    purses = [Purse(folder) for folder in folders]
    print(f'{"":48}' + ''.join(f'{Path(folder).name:>9}' for folder in folders))
    print_side('Comes from', COMES_FROM, purses, [purse.earned for purse in purses])
    print_side('Goes to', GOES_TO, purses, [purse.spent for purse in purses])
    print_row('Left on the last evening', [purse.evenings[-1] for purse in purses])
    print_row(f'Evenings with less than {PRICE_OF_MORE_MOVES} coins',
              [sum(coins < PRICE_OF_MORE_MOVES for coins in purse.evenings) for purse in purses])
    print_row('Level', [purse.level for purse in purses])


if __name__ == '__main__':
    main(sys.argv[1:])
