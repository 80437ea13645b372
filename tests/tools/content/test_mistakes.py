"""Checks the messages that authors get about typical mistakes, before the game starts.

Each text is a file. In some lines, the expected message about the line stands behind "<-". The line itself ends there.
"""
import os
import subprocess
import tempfile
import unittest
from pathlib import Path

from content.command import TOP
from content.faults import Fault, Faults
from content.jsonfile import JsonFile
from content.languages.changes import Changes
from content.languages.check import check_terms
from content.languages.drafts import draft_texts
from content.languages.language import read_languages
from content.languages.pairs import Choices, UpdatingChoices
from content.levels.files import level_files
from content.served import check_served
from content.sound.catalogue import start_sounds

HEAD = "level 1 Trial\nmoves 9\ncolours bgyr\n"
BOARD = "goals RedColor 3\n  . .\n"

LEVELS = [
    "level 1 Trial\nmoves 9\ncolours bgyr\nkind Hard <- unknown kind of level \"Hard\"; did you mean \"HardLevel\"?\n" + BOARD,
    "level 1 Trial\nmoves many <- \"many\" must be a whole number\ncolours bgyr\n" + BOARD,
    "level 1 Trial\nmoves 12 14 <- \"moves\" takes one word; delete \"14\"\ncolours bgyr\n" + BOARD,
    "level 1 Trial\nmoves 900 <- a level must have 1 to 99 moves, not 900\ncolours bgyr\n" + BOARD,
    "level 1 Trial <- level 1 has no \"moves\"\ncolours bgyr\n" + BOARD,
    "level 1 Trial\nmoves 9\ncolours bgw <- unknown colour \"w\"; there is b, g, o, p, r, y\n" + BOARD,
    "level 2 Trial <- level 1 must come next\n",
    HEAD + "goal RedColor 3 <- unknown line \"goal\"; did you mean \"goals\"?\n  . .\n",
    HEAD + "goals RedCandy 3 <- unknown goal \"RedCandy\"; there is Akhrot, AnyPowerUp, \n  . .\n",
    HEAD + "goals BlueColor 24 YellowColor 24 <- must read like \"RedColor 20\"; separate goals by commas\n  . .\n",
    HEAD + "goals SimpleBox WaterMelon <- \"SimpleBox WaterMelon\" must read like \"RedColor 20\"\n  1 m\n",
    HEAD + "goals RedColor 3, <- \"\" must read like \"RedColor 20\"\n  . .\n",
    HEAD + "goals SimpleBox <- the board holds no SimpleBox; draw some, or write how many the player must collect, such as \"SimpleBox 20\"\n  . .\n",
    HEAD + "goals RedColor 3\n  . .\n  . <- the row has 1 squares, but the first one has 2\n",
    HEAD + "goals RedColor 3\n  . ? <- unknown sign \"?\"; legend.txt has them, or a line \"key ? ..\"\n",
    "level 1 Trial <- level 1 has no picture; its rows must be indented\nmoves 9\ncolours bgyr\ngoals RedColor 3\n",
    HEAD + "key A SimpelBox2 <- unknown kind \"SimpelBox2\"; did you mean \"SimpleBox2\"?\n" + BOARD,
    HEAD + "key A log Upwards <- \"log Upwards\" is wrong; write \"log DIRECTION\" (direction: Up, Down, Left, Right)\n"
           "goals RedColor 3\n  A .\n  A .\n",
    HEAD + "goals HenBlock\nkey A hen\n  A A <- the hen at 0,1 is incomplete; it covers 2 x 2 squares\n  A .\n",
    HEAD + "feed BlueCup 1 <- must read like \"feed BlueCup 2,6 every 3 most 8\"\n" + BOARD,
    HEAD + "served 2 <- must read like \"served +2\"\n" + BOARD,
    HEAD + "wins 160-72 <- must read like \"wins 60-72\", out of 100 plays\n" + BOARD,
    HEAD + "areas 3 across <- the picture must have 3 equal areas with one line of holes between them\ngoals RedColor 3\n  . # .\n",
    HEAD + "areas 2 across <- the picture must have 2 equal areas with one line of holes between them\ngoals RedColor 3\n  . # .\n  . . .\n",
    HEAD + "teach note first I <- the lesson highlights \"I\", but the level's picture has no such sign\n" + BOARD,
]

