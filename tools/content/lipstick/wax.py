"""Draws lines that look like lipstick on paper: with streaks, ragged edges, a shiny ridge and crumbs, and smeared by a
sleeve."""
import math

import numpy
from PIL import Image, ImageDraw

from .writing import ripple

LIPSTICK, RIDGE, SHINE = (numpy.array(colour) for colour in ((154, 31, 184), (104, 14, 132), (214, 112, 232)))


def blur(values, radius):
    """Blurs an array by averaging it three times."""
    for _ in range(3):
        for axis in (0, 1):
            sums = numpy.cumsum(numpy.pad(values, [(radius + 1, radius) if each == axis else (0, 0) for each in (0, 1)], mode="edge"), axis)
            ends = numpy.arange(2 * radius + 1, sums.shape[axis])
            values = (numpy.take(sums, ends, axis) - numpy.take(sums, ends - 2 * radius - 1, axis)) / (2 * radius + 1)
    return values


def _noise(chance, shape, cell):
    small = chance.random((shape[0] // cell + 3, shape[1] // cell + 3)).astype("f4")
    large = Image.fromarray(small).resize((small.shape[1] * cell, small.shape[0] * cell), Image.BICUBIC)
    return numpy.array(large)[:shape[0], :shape[1]]


def _strokes(letters, width, shape, chance):
    """Draws the lines. Two letters in five get a second line beside the first."""
    picture = Image.new("L", (shape[1] * 2, shape[0] * 2))
    draw = ImageDraw.Draw(picture)
    for letter in letters:
        pressure = ripple(chance, letter / width, .5, 9)[:, 0] - letter[:, 0] / width
        for (x, y), press in zip(letter * 2, numpy.clip(pressure, -1, 1)):
            radius = width * (1 + .16 * press)
            draw.ellipse((x - radius, y - radius, x + radius, y + radius), 255)
        if chance.random() < .4:
            radius = width * .62
            for x, y in ripple(chance, letter, width * .3, width * 9) * 2 + chance.normal(0, width * .5, 2):
                draw.ellipse((x - radius, y - radius, x + radius, y + radius), 255)
    return numpy.array(picture.resize(shape[::-1], Image.BOX)) / 255.


def _streaks(slope_x, slope_y, chance):
    """Returns noise that is stretched along the lines. These run at right angles to the slope of the blurred
    writing."""
    shape = slope_x.shape
    xx, xy, yy = (blur(product, 9) for product in (slope_x * slope_x, slope_x * slope_y, slope_y * slope_y))
    along = .5 * numpy.arctan2(2 * xy, xx - yy) + math.pi / 2
    grain, streaks = chance.random(shape), numpy.zeros(shape)
    ys, xs = numpy.mgrid[:shape[0], :shape[1]]
    for far in range(-16, 17, 2):
        streaks += grain[numpy.clip(ys + numpy.sin(along) * far, 0, shape[0] - 1).astype(int),
                         numpy.clip(xs + numpy.cos(along) * far, 0, shape[1] - 1).astype(int)]
    streaks = blur(streaks / 17, 1)
    return (streaks - streaks.mean()) / streaks.std()


def _smear(ink, right, width, tooth, chance):
    """Returns a pale smear to the right. It is strongest where the writing ends."""
    shape, wiped = ink.shape, int(width * 4.2)
    columns = numpy.arange(shape[1])
    wet, smear = ink * numpy.clip((columns - right + width * 9) / (width * 7), 0, 1), numpy.zeros(shape)
    for far in range(0, wiped, 3):
        moved = numpy.roll(wet, (int(far * .2 + 5 * math.sin(far / 30)), far), (0, 1))
        moved[:, :far] = 0
        smear = numpy.maximum(smear, moved * (1 - far / wiped) ** 1.3)
    threads = _noise(chance, (shape[0], 8), 9)[:, :1]
    return blur(smear, 3) * .6 * numpy.clip(.25 + threads * 1.1, 0, 1) * (.6 + .5 * tooth)


def _crumbs(letters, width, shape, chance):
    picture = Image.new("L", shape[::-1])
    draw, points = ImageDraw.Draw(picture), numpy.concatenate(letters)
    for x, y in points[chance.integers(0, len(points), 26)] + chance.normal(0, width * .9, (26, 2)):
        radius = chance.uniform(1, 3.4)
        draw.ellipse((x - radius, y - radius * .8, x + radius, y + radius * .8), 210)
    return numpy.array(picture) / 255.


def painted(paper, letters, width, seed):
    """Returns a picture of the writing without the paper. It is as large as the paper."""
    chance, shape = numpy.random.default_rng(seed), paper.shape
    solid = _strokes(letters, width, shape, chance)
    slope_y, slope_x = numpy.gradient(blur(solid, max(3, int(width / 5))))
    streaks = _streaks(slope_x, slope_y, chance)
    tooth = _noise(chance, shape, 3) * .6 + _noise(chance, shape, 7) * .4      # roughness of the paper

    edge = numpy.clip((blur(solid, 2) - .5 + (tooth - .5) * .62 + streaks * .05) * 5 + .5, 0, 1)
    # Where the lipstick skipped, the paper shows. Thin lines have fewer such gaps.
    thick = _noise(chance, shape, 60) + .16 * streaks + .5 * (tooth - .5) + max(0, .5 - width / 40)
    ink = edge * (.42 + .58 * numpy.clip((thick - .14) * 7, 0, 1))
    smear = _smear(ink, max(letter[:, 0].max() for letter in letters), width, tooth, chance)
    alpha = numpy.maximum(numpy.maximum(ink, smear), _crumbs(letters, width, shape, chance) * (1 - ink)) * paper / 255.

    # The light comes from the upper left, and the writing is a waxy ridge.
    relief = numpy.clip((slope_x + slope_y) * width * .6 + streaks * .2, -1, 1)[..., None] * (ink[..., None] > .2)
    colour = LIPSTICK + numpy.where(relief > 0, SHINE - LIPSTICK, LIPSTICK - RIDGE) * relief * .8
    # Invisible pixels get this colour too. They then compress well, and filtering shows no dark fringe.
    colour[alpha * 255 < 1] = LIPSTICK
    return Image.fromarray(numpy.dstack([numpy.clip(colour, 0, 255), alpha * 255]).astype("u1"), "RGBA")
