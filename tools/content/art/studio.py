"""Renders sprites from their recipes, several at a time, and keeps them in the cache."""
import functools
import json
import re
from dataclasses import dataclass
from pathlib import Path
from xml.sax.saxutils import escape

from ..cache import code_digest
from ..faults import Fault, suggestion, text_of
from . import drawing, easel, icons, librsvg, raster
from .catalogue import Recipe
from .easel import FRAME, PICTURE
from .workers import start_painters

CODE = code_digest(easel.__file__, librsvg.__file__, raster.__file__)
ICON_CODE = code_digest(icons.__file__), icons.LINE.read_bytes()
FONT_SETTINGS = "fonts.conf"
FONT_FAMILY = re.compile(r"""font-family\s*[=:]\s*["']?([^"';,]+)""")


@dataclass(frozen=True)
class Picture:
    recipe: Recipe
    file: Path
    pixels: list    # width and height of the picture in the file
    window: list    # the part of the drawing that it shows: left, top, width, height in reference pixels


class Studio:
    def __init__(self, cache, packages, fonts):
        self._cache = cache
        self._packages = packages
        self._fonts = fonts
        self.painters = start_painters(self._font_settings())

    def close(self):
        self.painters.shutdown(cancel_futures=True)

    def render_all(self, recipes, faults):
        pictures = []
        for recipe, job in [(recipe, self._start(recipe)) for recipe in recipes]:
            with faults:
                entry = job.result()
                pictures.append(Picture(recipe, entry / PICTURE, **json.loads((entry / FRAME).read_text())))
        return pictures

    def render_file(self, file):
        """Draws a whole SVG file, and returns the path of the PNG."""
        recipe = Recipe(file.stem, str(file), drawing.Drawing(text_of(file), file), {})
        return self._start(recipe).result() / PICTURE

    def _start(self, recipe):
        text = recipe.text()
        effects = {field: recipe.look[field] for field in raster.EFFECTS if field in recipe.look}
        window = recipe.window or (None if recipe.shapes else (0, 0, *recipe.drawing.size))
        ingredients = [CODE, text, window, effects]
        if icons.REFERENCE.search(text):
            ingredients += [ICON_CODE, self._packages.icon_version]
        if "<text" in text:
            ingredients += [self._packages.version, [font.file.name for font in self._fonts]]
        make = functools.partial(self._render, recipe, text, window, effects)
        return self._cache.start("sprites", ingredients, make, recipe.source)

    def _render(self, recipe, text, window, effects, folder):
        titles = {font.title for font in self._fonts}
        if unknown := next((family for family in FONT_FAMILY.findall(text) if family.strip() not in titles), None):
            raise Fault(f'content/fonts.json has no font "{unknown}"{suggestion(unknown, titles)}')
        if icons.REFERENCE.search(text):
            text = icons.with_icons(text, self._packages.icons())
        if not self.painters.submit(easel.draw, text, recipe.drawing.size, window, effects, folder).result():
            raise Fault(f'the part "{recipe.name}" shows nothing')

    def _font_settings(self):
        """Returns the path of a fontconfig file. With it the painters see only the game's fonts, so that the result is
        the same on every machine."""
        folders = "".join(f"<dir>{escape(str(font.file.parent))}</dir>" for font in self._fonts)
        text = f'<fontconfig>{folders}<cachedir prefix="xdg">fontconfig</cachedir></fontconfig>'
        entry = self._cache.get("lettering", text, lambda folder: (folder / FONT_SETTINGS).write_text(text), "fonts")
        return str(entry / FONT_SETTINGS)
