"""Renders recipes, side by side and through the cache."""
import functools
import json
from dataclasses import dataclass
from pathlib import Path

from ..cache import code_digest
from ..faults import Fault
from . import drawing, icons, painter, raster
from .catalogue import Recipe
from .lettering import show_only

CODE = code_digest(__file__, painter.__file__, raster.__file__)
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
        show_only(fonts, cache)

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
        text = recipe.text()
        effects = {field: recipe.look[field] for field in raster.EFFECTS if field in recipe.look}
        ingredients = [CODE, text, recipe.shapes is None, recipe.window, effects]
        if icons.REFERENCE.search(text):
            ingredients += [ICON_CODE, self._packages.version]
        if "<text" in text:
            ingredients += [self._packages.version, [font.file.name for font in self._fonts]]
        make = functools.partial(self._render, recipe, text, effects)
        return self._cache.start("sprites", ingredients, make, recipe.source)

    def _render(self, recipe, text, effects, folder):
        size = recipe.drawing.size
        if icons.REFERENCE.search(text):
            text = icons.with_icons(text, self._packages.icons())
        if recipe.shapes is None:
            picture, window = raster.render(text, size, recipe.window or (0, 0, *size), effects)
        elif visible := raster.render_visible(text, size, effects):
            picture, window = visible
        else:
            raise Fault(f'the part "{recipe.name}" shows nothing')
        picture.save(folder / PICTURE, compress_level=1)
        (folder / FRAME).write_text(json.dumps({"pixels": picture.size, "window": window}))
