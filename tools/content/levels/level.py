"""Turns the text of one level into the record that the game loads."""
import re
from collections import Counter

from ..faults import Fault
from ..story.source import Text
from . import blocks, lessons
from .kinds import COLOURS, DROPS, GOALS, LEAVE_AT_EXITS, OBSTACLES, goal_share
from .source import HOLE, square

LEVELS_TO_A_BACKDROP = 5
COLOUR_WEIGHT = 100
NO_LIMIT = -1
MAX_MOVES = 99
BALLOONS = "balloonSpawnPoint"
BELTS = {"TransporterObstacleUp": (0, 1), "TransporterObstacleRight": (1, 0), "TransporterObstacleDown": (0, -1),
         "TransporterObstacleLeft": (-1, 0)}


class Level:
    def __init__(self, source, legend):
        self.source = source
        own = {sign: self._checked_key(sign, words) for sign, *words in source.all("key")}
        self._pictures = [(source.picture(0), {**legend["pieces"], **own}), (source.picture(1), legend["floor"])]
        for picture, signs in self._pictures:
            for sign in picture.values():
                if sign not in (HOLE, ".") and sign not in signs:
                    raise Fault(f'{sign.place}: unknown sign "{sign}"; legend.txt has them, or a line "key {sign} .."')
        pieces = self._pictures[0][0]
        self.width, self.height = (1 + max(axis) for axis in zip(*pieces))
        self._things = {at: self._things_at(at) for at, sign in pieces.items() if sign != HOLE}
        self._blocks = [block for picture in self._pictures for block in blocks.find(*picture)]
        self._never_freed = {(block.record["x"] + across, block.record["y"] - down) for block in self._blocks
                             if block.record.get("SquareGroupBlockType") == blocks.BLOCKS["BigPenguin"]
                             for across in range(block.size[0]) for down in range(block.size[1])}
        self._portals = [((x + n, y), (to_x + n, to_y)) for start, end, count in self._lines("portals", "0,0 5,6 4")
                         for (x, y), (to_x, to_y) in [(square(start), square(end))] for n in range(count.number())]
        self._feeds = [(kind.among({**DROPS, **OBSTACLES}, "kind"), [Text(x, columns.place).number() for x in columns.split(",")],
                        every.number(), most.number())
                       for kind, columns, _, every, _, most in self._lines("feed", "BlueCup 2,6 every 3 most 8")]

    def _lines(self, word, example):
        for words in self.source.all(word):
            if len(words) != len(example.split()):
                raise Fault(f'{self.source.place_of(word)}: must read like "{word} {example}"')
            yield words

    @staticmethod
    def _checked_key(sign, words):
        if not words:
            raise Fault(f'{sign.place}: must read like "key A milk 6" or "key A SimpleBox2"')
        if words[0] not in blocks.MAKERS:
            known = {**DROPS, **OBSTACLES, BALLOONS: 0}
            for word in words:
                word.among(known if len(words) > 1 else {**known, **blocks.MAKERS}, "kind")
        return words

    def squares_of(self, signs):
        """Returns the squares with these signs. A sign that is in the floor's picture is only looked for there."""
        (pieces, _), (floor, _) = self._pictures
        return [at for sign in signs for at, found in (floor if sign in floor.values() else pieces).items()
                if found == sign]

    def _moves(self):
        moves = self.source.word("moves")
        if not 0 < moves.number() <= MAX_MOVES:
            raise Fault(f"{moves.place}: a level must have 1 to {MAX_MOVES} moves, not {moves}")
        return moves.number()

    def _check_wins(self):
        for share, *_ in self.source.all("wins"):
            least, _, most = share.partition("-")
            if not (least.isdecimal() and most.isdecimal() and int(least) <= int(most) <= 100):
                raise Fault(f'{share.place}: must read like "wins 60-72", out of 100 plays')

    def record(self):
        self._check_wins()
        letters = self.source.word("colours")
        colours = [COLOURS[Text(letter, letters.place).among(COLOURS, "colour")] for letter in letters]
        record = {
            "boardWidth": self.width, "boardHeight": self.height, "totalMoves": self._moves(),
            "rewardStar": 1, "bgId": (self.source.number - 1) // LEVELS_TO_A_BACKDROP,
            "numberOfDrop": {"dropItemTypes": colours, "dropPosibility": [COLOUR_WEIGHT] * len(colours)},
            "targetItems": self._goals(), "limitBoardItemData": self._limits(), "multiBoardBase": self._areas(),
            "candyPortalData": [{"inX": x, "inY": y, "outX": to_x, "outY": to_y}
                                for (x, y), (to_x, to_y) in self._portals],
            "transporterObstaclePortals": self._belt_ends(), "tutorialBaseData": lessons.steps(self)}
        if record["tutorialBaseData"]:
            record["tutorialMaxLevelNumber"] = self.source.number + 1
        for block in self._blocks:
            record.setdefault(block.list, []).append(block.record)
        record["squaresItem"] = [self._square(x, y) for y in range(self.height) for x in range(self.width)]
        return {name: value for name, value in record.items() if value not in ([], {})}

    def _things_at(self, at):
        (pieces, piece_legend), (floor, floor_legend) = self._pictures
        things = piece_legend[pieces[at]]
        if things[0] in blocks.MAKERS:
            things = []
        under = [] if floor.get(at, ".") == "." else floor_legend[floor[at]]
        return things + [thing for thing in under if thing != "lolly"]

    def _supply(self):
        supply = Counter()
        for things in self._things.values():
            for goal, share in map(goal_share, things):
                supply[goal] += share
        for block in self._blocks:
            supply.update(block.gives)
        supply["BackCarpet"] = len(self._things) - supply["BackCarpet"]
        return supply

    def _goals(self):
        supply, goals, words = self._supply(), [], self.source.one("goals")
        for goal in " ".join(words).split(","):
            read = re.fullmatch(r" *(\w+)(?: +(\d+))? *", goal)
            if not read:
                raise Fault(f'{words[0].place}: "{goal.strip()}" must read like "RedColor 20"; separate goals by commas')
            name, amount = Text(read[1], words[0].place).among(GOALS, "goal"), read[2]
            if not amount and not supply[name]:
                raise Fault(f'{name.place}: the board holds no {name}; draw some, or write how many the player must collect, such as "{name} 20"')
            goals.append({"type": GOALS[name], "targetItemAmount": int(amount or supply[name])})
        return goals

    def _limits(self):
        limits = {}
        for kind, _, _, most in self._feeds:
            if kind in DROPS:
                name, limit = "dropItemLimitsData", {"dropType": DROPS[kind], "boardLimit": most, "levelLimit": NO_LIMIT}
            else:
                family = OBSTACLES[kind] // 10 * 10 + 1
                name = "obstacleItemLimitsData"
                limit = {"obstacleItemType": family, "boardMaxLimit": most, "levelMaxLimit": NO_LIMIT}
            limits.setdefault(name, []).append(limit)
        return limits

    def _areas(self):
        areas = []
        count, way = next(self._lines("areas", "2 across"), (None, ""))
        count = way and way.among(("across", "down"), "way") and count.number()
        length = (self.width if way == "across" else self.height) + 1
        if count and (length % count or any((x if way == "across" else self.height - 1 - y) % (length // count) == length // count - 1
                                            for x, y in self._things)):
            raise Fault(f'{self.source.place_of("areas")}: the picture must have {count} equal areas with one line of holes between them')
        for n in range(count or 0):
            left, bottom, right, top = 0, 0, self.width - 1, self.height - 1
            step = length // count
            if way == "across":
                left, right = n * step, (n + 1) * step - 2
            else:
                top, bottom = top - n * step, top - (n + 1) * step + 2
            areas.append({"index": n + 1, "startX": left, "startY": bottom, "endX": right, "endY": top,
                          "isSeparated": True})
        return areas

    def _belt_ends(self):
        """Returns the portals at the ends of conveyor belts. A belt that runs off the board continues at the other end
        of its straight line."""
        ends = []
        for (x, y), things in self._things.items():
            for belt in BELTS.keys() & things:
                across, up = BELTS[belt]
                if (x + across, y + up) in self._things:
                    continue
                pair = len(ends) // 2 + 1
                ends.append({"index": pair, "x": x, "y": y})
                while belt in self._things.get((x - across, y - up), []):
                    x, y = x - across, y - up
                ends.append({"index": pair, "x": x, "y": y})
        return ends

    def _square(self, x, y):
        if (x, y) not in self._things:
            return {"x": x, "y": y, "squareType": 0}
        record = {"x": x, "y": y, "squareType": 1}
        for thing in self._things[x, y]:
            if thing in DROPS:
                record["dropItemData"] = {"dropType": DROPS[thing]}
            elif thing == BALLOONS:
                record[thing] = True
            else:
                record.setdefault("obstaclesItemData", []).append({"obstacleType": OBSTACLES[thing]})
        if (x, y + 1) not in self._things and all(end != (x, y) for _, end in self._portals):
            record.update(self._spawner(x, y))
        if self._is_exit(x, y):
            record["exitPoint"] = True
        return record

    def _spawner(self, x, y):
        is_top = all(column != x or row <= y for column, row in self._things)
        for kind, columns, every, _ in self._feeds:
            if is_top and x in columns:
                item = ({"dropItemType": DROPS[kind]} if kind in DROPS else
                        {"dropItemType": 0, "obstacleItemType": OBSTACLES[kind]})
                items = [{"dropItemType": DROPS["RandomDropColor"]}] * (every - 1) + [item]
                return {"spawn": True, "spawnPattern": {"patternItems": items, "isGenerator": True}}
        return {"spawn": True}

    def _is_exit(self, x, y):
        if (x, y - 1) in self._things or (x, y) in self._never_freed or any(start == (x, y) for start, _ in self._portals):
            return False
        return any(LEAVE_AT_EXITS.intersection(things) for things in self._things.values())