SERVED = '''[ {"SheetName": "CarRaces", "Data": [ <- no event reads a sheet "CarRaces"; did you mean "CarRace"?
{"Rank": 1, "RewardType": "Coins", "RewardAmount": 300}]}] <- there is no prize "Coins"; did you mean "Coin"?'''

# check-content reads these in place of the game's own files, in a single run.
CHECKED = {
    "collections/Settings.json": '''{ "Settings": { "columns": ["name", "value"], "rows": [
["MaxLevels", "100"], <- there is no "MaxLevels"; did you mean "MaxLevel"?
["MaxLevel", "99"], <- levels, so it must read ["MaxLevel","1
["Life.AddPeriod", "1o2"], <- "1o2" must be a whole number
["DialogSpeed", "0.01"] ] } }''',
    "templates/dailytasks/tasks.json": '''{ "components": { "DailyTaskDataHandler": { "achievementTemplates": [ <- the group Others needs two tasks or more
{ "group": "Candies", "name": "Reds", "description": "dailyTask.rot", <- "dailyTask.rot" is in no file of content/terms/; did you mean "dailyTask.red"?
  "TaskData": { "TaskID": 1, "TaskRewards": [ { "itemType": "Coin", "amount": 30 } ],
    "MultiTaskType": [ { "taskType": "RedCandies", "TargetValue": 2 } ] } }, <- no such value "RedCandies"; did you mean "RedCandy"?
{ "name": "Mallets", "description": "dailyTask.red", <- the task needs a "group": Candies, Boosters or Others
  "TaskData": { "TaskID": 2, "TaskRewards": [ { "itemType": "Coin", "amount": 30 } ],
    "MultiTaskType": [ { "taskType": "RequestLife", "TargetValue": 2 } ] } }, <- nothing counts "RequestLife", so no player could finish it
{ "group": "Others", "name": "Reds", "description": "dailyTask.red", <- "Reds" is that of the task in line 2
  "TaskData": { "TaskID": 3, "TaskRewards": [ { "itemType": "Coin", "amount": 30 } ],
    "MultiTaskType": [ { "taskType": "Coin" } ] } } <- "TargetValue" must be 1 or more
] } } }''',
    "collections/Achievements.json": '''{ "achievemtCellDatas": [
{ "type": "SPEND_COINS", "header": "Coins", "description": "Coins", "achievementTargetDatas": [
  { "targetAmount": 10, "rewardData": { "itemType": "Coin" } }, <- the tier needs a prize, such as
  { "rewardData": { "itemType": "Coin", "amount": 9 } } ] }, <- the tier needs a "targetAmount" of 1 or more
{ "type": "SPEND_COIN", "header": "Coins", "description": "Coins" } ] } <- no such value "SPEND_COIN"; did you mean "SPEND_COINS"?''',
    "collections/schedules/WeekendEvent.json": '''{ "EventName": "CarRaceEvent", "MyEventType": "Car_Race", "timerType": "Weekly",
  "WeeklyStartDay": "Saturday",
  "WeeklyEndDay": "Monday" } <- an event that begins on Saturday can end on Saturday or Sunday, and not on Monday: it would never run''',
    "collections/schedules/SomeDaysEvent.json": '''{ "EventName": "CarRaceEvent", "timerType": "Specific" } <- names no "SpecificDays", such as''',
    "settings/store.json": '''{ "currency": "USD", "products": [
{ "id": "cake", "title": "Cake", "picture": "shop/bundle-1" }, <- "cake" needs a price, such as "price": 4.99
{ "id": "tart", "title": "Tart", "price": 2.99 } ] } <- "tart" has no line in content/collections/Products.json, where it says what the buyer gets''',
    "collections/Products.json": '''{ "products": [
{ "id": "cake", "family": "OfferPack", "title": "Coins" }, <- "cake" gives nothing; list its goods in "m_packData"
{ "id": "roll", "title": "shop.rolls", "m_packData": [ <- "roll" has no line in content/settings/store.json, where it has its price
  { "itemType": "Coins", "amount": 5 } ] } ] } <- no such value "Coins"; did you mean "Coin"?''',
    "templates/shop/Trial.json": '''{ "children": [
{ "from": "shop/buy", "product": "cakes" }, <- the store sells no "cakes"; did you mean "cake"?
{ "text": "@No such text" }, <- "@No such text" is in no file of content/terms/
{ "image": "shop/bundel-1" } ] } <- no such sprite "shop/bundel-1"; did you mean "shop/bundle-1"?''',
}

