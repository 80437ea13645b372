"""Writes the backs of the recipe with the real fonts."""
import concurrent.futures
import re
import shutil
import tempfile
import unittest
from pathlib import Path

from content.cache import Cache, default_folder
from content.faults import Fault, Faults
from content.lipstick.scrawls import scrawls
from content.packages import Packages

CONTENT = Path(__file__).parents[3] / "content"


class Lipstick(unittest.TestCase):
    def setUp(self):
        self.source = Path(self.enterContext(tempfile.TemporaryDirectory()))
        (self.source / "art/paper").mkdir(parents=True)
        shutil.copy(CONTENT / "art/paper/recipe-back.svg", self.source / "art/paper")
        for folder in "story", "languages/ja/story":
            (self.source / folder).mkdir(parents=True)
            shutil.copy(CONTENT / folder / "episode-5.md", self.source / folder)

    def written(self):
        """Returns the pictures by their names."""
        faults = Faults()
        with Cache(default_folder()) as cache, concurrent.futures.ThreadPoolExecutor() as painters:
            pictures = scrawls(self.source, Packages(cache), cache, painters, faults)
        faults.stop_if_any()
        return {picture.recipe.name: picture for picture in pictures}

    def test_each_language_has_its_own_writing_on_the_middle_of_the_paper(self):
        pictures = self.written()
        self.assertEqual(sorted(pictures), ["lipstick/en/piece-5", "lipstick/ja/piece-5"])
        for picture in pictures.values():
            left, top, width, height = picture.window
            x, y = picture.recipe.look["pivot"]
            self.assertTrue(left < x < left + width and top < y < top + height, picture.window)
            self.assertGreater(min(width, height), 250)

    def test_a_text_that_nobody_could_read_or_write_is_told_with_its_file(self):
        file = self.source / "languages/ja/story/episode-5.md"
        text = file.read_text()
        for said, complaint in (("x" * 60, "is too long"), ("\u16a0", "has the letter")):
            with self.subTest(complaint):
                file.write_text(re.sub("(en: OLIVIA SAYS NEVER\\nja: ).*", rf"\1{said}", text))
                with self.assertRaisesRegex(Fault, f"languages/ja/story/episode-5.md: .*{complaint}"):
                    self.written()
