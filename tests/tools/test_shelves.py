"""Checks that folders named `shelf/` hold exactly what nothing in the running game uses; see game/README.md."""
import pathlib
import subprocess
import unittest

TOP = pathlib.Path(__file__).resolve().parents[2]


class Shelves(unittest.TestCase):
    def test_only_what_waits_for_an_author_stands_on_a_shelf(self):
        told = subprocess.run([TOP / "tools/unused-components", "--check"], capture_output=True, text=True)
        self.assertEqual(told.returncode, 0, "\n" + told.stderr)