# Next to the English texts, there is a language with two forms of words with a number, and one with three.
TERMS = {
    "languages/en/language.json": '{ "order": 1, "name": "English", "devices": ["en"], "plurals": "One", "region": "US" }',
    "languages/de/language.json": '{ "order": 2, "name": "Deutsch", "devices": ["de"], "plurals": "One", "region": "US", "apart": "?!" }',
    "languages/ru/language.json": '{ "order": 3, "name": "Русский", "devices": ["ru"],\n"plural": "Slavic" } <- no such field',
    "terms/trial.json": '''{ "First": "First", // a note <- "First" differs from
"moves": "{0} {0|move|moves|of them}", <- "{0|move|moves|of them}" has 3 forms, but English needs 2
"tag": "<b>{0}</b> [CatName]", "Second": "Second", "Last": "Last" }''',
    "terms/other.json": '{ "First": "1st" }',
    "languages/de/terms/trial.json": '''{ "First": "Erstens ? Erstens !", <- "First" has a space before "!"
"moves": "{0} {1|Zug|Züge}", <- "moves" uses {1}, which the English text doesn't have
"tag": "[CatName]<br><b>{1}</b>", <- "tag" must have the same placeholders and tags as the English text: [CatName] and {0} and </b> and <b>
"Secnd": "Zweitens", <- there is no English text "Secnd"; did you mean "Second"?
"Last": "" } <- "Last" is missing below this line; in English it is "Last"''',
    "languages/de/terms/old.json": "{} <- there is no English file ",
}


def written(folder, name, text):
    """Writes the file without the expected messages. Returns those as pairs of a place and a text."""
    path, lines, said = folder / name, [], []
    for number, line in enumerate(text.split("\n"), 1):
        line, arrow, sentence = line.partition(" <- ")
        lines.append(line)
        if arrow:
            said.append((f"{name}:{number}: ", sentence))
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("\n".join(lines), encoding="utf-8")
    return said


