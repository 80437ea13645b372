"""Arranges the letters on a piece of paper, as large as they fit. The lines get cramped and sink."""
import math

import numpy
from PIL import Image, ImageDraw

SLOPES = 5, -6, 7, -5, -4       # by how many degrees the lines on each piece fall or rise
PENS = {"zh": .09, "hk": .088, "ja": .105, "ko": .11}       # width of the lipstick, as a share of a letter's height
PEN, DENSE = .15, .12
# In these texts a line may end at the spaces, which aren't written.
PAUSES = "さも ないと", "でて って", "この いえから", "パン ぬき", "ほしく ないの", "没有 肉桂卷", "沒有 玉桂卷", "谁也 不许", "誰也 不許"
BREAK = "<br>"
KOREAN = "가"
STEP = 10                       # size of the steps in which a place is searched for, in pixels of the paper
MAX_HEIGHT, MIN_HEIGHT = 300, 60    # height of a letter in pixels
MAX_LOST_SHARE = .012           # this share of the writing may lie beside the paper


def ripple(chance, points, size, length):
    """Moves points as an unsteady hand does. Points that are close to each other move in almost the same way."""
    moved = numpy.zeros_like(points)
    for _ in range(5):
        angle, phase = chance.uniform(0, 2 * math.pi, 2)
        waves = 2 * math.pi / (length * chance.uniform(.7, 1.6))
        along = points[:, 0] * math.cos(angle) + points[:, 1] * math.sin(angle)
        moved += numpy.sin(waves * along + phase)[:, None] * chance.normal(0, size / 2, 2)
    return points + moved


def _turned(points, radians):
    cosine, sine = math.cos(radians), math.sin(radians)
    return points @ numpy.array([[cosine, sine], [-sine, cosine]])


def _row(hand, line, chance, dense, tight, tall):
    """Returns the letters of one line, and its width. Towards the end of the line, the letters get smaller, closer
    together and lower."""
    row, x = [], chance.uniform(-.1, .25) * (not tight)
    for index, letter in enumerate(line):
        share = index / max(3, len(line) - 1)
        if letter.isspace():
            x += .42
            continue
        path, width = hand.path(letter)
        x += .1 * (letter in "!:")
        size = (1.1 - .26 * share ** 1.5) * chance.uniform(.9, 1.1)
        points = (path - [width / 2, -.5]) * [size * chance.uniform(.93, 1.07), size * tall]
        points[:, 0] -= points[:, 1] * chance.normal(0, .08)
        points = _turned(points, math.radians(chance.normal(0, 5 if dense else 7) + 8 * share ** 2))
        points = ripple(chance, points, .02 if dense else .03, .9)
        row.append(points + [x + width * size / 2, .2 * share ** 2 + chance.normal(0, .05)])
        # Korean letters have wide gaps inside them, so the gaps between letters and lines must be wider still.
        gap = .42 if letter >= KOREAN else .24 if dense else .2 if tight else .25
        x += width * size + gap * (1 - (.1 if dense else .3) * share)
    return row, x


def _written(hand, lines, slope, seed, dense, centred, tall):
    """Returns the points of all letters. The unit is the height of one letter."""
    chance, letters, floor = numpy.random.default_rng(seed), [], None
    tight = sum(map(len, lines)) > (8 if dense else 12)
    for line in lines:
        row, width = _row(hand, line, chance, dense, tight, tall)
        # The distance between two lines depends on how far down and up their letters reach.
        low, high = numpy.percentile(numpy.concatenate(row)[:, 1], (0, 100) if dense else (4, 96))
        gap = .55 if line[0] >= KOREAN else .2 if dense else .3 if tight else .36
        down = 0 if floor is None else floor + gap - low
        floor = high + down
        letters += [points + [-width / 2 if centred else 0, down] for points in row]
    return [_turned(points, math.radians(slope)) for points in letters]


def layouts(text):
    """Returns all ways to break a text into up to four lines. Those with the shortest longest line come first."""
    if BREAK in text:
        first, second = text.split(BREAK)
        return [above + below for above in layouts(first) for below in layouts(second) if len(above + below) < 5]
    glue = " " if " " in text else ""
    words = next((pauses for pauses in PAUSES if pauses.replace(" ", "") == text), text).split(" ")
    found = [[words[0]]]
    for word in words[1:]:
        found = [way[:-1] + [way[-1] + glue + word] for way in found] + [way + [word] for way in found]
    return sorted(found, key=lambda way: max(map(len, way)))


class Sheet:
    """Finds room for the writing on a piece of paper. `paper` is an array with 255 wherever there is paper."""

    def __init__(self, paper):
        height, width = (side // STEP for side in paper.shape)
        beside = numpy.array(Image.fromarray(paper).resize((width, height), Image.BOX)) < 200
        self.width, self.height = width, height
        beside = numpy.pad(beside, ((height, height), (width, width)), constant_values=True)
        self._shape, self._beside = beside.shape, numpy.fft.rfft2(beside)

    def place(self, points, radius, span):
        """Returns the upper left corner for these points, in steps. Returns None if too much of the writing would lie
        beside the paper."""
        ink = Image.new("1", self._shape[::-1])
        draw = ImageDraw.Draw(ink)
        for x, y in points[::5] + radius:
            draw.ellipse((x - radius, y - radius, x + radius, y + radius), 1)
        ink = numpy.array(ink)
        lost = numpy.fft.irfft2(self._beside * numpy.conj(numpy.fft.rfft2(ink)), self._shape) / ink.sum()
        y, x = numpy.nonzero(lost[:2 * self.height, :2 * self.width] < MAX_LOST_SHARE)
        if not len(x):
            return None
        # Prefers places far to the right. It then looks as if the paper had ended before the words did.
        best = numpy.argmax(x - .8 * abs(y - self.height - .45 * (self.height - span)))
        return [x[best] - self.width, y[best] - self.height]


def largest(paper, hand, text, slope, seed, pen):
    """Returns the letters in pixels of the paper, as large as possible, and their height. Returns None if they would be
    too small to read."""
    sheet, dense, best, most = Sheet(paper), pen < DENSE, None, 0
    for lines in layouts(text):
        for centred in (False, True)[:len(lines)]:
            for tall in (1, 1.4) if not dense and len(lines) == 1 else (1,):
                letters = _written(hand, lines, slope, seed, dense, centred, tall)
                points = numpy.concatenate(letters)
                low, span = points.min(0), numpy.ptp(points, axis=0)
                for size in range(MAX_HEIGHT, MIN_HEIGHT, -8):
                    if size * tall ** .6 <= most:
                        break
                    scale, radius = size / STEP, pen * size / STEP / 2 + .9
                    if (span[0] + pen) * scale >= sheet.width or (span[1] + pen) * scale >= sheet.height:
                        continue
                    if corner := sheet.place((points - low) * scale, radius, span[1] * scale):
                        most = size * tall ** .6
                        best = [(each - low) * size + (radius + numpy.array(corner)) * STEP for each in letters], size
                        break
    return best
