"""Draws one picture in a painter, which is a process of its own (workers.py). All code that decides about a sprite's
pixels is in this file, in raster.py and in librsvg.py."""
import json

from . import raster

PICTURE, FRAME = "picture.png", "frame.json"


def draw(text, size, window, effects, folder):
    """Draws a window of an SVG and saves it in the folder. If `window` is None, the picture is cut to what is visible.
    Returns false if nothing is visible."""
    made = raster.render(text, size, window, effects) if window else raster.render_visible(text, size, effects)
    if not made:
        return False
    picture, window = made
    picture.save(folder / PICTURE, compress_level=1)
    (folder / FRAME).write_text(json.dumps({"pixels": picture.size, "window": window}))
    return True