class Mistakes(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))

    def expect(self, sentences, told):
        for place, sentence in sentences:
            with self.subTest(place + sentence):
                self.assertTrue(any(place in line and sentence in line for line in told.split("\n")), told)

    def test_in_a_level(self):
        (self.folder / "levels").mkdir()
        (self.folder / "levels/legend.txt").symlink_to(TOP / "content/levels/legend.txt")
        for text in LEVELS:
            sentences = written(self.folder, "levels/1.txt", text)
            with self.assertRaises(Fault, msg=text) as caught:
                level_files(self.folder)
            self.expect(sentences, str(caught.exception))

    def test_in_how_a_file_was_saved(self):
        file = self.folder / "trial.json"
        file.write_text('{ "tip": "Tür" }', encoding="utf-8-sig")
        self.assertEqual(JsonFile(file).data, {"tip": "Tür"})
        file.write_text('{\n"tip": "Tür" }', encoding="latin-1")
        with self.assertRaises(Fault) as caught:
            JsonFile(file)
        self.expect([("trial.json:2: ", "not UTF-8")], str(caught.exception))

    def test_a_missing_comma_in_the_sounds_is_told_without_all_that_follows_from_it(self):
        written(self.folder, "sound/bells.json", '{ "sounds": [ { "name": "ring", "length": 1, "loudness": -20,'
                ' "layers": [ { "on": "bell", "play": "C" } ] } ] }')
        sentences = written(self.folder, "sound/effects.json", '{ "instruments": { "bell": {} }\n"sounds": [] } <- Expecting')
        faults = Faults()
        start_sounds(self.folder / "sound", self.folder / "sound", None, faults)
        with self.assertRaises(Fault) as caught:
            faults.stop_if_any()
        self.expect(sentences, str(caught.exception))
        self.assertEqual(len(str(caught.exception).split("\n")), 1)

    def test_in_what_is_served_to_events(self):
        written(self.folder, "templates/events/data.json", '{ "associatedWorksheet": "CarRace" }')
        sentences = written(self.folder, "server/a/AllEventRewardFile.json", SERVED)
        with self.assertRaises(Fault) as caught:
            check_served(self.folder)
        self.expect(sentences, str(caught.exception))

    def test_in_the_texts_of_a_language(self):
        sentences = [said for name, text in TERMS.items() for said in written(self.folder, name, text)]
        # The message names the line before the missing text.
        sentences += [("languages/de/terms/trial.json:3: ", '"Second" is missing below this line'),
                      ("languages/de/terms/other.json: ", "the file is missing; it must translate ")]
        with self.assertRaises(Fault) as caught:
            read_languages(self.folder)
        self.expect([sentences.pop(0)], str(caught.exception))
        (self.folder / "languages/ru/language.json").write_text(TERMS["languages/de/language.json"])
        with self.assertRaises(Fault) as caught:
            check_terms(self.folder, self.folder / "build")
        self.expect(sentences, str(caught.exception))

    def test_a_text_that_no_language_has_yet_is_drafted_in_its_place(self):
        for code, plurals, terms in (("de", "One", '{\n  "A": "Ah",\n  "D": "De"\n}\n'), ("ru", "Slavic", '{\n  "A": "А",\n  "D": "Дэ"\n}\n')):
            written(self.folder, f"languages/{code}/language.json",
                    f'{{ "order": 1, "name": "{code}", "devices": ["{code}"], "plurals": "{plurals}", "region": "US" }}')
            written(self.folder, f"languages/{code}/terms/trial.json", terms)
        written(self.folder, "terms/trial.json", '{ "A": "A",\n "B": "{0} {0|move|moves}",\n "C": "C",\n "D": "D",\n "E": "E" }')
        written(self.folder, "terms/fresh.json", '{ "F": "F",\n "G": "G" }')
        written(self.folder, "languages/ru/terms/fresh.json", "{}")
        draft_texts(self.folder)
        check_terms(self.folder, self.folder / "build")
        german = (self.folder / "languages/de/terms/trial.json").read_text()
        self.assertEqual([line.split('"')[1] for line in german.split("\n")[1:-2]], list("ABCDE"))
        draft_texts(self.folder)
        self.assertEqual((self.folder / "languages/de/terms/trial.json").read_text(), german)

    def test_a_missing_choice_is_drafted_below_its_heading(self):
        file = self.folder / "episode-1.md"
        file.write_text("")
        draft = UpdatingChoices(file, "de")
        draft.of("Sofa")
        draft.refuse_stale()
        self.assertEqual(Choices(file, "de").of("Sofa"), "Sofa")

    def test_a_changed_text_names_the_translations_that_it_leaves_behind(self):
        for code in ("en", "de", "fr"):
            written(self.folder, f"languages/{code}/language.json",
                    f'{{ "order": 1, "name": "{code}", "devices": ["{code}"], "plurals": "One", "region": "US" }}')

        def change(english, german, french):
            for file, text in (("terms", english), ("languages/de/terms", german), ("languages/fr/terms", french)):
                written(self.folder, f"{file}/trial.json", f'{{\n  "old": "..",\n  "title": "{text}"\n}}')
            changes = Changes(self.folder, self.folder / "checked")
            told = [line.removeprefix(f"{self.folder}/") for line in changes.news()]
            changes.remember()
            return told

        told = 'terms/trial.json:3: "title" has changed, but not its translations: de, fr'
        self.assertEqual(change("Shop", "Laden", "Magasin"), [])
        self.assertEqual(change("Store", "Laden", "Magasin"), [told])
        self.assertEqual(change("Store", "Geschäft", "Magasin"), [], "it is said once")
        Changes(self.folder, self.folder / "checked").mark()
        marked = [(self.folder / f"languages/{code}/terms/trial.json").read_text().count("// to be translated again") for code in ("de", "fr")]
        self.assertEqual(marked, [0, 1])
        self.assertEqual(change("Store", "Geschäft", "Boutique"), [])
        self.assertEqual(change("Shop", "Laden", "Magasin"), [], "all have changed")

    def test_in_what_the_game_reads(self):
        sentences = [said for name, text in CHECKED.items() for said in written(self.folder, name, text)]
        done = subprocess.run([os.environ["MANOR_PROGRAMS"] + "/check-content", self.folder], cwd=TOP, capture_output=True, text=True)
        self.assertEqual(done.returncode, 1)
        self.expect(sentences, done.stderr)
