"""Builds the episodes' files from the game's own script and pictures."""
import copy
import json
import re
import shutil
import tempfile
import unittest
import zipfile
from pathlib import Path

from content.episodes import room
from content.episodes.episode import Episode
from content.episodes.files import episode_files, sprites_in
from content.faults import Fault, Faults
from content.jsonfile import JsonFile
from content.story.files import story_files
from content.story.script import read_story

TOP = Path(__file__).resolve().parents[3]
SOURCE = TOP / "content"


FREE_IDS = 500


class Rooms(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.story = read_story(SOURCE / "story").episodes[0]
        cls.file = JsonFile(SOURCE / "episodes/episode-1.json")
        cls.sprites = sprites_in({f"atlases/{file.name}": file.read_bytes() for file in (TOP / "build/content/atlases").glob("*.json")})

    def build(self, change=lambda section: None):
        section = copy.deepcopy(self.file.data["room"])
        change(section)
        episode = Episode(self.story, self.file, SOURCE, self.sprites)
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
            "must be one of fade, pop": lambda section: section["things"]["walls"].update(enters="arrive"),
            'has no part "walls-d"': lambda section: section["things"]["walls"]["choices"].update(d={}),
            "choices.a: must be its English name": lambda section: section["things"]["floor"]["choices"].update(a={"en": "Rug"}),
            "no such part": lambda section: section["moves"].update({"finish-new-9": "sway"}),
        }
        for said, change in cases.items():
            with self.subTest(said), self.assertRaises(Fault) as raised:
                self.build(change)
            self.assertIn(said, str(raised.exception))
            self.assertIn("episode-1.json:", str(raised.exception))


def _as_sixth(text):
    """Changes the names of episode 2 in a text into those of a new episode 6."""
    return text.replace("kitchen", "cellar").replace("theo", "otto").replace("Episode 2", "Episode 6")


def write_sixth_episode(source):
    """Writes a sixth episode: its script and translations, its guest in the cast, and the episode's file."""
    translations = (f"languages/{folder.name}/story/episode-{{}}.md" for folder in source.glob("languages/*") if (folder / "story").is_dir())
    for name in "story/episode-{}.md", "episodes/episode-{}.json", *translations:
        text = _as_sixth((source / name.format(2)).read_text())
        text = re.sub(r"^(## letter|## newspaper|> show) ", r"\1 further-", text, flags=re.M)
        text = re.sub(r"^id: (\d+)", lambda found: f"id: {int(found[1]) + FREE_IDS}", text, flags=re.M)
        (source / name.format(6)).write_text(text)
    cast = (source / "story/cast.md").read_text()
    guest = re.search(r"## character theo\n.*?\n\n", cast, re.S)[0]
    otto = re.sub(r"id: \d+", "id: 99", guest).replace("character theo", "character otto").replace("episode: 2", "episode: 6")
    (source / "story/cast.md").write_text(cast.replace(guest, guest + otto))


class SixthEpisode(unittest.TestCase):
    def test_it_needs_only_its_script_its_file_and_its_drawings(self):
        source = Path(self.enterContext(tempfile.TemporaryDirectory()))
        for folder in "story", "episodes", "skeletons", "languages":
            shutil.copytree(SOURCE / folder, source / folder)
        for folder in "collections", "bundles":
            (source / folder).symlink_to(SOURCE / folder)
        write_sixth_episode(source)
        shutil.copy(source / "skeletons/guest/theo.json", source / "skeletons/guest/otto.json")
        made = {f"atlases/{file.name}": file.read_bytes() for file in (TOP / "build/content/atlases").glob("*.json")}
        made["atlases/sixth.json"] = json.dumps({"sprites": {_as_sixth(name): entry for name, entry in sprites_in(made).items()}})
        bundles = {}
        for name in "makeoverepisode4", "makeoverepisode5":
            with zipfile.ZipFile(next((TOP / "build/server").rglob(name))) as bundle:
                bundles[name] = {file: bundle.read(file) for file in bundle.namelist() if file.startswith("atlases/")}

        faults = Faults()
        episode_files(source, made, bundles, faults)
        faults.stop_if_any()
        made.update(story_files(source, set(sprites_in(made)).union(*map(sprites_in, bundles.values()))))

        record = {Path(name).stem: text for name, text in made.items()}
        tasks = json.loads(record["MakeOverEpisode6"])["components"]["EpisodeAllMainTaskHolder"]["AllMainTasks"]
        second = read_story(source / "story").episodes[1]
        ids = [task.id + FREE_IDS for task in second.tasks]
        self.assertEqual([task["MainTaskID"] for task in tasks], ids)
        self.assertEqual([one["MainTaskID"] for one in json.loads(record["Skins"])["skinSets"] if one["areaNo"] == 6], sorted(ids))
        played = {int(command["parameters"]["SkinSetId"]) for scene in json.loads(record["Story"])["Cutscenes"]
                  for command in scene["data"] if scene["episode"] == "6" and "SkinSetId" in command["parameters"]}
        self.assertEqual(played, set(ids))
        self.assertEqual(json.loads(record["Episodes"])["episodeList"][-1]["areaNo"], 6)
