"""Renders recipes, side by side and through the cache."""
import functools
import json
import os
from dataclasses import dataclass
from pathlib import Path
from xml.sax.saxutils import escape

from ..cache import code_digest
from ..faults import Fault
from . import drawing, icons, raster
from .catalogue import Recipe

CODE = code_digest(__file__, drawing.__file__, raster.__file__)
ICON_CODE = code_digest(icons.__file__), icons.LINE.read_bytes()
PICTURE, FRAME = "picture.png", "frame.json"


@dataclass(frozen=True)
class Picture:
    recipe: Recipe
    file: Path
    pixels: list    # width and height of the file
    window: list    # what it shows of the drawing: left, top, width, height in reference pixels


class Studio:
    def __init__(self, cache, packages, fonts):
        self._cache = cache
        self._packages = packages
        self._fonts = fonts

    def render_all(self, recipes, faults):
        pictures = []
        for recipe, job in [(recipe, self._start(recipe)) for recipe in recipes]:
            with faults:
                entry = job.result()
                pictures.append(Picture(recipe, entry / PICTURE, **json.loads((entry / FRAME).read_text())))
        return pictures

    def render_file(self, file):
        """A whole drawing as a PNG file."""
        recipe = Recipe(file.stem, str(file), drawing.Drawing(file.read_text(encoding="utf-8"), file), {})
        return self._start(recipe).result() / PICTURE

    def _start(self, recipe):
        text = recipe.drawing.text
        effects = {field: recipe.look[field] for field in raster.EFFECTS if field in recipe.look}
        ingredients = [CODE, text, recipe.shapes, recipe.window, recipe.look.get("recolor"), effects]
        if icons.REFERENCE.search(text):
            ingredients += [ICON_CODE, self._packages.version]
        if "<text" in text:
            ingredients += [self._packages.version, [font.file.name for font in self._fonts]]
        make = functools.partial(self._render, recipe, effects)
        return self._cache.start("sprites", ingredients, make, recipe.source)

    def _render(self, recipe, effects, folder):
        text, size = recipe.text(), recipe.drawing.size
        if icons.REFERENCE.search(text):
            text = icons.with_icons(text, self._packages.icons())
        environment = self._with_our_fonts(folder.parent) if "<text" in text else None
        window = recipe.window or (0, 0, *size)
        if recipe.shapes is not None:
            window = raster.visible_window(text, size, environment)
            if not window:
                raise Fault(f'the part "{recipe.name}" shows nothing')
        window = raster.padded(window, effects.get("pad", 0))
        picture = raster.render(text, size, window, effects, environment)
        picture.save(folder / PICTURE, compress_level=1)
        (folder / FRAME).write_text(json.dumps({"pixels": picture.size, "window": window}))

    def _with_our_fonts(self, scratch):
        """An environment in which the renderer sees only the game's fonts, so that all machines draw alike."""
        folders = "".join(f"<dir>{escape(str(font.file.parent))}</dir>" for font in self._fonts)
        settings = scratch / "fonts.conf"
        settings.write_text(f"<fontconfig>{folders}<cachedir>{escape(str(scratch))}</cachedir></fontconfig>")
        return {**os.environ, "FONTCONFIG_FILE": str(settings)}
