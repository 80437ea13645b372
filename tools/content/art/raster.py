"""Turns the text of an SVG into pixels."""
import math
import re

import numpy
from PIL import Image, ImageEnhance, ImageFilter

from .librsvg import paint

EFFECTS = "scale", "blur", "pad", "mirror", "saturation", "fill"
# Pairs of a number of pixels and a factor: pictures of up to 10,000 pixels are drawn 4 times as large and then scaled
# down, those of up to 300,000 pixels twice as large. librsvg smooths edges itself, so this only makes small things
# sharper, and smooths the outlines that filters make.
FINENESS = (10_000, 4), (300_000, 2)
# Filters that can make jagged outlines. Drawings with one of them are always drawn at least twice as large.
HARD_FILTER = re.compile(r"<feMorphology|<feComposite|<feFuncA[^>]*intercept")
# Large drawings are first drawn this many times smaller, to find out roughly where a part is.
GLANCE = 4
GLANCE_PIXELS = 250_000
# This many pixels are added around the visible part, for what only the finer drawing and the filter show.
SEARCH_MARGIN = 2
BLEED = 2
ROOT = re.compile(r"<svg\b[^>]*>")
ROOT_SIZE = re.compile(r"""\s(width|height)\s*=\s*("[^"]*"|'[^']*')""")


def _draw(text, size, window, pixels):
    """Draws a window of an SVG in this many pixels. The window is left, top, width and height in reference pixels."""
    root = ROOT.search(text)
    opening = f'<svg width="{size[0]}" height="{size[1]}"{ROOT_SIZE.sub("", root[0])[len("<svg"):]}'
    return paint(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{" ".join(map(str, window))}" '
                 f'preserveAspectRatio="none">{opening}{text[root.end():]}</svg>', *pixels)


def _visible_in(picture, window, step, margin):
    """Returns the part of the window in which its picture shows something, or None. A pixel of the picture is `step`
    reference pixels wide."""
    box = picture.getchannel(3).getbbox()
    if not box:
        return None
    left, top = (max(0, side * step - margin) for side in box[:2])
    right, bottom = (min(most, side * step + margin) for side, most in zip(box[2:], window[2:]))
    return window[0] + left, window[1] + top, right - left, bottom - top


def _rough_window(text, size):
    whole = 0, 0, *map(math.ceil, size)
    if whole[2] * whole[3] <= GLANCE_PIXELS:
        return whole
    pixels = [math.ceil(side / GLANCE) for side in size]
    glance = _draw(text, size, (0, 0, pixels[0] * GLANCE, pixels[1] * GLANCE), pixels)
    return _visible_in(glance, whole, GLANCE, 4 * GLANCE) or whole


def render_visible(text, size, effects):
    """Returns the picture of what is visible of a drawing, and its window. Returns None if nothing is visible."""
    rough = _rough_window(text, size)
    plain = _draw(text, size, rough, rough[2:])
    window = _visible_in(plain, rough, 1, SEARCH_MARGIN)
    if not window:
        return None
    if "pad" in effects or effects.get("scale", 1) > 1 or _fineness(text, window[2:]) > 1:
        return render(text, size, window, effects)
    left, top = window[0] - rough[0], window[1] - rough[1]
    return _finish(plain.crop((left, top, left + window[2], top + window[3])), window, effects), window


def render(text, size, window, effects):
    """Returns the picture of a window of a drawing, with straight alpha, and the window including its padding."""
    pad = effects.get("pad", 0)
    window = window[0] - pad, window[1] - pad, window[2] + 2 * pad, window[3] + 2 * pad
    pixels = _pixels(window, effects)
    larger = _fineness(text, pixels)
    return _finish(_draw(text, size, window, [side * larger for side in pixels]), window, effects), window


def _pixels(window, effects):
    return tuple(max(1, round(side * effects.get("scale", 1))) for side in window[2:])


def _fineness(text, pixels):
    least = 2 if HARD_FILTER.search(text) else 1
    return next((larger for most, larger in FINENESS if pixels[0] * pixels[1] <= most), least)


def _finish(picture, window, effects):
    scale = effects.get("scale", 1)
    picture = picture.resize(_pixels(window, effects), Image.LANCZOS)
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
    """Gives transparent pixels beside visible ones the colour of those, so that filtering shows no dark fringe. Clears
    all other transparent pixels, which then compress well."""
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
