"""What a painter's process does. All code that decides a sprite's pixels is here, in raster.py and in librsvg.py."""
import json

from . import raster

PICTURE, FRAME = "picture.png", "frame.json"


def draw(text, size, window, effects, folder):
    """Without a window the picture is cut to what it shows. False if that is nothing."""
    made = raster.render(text, size, window, effects) if window else raster.render_visible(text, size, effects)
    if not made:
        return False
    picture, window = made
    picture.save(folder / PICTURE, compress_level=1)
    (folder / FRAME).write_text(json.dumps({"pixels": picture.size, "window": window}))
    return True
