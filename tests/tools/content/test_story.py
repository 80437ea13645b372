"""Checks the script in content/story/, and small scripts with one mistake each."""
import json
import re
import shutil
import tempfile
import unittest
from pathlib import Path

from content.art.catalogue import read_sprites
from content.command import TOP
from content.faults import Fault, Faults
from content.story.files import story_files
from content.story.records import OPEN_AT_ONCE
from content.story.script import read_story
from workshop import Workshop

SIXTH = """# Episode 6: Below
room: attic
place: Cellar
guest: june
card: One.
card: Two.
card: Three.
gift 100: Coin 5
## welcome
id: 970
title: Open the hatch
### after
> card
## task attic-floor
id: 971
title: Sweep
price: 1
waits: none
share: 100
### after
> work
Henry (happy): Treasure, *[PlayerName]*!
"""


class Story(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        folders = TOP / "content", *(TOP / "content/bundles").iterdir()
        cls.sprites = {recipe.name for folder in folders if folder.is_dir() for recipe in read_sprites(folder, Faults())}

    def setUp(self):
        self.source = Path(self.enterContext(tempfile.TemporaryDirectory()))
        shutil.copytree(TOP / "content/story", self.source / "story")
        (self.source / "templates").symlink_to(TOP / "content/templates")
        self.speak("en", "ja")
        # This one is a copy, because some tests change it.
        shutil.copytree(TOP / "content/languages/de", self.source / "languages/de")

    def speak(self, *codes):
        (self.source / "languages").mkdir(exist_ok=True)
        for code in codes:
            (self.source / "languages" / code).symlink_to(TOP / "content/languages" / code)

    def made(self):
        """Returns the records by their names. "script" has the texts of each language."""
        files = {Path(name): json.loads(text) for name, text in story_files(self.source, self.sprites).items()}
        script = {path.parts[1] if path.parts[0] == "languages" else "en": terms for path, terms in files.items() if path.stem == "script"}
        return {**{path.stem: record for path, record in files.items()}, "script": script}

    def commands(self, made, name):
        return next(scene["data"] for scene in made["Story"]["Cutscenes"] if scene["name"] == name)

    def test_every_quest_can_be_reached_and_each_episode_offers_a_choice_of_them(self):
        made = self.made()
        waiting = {quest["Id"]: {need["Value"] for need in quest["Requirements"] if need["Type"] == "Quest"}
                   for quest in made["Quests"]["QuestList"]}
        story = {quest["QuestId"]: quest for quest in made["StoryQuests"]["StoryQuests"]}
        done, with_choice = set(), set()
        while waiting:
            open_now = [quest for quest, needs in waiting.items() if needs <= done]
            episodes = {story[quest]["EpisodeNo"] for quest in open_now}
            self.assertEqual(len(episodes), 1, open_now)
            if len(open_now) > 1:
                with_choice |= episodes
            taken = open_now[-1]
            del waiting[taken]
            done.add(taken)
            self.assertEqual(story[taken]["IsLastQuest"], not any({story[quest]["EpisodeNo"]} == episodes for quest in waiting))
        self.assertEqual(with_choice, {1, 2, 3, 4, 5})

    def test_while_a_countdown_runs_there_is_another_task_to_pay(self):
        """Plays the story as two kinds of players: one always pays for the first task in the list, and the other for
        the last. Both win a star every three minutes."""
        for episode in read_story(self.source / "story").episodes:
            for place in (0, -1):
                # `ends` maps each paid quest to the minute in which it is done.
                minutes, ends = 0, {}
                while len(ends) < len(episode.quests):
                    waiting = {quest for quest in episode.quests if ends.get(quest, minutes + 1) > minutes}
                    listed = [quest for quest in episode.quests if quest not in ends and waiting.isdisjoint(quest.needs)]
                    self.assertTrue(listed, f"{minutes} minutes into episode {episode.number}")
                    quest = listed[:OPEN_AT_ONCE - len(waiting & ends.keys())][place]
                    minutes += 3 * sum(task.price for task in quest.tasks)
                    ends[quest] = minutes + sum(task.minutes for task in quest.tasks)

    def test_all_that_is_named_exists(self):
        made = self.made()
        scenes = {scene["name"]: scene for scene in made["Story"]["Cutscenes"]}
        dialogues = {dialogue["id"]: dialogue["speechs"] for dialogue in made["Dialogues"]["Dialogs"]}
        played = ["gamestart"] + [name for task in made["StoryTasks"]["StoryTasks"] for field, name in task.items() if "Scene" in field]
        self.assertCountEqual(played, scenes)
        for scene in scenes.values():
            for command in scene["data"]:
                for speech in dialogues.pop(command["parameters"]["DialogId"]) if command["commandName"] == "StartDialog" else ():
                    for language, terms in made["script"].items():
                        self.assertIn(f'Story{scene["episode"]}/{speech["text"]}', terms, language)
                    sides = [speaker["side"] for speaker in speech["speakersList"]]
                    self.assertIn(speech["side"], sides or ["None"])
                    self.assertEqual(len({speaker["speakerId"] for speaker in speech["speakersList"]}), len(sides))
        self.assertEqual(dialogues, {})

    def stood(self, *talks):
        """Returns who stands on the left and on the right during each line of these dialogues. The speaker is in
        capitals."""
        speechs = {talk["id"]: talk["speechs"] for talk in self.made()["Dialogues"]["Dialogs"]}

        def shown(speech, side):
            texts = [f'{one["speakerId"]} {one["spriteName"].partition("-")[2]}' for one in speech["speakersList"] if one["side"] == side]
            return "".join(text.upper() if side == speech["side"] else text for text in texts)

        return [(shown(speech, "Left"), shown(speech, "Right")) for talk in talks for speech in speechs[talk]]

    def test_speaker_and_listener_stand_opposite_and_answers_tell_how_a_line_is_taken(self):
        self.write_scene("Olivia (happy)", "Olivia (worried)", "Maya (surprised)", "> show bell-1", "Lucas (calm) to Olivia (worried)",
                         "Olivia (happy) to player", "Lucas (happy)", "> later Later", "Granny (worried) to Maya")
        self.assertEqual(self.stood("maya-comfort-after-1", "maya-comfort-after-2", "maya-comfort-after-3"),
                         [("OLIVIA HAPPY", "maya calm"), ("OLIVIA WORRIED", "maya surprised"), ("olivia worried", "MAYA SURPRISED"),
                          ("olivia worried", "LUCAS CALM"), ("OLIVIA HAPPY", ""), ("olivia happy", "LUCAS HAPPY"),
                          ("GRANNY WORRIED", "maya calm")])

    def test_a_ring_of_people_who_talk_is_named(self):
        line = self.write_scene("Olivia (happy) to Maya", "Maya (happy) to Granny", "Granny (happy) to Olivia")
        with self.assertRaises(Fault) as caught:
            self.made()
        self.assertRegex(str(caught.exception), rf'episode-1.md:{line + 1}: (Maya|Granny).* and Olivia talk in a circle, .* speak "to" somebody else')

    def write_scene(self, *heads):
        """Replaces a scene of the first episode. Returns the number of the new scene's first line."""
        shutil.rmtree(self.source / "languages")
        written = "\n".join(head if head.startswith(">") else f"{head}: Hush." for head in heads)
        return self.change("story/episode-1.md", re.compile(r"Maya \(worried\): “Courier.*?\n\n", re.S), written + "\n\n")

    def test_who_speaks_first_of_something_new_stands_alone_and_away_from_it(self):
        shutil.copytree(TOP / "content/episodes", self.source / "episodes")
        talks = {talk["id"]: talk["speechs"] for talk in self.made()["Dialogues"]["Dialogs"]}
        # The side on which the first speaker stands: away from what is new. If that speaker would usually stand beside it,
        # everybody changes sides.
        for name, side in {"kitchen-window": "Left", "parlour-main": "Right", "music-room-second": "Left"}.items():
            with self.subTest(name):
                first, second, *_ = talks[f"{name}-after-1"]
                self.assertEqual((first["side"], len(first["speakersList"]), "IsBesideNews" in first), (side, 1, True))
                self.assertEqual((len(second["speakersList"]), "IsBesideNews" in second), (2, False))

    def test_stage_lines_become_commands(self):
        made = self.made()
        cases = {"maya-hair-after": "StartSkinSetSelection StartSkinSetSelection StartDialog",
                 "maya-comfort-after": "StartSkinSetSelection StartDialog PetNameEnter StartDialog",
                 "theo-extra-before": "StartDialog CreateNewspaper StartDialog",
                 "theo-welcome-after": "SetEpisodeCommand InBetweenChatCharInfoCommand StartDialog StartDialog",
                 "maya-extra-before": "ShowCafe StartDialog",
                 "gamestart": "InBetweenChatCharInfoCommand StartDialog SomeTimeLaterTransition SetDefaultCommand "
                              "SomeTimeLaterTransition InBetweenChatCharInfoCommand StartDialog StartDialog"}
        for name, commands in cases.items():
            with self.subTest(name):
                self.assertEqual([command["commandName"] for command in self.commands(made, name)], [*commands.split(), "SetDefaultCommand"])
        # The card stays until a dialogue ends, so the two must start together.
        self.assertEqual([command["requirements"] for command in self.commands(made, "theo-welcome-after")], [[], [1], [1], [2, 3], [4]])
        # If the screen is closed, it opens on the card, and only then the dialogue starts.
        opening = self.commands(made, "gamestart")
        self.assertEqual([command["requirements"] for command in opening[3:8]], [[3], [4], [4], [5], [6, 7]])

    def test_an_earlier_room_is_entered_and_left_unseen(self):
        made = self.made()

        def last(name, count):
            return [(command["commandName"], command["parameters"].get("EpisodeNumber")) for command in self.commands(made, name)][-count:]

        buns = last("attic-finish-after", 99)
        kitchen = buns.index(("SetEpisodeCommand", "2"))
        closed, opened = [("SomeTimeLaterTransition", None), ("SetDefaultCommand", None)], [("SomeTimeLaterTransition", None)]
        self.assertEqual(buns[kitchen - 2:kitchen + 2], [*closed, ("SetEpisodeCommand", "2"), *opened])
        attic = buns.index(("SetEpisodeCommand", "5"))
        self.assertEqual(buns[attic - 2:attic + 2], [*closed, ("SetEpisodeCommand", "5"), *opened])
        self.assertEqual(last("winter-garden-finish-after", 4),
                         [("BlackFade", None), ("CutsceneWait", None), ("SetEpisodeCommand", "4"), ("SetDefaultCommand", None)])
        # The room changes while the next episode's first caption covers the last room.
        self.assertEqual([command["commandName"] for command in self.commands(made, "iris-welcome-after")][:4],
                         ["SomeTimeLaterTransition", "SetDefaultCommand", "SetEpisodeCommand", "SomeTimeLaterTransition"])

    def test_the_night_darkens_the_room_and_the_garden_but_not_the_fair(self):
        made = self.made()
        lights = {name: [(command["parameters"].get("IsNight"), "Tint" in command["parameters"]) for command in self.commands(made, name)
                         if command["commandName"] in ("SomeTimeLaterTransition", "InBetweenChatCharInfoCommand")]
                  for name in ("iris-welcome-after", "kitchen-finish-after", "attic-finish-after")}
        self.assertEqual(lights["iris-welcome-after"], [(None, False), ("True", False), (None, True)])
        self.assertEqual(lights["kitchen-finish-after"][-1], ("True", False))
        self.assertEqual(lights["attic-finish-after"][-3:], [("True", False), (None, False), (None, False)])

    def test_a_backdrop_stays_until_the_screen_has_closed(self):
        made = self.made()
        for name, stays in {"gamestart": [True, False], "attic-finish-after": [True, False]}.items():
            with self.subTest(name):
                self.assertEqual(["Stays" in command["parameters"] for command in self.commands(made, name)
                                  if command["commandName"] == "InBetweenChatCharInfoCommand"], stays)

    def test_the_backs_of_the_recipe_make_the_sentence_that_olivia_reads(self):
        spoken = {folder.name for folder in (self.source / "languages").iterdir()}
        self.speak(*{folder.name for folder in (TOP / "content/languages").iterdir()} - spoken)
        terms = self.made()["script"]
        sentence = next(key for key, text in terms["en"].items() if key.startswith("Story5/") and "OR ELSE NO BUNS" in text)
        # Lines break where the paper ends, and some languages have no spaces between words.
        def joined(text):
            return re.sub(r"<br>|\s", "", text)

        for language, texts in terms.items():
            rest = joined(texts[sentence])
            for piece in range(1, 6):
                back = joined(texts[f"Pages/recipe-{piece}.text2"])
                self.assertIn(back, rest, language)
                rest = rest.replace(back, "", 1)
            self.assertFalse(any(map(str.isalpha, re.sub("<.*?>", "", rest))), rest)

    def test_a_further_episode_is_content_only(self):
        (self.source / "story/episode-6.md").write_text(SIXTH)
        shutil.rmtree(self.source / "languages")
        self.sprites = self.sprites | {"task/cellar-floor"}
        self.change("story/episode-6.md", "attic", "cellar", -1)
        made = self.made()
        last, *sixth = made["Quests"]["QuestList"][-3:]
        self.assertEqual([quest["Requirements"][0]["Value"] for quest in sixth], [last["Id"], 970])
        self.assertEqual(made["Episodes"]["episodeList"][-1]["MyEpisodeRewardsData"][0]["RewardID"], 16)
        self.assertEqual(made["script"]["en"]["Story6/cellar-floor-after.1"], "Treasure, <color=stress>{[PlayerName]}</color>!")

    def test_a_further_mood_has_its_own_face(self):
        self.change("story/cast.md", "surprised point", "surprised point, cross awake")
        self.change("story/episode-1.md", "Cat (happy)", "Cat (cross)")
        pictures = self.made()["CharacterPictures"]
        self.assertEqual(pictures["dialog/K-cross_Image"], "character/cat-awake")

    def change(self, name, old, new, count=1):
        """Returns the number of the changed line."""
        file = self.source / name
        text = file.read_text()
        pattern = old if isinstance(old, re.Pattern) else re.compile(re.escape(old))
        file.write_text(pattern.sub(lambda _: new, text, max(count, 0)))
        return text[:pattern.search(text).start()].count("\n") + 1

    def test_a_mistake_names_its_file_and_line(self):
        first, last, german = "story/episode-1.md", "story/episode-5.md", "languages/de/story/episode-1.md"
        cases = [(first, "> name cat", "> nane cat", 'unknown stage line "nane"; did you mean "name"?'),
                 (first, "Lucas (calm)", "Theo (calm)", 'unknown speaker "Theo"'),
                 (first, "Cat (happy)", "Cat (worried)", 'unknown mood "worried"'),
                 (first, "to Olivia (surprised)", "to Olvia (surprised)", 'unknown listener "Olvia"; did you mean "Olivia"?'),
                 (first, "to Olivia (surprised)", "to Granny (surprised)", "Granny speaks to Granny"),
                 (first, "to player", "to player (happy)", "nobody sees the player's face"),
                 (first, "> show bell-1", "> show bell-9", 'unknown page "bell-9"'),
                 (first, "> think old-key", "> think new-key", 'unknown picture "icon/new-key"'),
                 (first, "> thing card", "> thing cart", 'unknown thing "cart"; did you mean "card"?'),
                 (first, "## task parlour-finish", "## task parlour-roof", 'unknown picture "task/parlour-roof"'),
                 (first, "waits: maya-comfort", "waits: maya-extra", 'unknown earlier task "maya-extra"'),
                 (first, "price: 1", "price: one", '"one" must be a whole number'),
                 (first, re.compile(r"gift 70: \w+"), "gift 70: Hammer", 'unknown item "Hammer"'),
                 (first, "[PlayerName]", "[Player]", 'unknown name "[Player]"'),
                 (german, "en (Lucas): Which half?", "en (Lucas): What half?", "stale"),
                 (german, re.compile(r"en \(Lucas\): Which half\?\nde: .*"), "en (Lucas): Which half?", '"de" is missing'),
                 (german, re.compile(r"de: \[CatName\]"), "de: ", "must have the same [Names]"),
                 (last, "> room kitchen", "> room cellar", 'unknown earlier room "cellar"'),
                 (last, "Henry (surprised): So THIS", "June (surprised): So THIS", "the guest is always in the room"),
                 ("story/cast.md", "portrait: character/boy", "portrait: character/lad", 'unknown picture "character/lad-happy"')]
        for name, old, new, complaint in cases:
            with self.subTest(new):
                self.setUp()
                line = self.change(name, old, new)
                with self.assertRaises(Fault) as caught:
                    self.made()
                self.assertIn(f"/{name}:{line}: {complaint}", str(caught.exception))

    def test_each_language_is_told_where_a_new_line_belongs(self):
        self.change("story/episode-1.md", "Which half?", "What half?")
        with self.assertRaises(Fault) as caught:
            self.made()
        for code in "de", "ja":
            file = f"languages/{code}/story/episode-1.md"
            line = next(number for number, text in enumerate((self.source / file).read_text().splitlines(), 1) if "Which half?" in text)
            # The message names the line with the translation of the text before.
            self.assertIn(f'{file}:{line - 2}: "en (Lucas): What half?" is missing below this line, and its "{code}: .."', str(caught.exception))

    def test_mistakes_of_a_whole_task_or_episode(self):
        cases = [(re.compile(r"share: \d+"), "share: 99", "must add up to 100"), ("id: 3\n", "id: 2\n", 'the id 2 belongs to "maya-comfort"; the next free one is'),
                 ("> work\n", "", 'a task needs exactly one "> work" or "> choice"'), ("gift 100", "gift 90", "gifts must be in rising order")]
        for old, new, complaint in cases:
            with self.subTest(complaint):
                self.setUp()
                self.change("story/episode-1.md", old, new)
                self.assertRaisesRegex(Fault, rf"episode-1.md:\d+: .*{complaint}", self.made)


class StoryInThePipeline(Workshop):
    def test_a_faulty_script_stops_the_build(self):
        self.write({"fonts.json": {}, "story/episode-1.md": "# Episode 1: Start\nrom: parlour\n"})
        self.assertIn('content/story/episode-1.md:2: unknown field "rom"; did you mean "room"?', self.build(status=1))
