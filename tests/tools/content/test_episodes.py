"""The episodes' files, against the game's own script and pictures."""
import copy
import json
import unittest
from pathlib import Path

from content.episodes import room
from content.episodes.episode import Episode
from content.episodes.files import sprites_in
from content.faults import Fault
from content.jsonfile import JsonFile
from content.story.script import read_story

TOP = Path(__file__).resolve().parents[3]
SOURCE = TOP / "content"


class Rooms(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.story = read_story(SOURCE / "story").episodes[0]
        cls.file = JsonFile(SOURCE / "episodes/episode-1.json")
        cls.sprites = sprites_in({f"atlases/{file.name}": file.read_bytes() for file in (TOP / "build/content/atlases").glob("*.json")})

    def build(self, change=lambda section: None):
        section = copy.deepcopy(self.file.data["room"])
        change(section)
        episode = Episode(self.story, self.file, SOURCE, self.sprites, ["en", "de", "es", "ru", "ja"])
        room.build(episode, section)
        return episode

    def test_every_part_of_the_drawing_is_shown_by_exactly_one_object(self):
        episode = self.build()
        made = json.dumps([episode.files, episode.children])
        for part in (name for name in self.sprites if name.startswith("room/parlour/room/")):
            self.assertEqual(made.count(f'"{part}"'), 1, part)

    def test_a_mistake_is_named_with_its_place(self):
        cases = {
            '"window" is missing': lambda section: section["things"].pop("window"),
            "room.things.main.camera: must be": lambda section: section["things"]["main"].update(camera=[0, 0, 0.5]),
            "room.things.main.tools: must be": lambda section: section["things"]["main"].update(tools=[["Saw", 1, 2]]),
            'the story says "> choice"': lambda section: section["things"]["walls"].pop("choices"),
            'has no part "walls-d"': lambda section: section["things"]["walls"]["choices"].update(d={}),
            'choices.a: "ja" is missing': lambda section: section["things"]["floor"]["choices"]["a"].pop("ja"),
            "no such part": lambda section: section["moves"].update({"finish-new-9": "sway"}),
        }
        for said, change in cases.items():
            with self.subTest(said), self.assertRaises(Fault) as raised:
                self.build(change)
            self.assertIn(said, str(raised.exception))
            self.assertIn("episode-1.json:", str(raised.exception))
