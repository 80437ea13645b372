"""Gives a test a small content folder of its own, which the real tool builds."""
import contextlib
import io
import json
import os
import tempfile
import unittest
from pathlib import Path
from unittest import mock

from content.art.preview import Preview
from content.command import main

RED, BLUE = (255, 0, 0, 255), (0, 0, 255, 255)


def svg(body, width=40, height=20):
    return f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {width} {height}">{body}</svg>'


def box(left, top, width, height, colour="#FF0000", name=""):
    return f'<rect id="{name}" x="{left}" y="{top}" width="{width}" height="{height}" fill="{colour}"/>'


class Workshop(unittest.TestCase):
    def setUp(self):
        self.top = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.enterContext(mock.patch.dict(os.environ, XDG_CACHE_HOME=str(self.top / "cache")))

    def write(self, files):
        for name, content in files.items():
            file = self.top / "content" / name
            file.parent.mkdir(parents=True, exist_ok=True)
            file.write_text(content if isinstance(content, str) else json.dumps(content))

    def arguments(self, target="build"):
        return ["--source", str(self.top / "content"), "--build", str(self.top / target)]

    def build(self, target="build", status=0):
        """Runs the tool, and returns its messages."""
        with contextlib.redirect_stderr(io.StringIO()) as said:
            self.assertEqual(main(self.arguments(target)), status, said.getvalue())
        return said.getvalue().replace(f"{self.top}/", "")

    def built(self, files):
        self.write(files)
        self.build()
        return Preview(self.top / "build/content")
