"""Checks the levels' texts, and the files that are made from them."""
import json
import re
import shutil
import tempfile
import unittest
from collections import Counter
from pathlib import Path

from content.command import TOP
from content.jsonfile import JsonFile
from content.levels.files import BUILT_IN, level_files
from content.levels.source import read_legend, read_levels

CONTENT = TOP / "content"
HEAD = "level 1 Trial\nmoves 9\ncolours bgyr\n"
FOLLOW_UPS = 2


def made_from(text):
    with tempfile.TemporaryDirectory() as folder:
        levels = Path(folder, "levels")
        levels.mkdir()
        shutil.copy(CONTENT / "levels/legend.txt", levels)
        (levels / "1.txt").write_text(HEAD + text)
        return json.loads(level_files(Path(folder))[f"{BUILT_IN}/0-999/Master_1_WXYZ.json"])


def kinds_in(source, legend):
    """Returns the kinds of pieces and obstacles in a level, without the numbers of their layers and their
    directions."""
    pieces = {**legend["pieces"], **{sign: words[:1] for sign, *words in source.all("key")}}
    names = [name for side, signs in enumerate([pieces, legend["floor"]])
             for sign in source.picture(side).values() for name in signs.get(sign, [])]
    names += [words[0] for words in source.all("feed")] + [word for word in ("portals", "areas") if source.all(word)]
    return {re.sub(r"(\d|Up|Down|Left|Right)$", "", name) for name in names if not name.endswith("Color")}


class LevelsTest(unittest.TestCase):
    def test_no_lesson_text_is_left_over(self):
        used = {step["bubbleTranslationKey"] for text in level_files(CONTENT).values()
                for step in json.loads(text).get("tutorialBaseData", [])}
        self.assertEqual(used, set(JsonFile(CONTENT / "terms/lessons.json").data))

    def test_no_kind_appears_without_a_lesson(self):
        folder = CONTENT / "levels"
        # Players have made rockets themselves before the first level that contains them.
        legend, met, untaught = read_legend(folder), {"RocketHorizontal", "RocketVertical"}, {}
        for source in read_levels(folder):
            kinds = kinds_in(source, legend) - met
            if kinds and not (source.all("new") or source.all("teach")):
                untaught[f"level {source.number}"] = kinds
            met |= kinds
        self.assertEqual(untaught, {}, 'a line "new" or "teach" introduces them')

    def test_every_kind_comes_back_after_its_debut(self):
        folder = CONTENT / "levels"
        legend = read_legend(folder)
        uses = Counter(kind for source in read_levels(folder) for kind in kinds_in(source, legend))
        self.assertEqual({kind: count for kind, count in uses.items() if count < 1 + FOLLOW_UPS}, {})

    def test_blocks_and_lollies_are_anchored_as_the_board_expects(self):
        level = made_from("goals MilkBottle, ChocoKulfi\nkey A milk 5\nkey B log Up\n"
                          "  A A A A B | . . . . .\n"
                          "  A A A A B | . . . . .\n"
                          "  # . . . . | # a a a .\n")
        self.assertEqual([(crate["x"], crate["y"]) for crate in level["squareGroupBlocks"]], [(0, 2), (2, 2)])
        self.assertEqual(level["WoodCutterBlocks"], [{"x": 4, "y": 1, "CutterLength": 2, "Direction": 0}])
        self.assertEqual(level["ChocoKulfis"], [{"x": 3, "y": 0, "ChocoKulfiType": 3}])
        self.assertEqual([goal["targetItemAmount"] for goal in level["targetItems"]], [10, 1])
