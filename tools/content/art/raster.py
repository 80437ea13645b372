"""From the text of a drawing to pixels."""
import io
import math

import numpy
from PIL import Image, ImageEnhance, ImageFilter

from ..faults import run
from .drawing import framed

EFFECTS = "scale", "blur", "pad", "mirror", "saturation", "fill"
LARGE_PIXELS = 100_000   # above this, drawing at four times the size costs seconds and shows no gain over twice
SEARCH_MARGIN = 2        # around the visible pixels of a part, for what the finer drawing and the filter add
BLEED = 2


def _draw(text, size, window, pixels, environment):
    shown = framed(text, size, window).encode()
    png = run("rsvg-convert", "-w", pixels[0], "-h", pixels[1], input=shown, env=environment)
    return Image.open(io.BytesIO(png)).convert("RGBA")


def visible_window(text, size, environment):
    """Left, top, width and height of what a drawing shows; None if nothing."""
    width, height = map(math.ceil, size)
    box = _draw(text, size, (0, 0, width, height), (width, height), environment).getchannel("A").getbbox()
    if not box:
        return None
    left, top = max(0, box[0] - SEARCH_MARGIN), max(0, box[1] - SEARCH_MARGIN)
    return left, top, min(width, box[2] + SEARCH_MARGIN) - left, min(height, box[3] + SEARCH_MARGIN) - top


def padded(window, pad):
    return window[0] - pad, window[1] - pad, window[2] + 2 * pad, window[3] + 2 * pad


def render(text, size, window, effects, environment):
    """The window of a drawing, drawn larger and shrunk, with straight alpha."""
    scale = effects.get("scale", 1)
    pixels = [max(1, round(side * scale)) for side in window[2:]]
    larger = 2 if pixels[0] * pixels[1] > LARGE_PIXELS else 4
    picture = _draw(text, size, window, [side * larger for side in pixels], environment)
    picture = picture.convert("RGBa").resize(pixels, Image.LANCZOS)
    if "blur" in effects:
        picture = picture.filter(ImageFilter.GaussianBlur(effects["blur"] * scale))
    picture = picture.convert("RGBA")
    if "saturation" in effects:
        picture = ImageEnhance.Color(picture).enhance(effects["saturation"])
    if "fill" in effects:
        alpha, picture = picture.getchannel("A"), Image.new("RGBA", picture.size, effects["fill"])
        picture.putalpha(alpha)
    if effects.get("mirror"):
        picture = picture.transpose(Image.FLIP_LEFT_RIGHT)
    return _bleed(picture)


def _bleed(picture):
    """Gives invisible pixels near visible ones their colour, and clears the others, which then pack well."""
    pixels = numpy.array(picture)
    known = pixels[..., 3] > 0
    pixels[~known] = 0
    whole, front, back = slice(None), slice(None, -1), slice(1, None)
    steps = [((front, whole), (back, whole)), ((whole, front), (whole, back))]
    for _ in range(BLEED):
        for here, there in steps + [step[::-1] for step in steps]:
            gained = known[there] & ~known[here]
            pixels[here][gained, :3] = pixels[there][gained, :3]
            known[here] |= gained
    return Image.fromarray(pixels)
