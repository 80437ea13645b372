"""Finds the texts for the backs of the recipe's pieces, and draws them in each language."""
import functools
import json
import re
import zlib
from pathlib import Path

import numpy
from PIL import Image

from ..art import raster
from ..art.catalogue import Recipe
from ..art.drawing import Drawing
from ..art.easel import FRAME, PICTURE
from ..art.studio import Picture
from ..cache import code_digest
from ..faults import Fault, text_of
from . import handwriting, wax, writing

CODE = code_digest(handwriting.__file__, writing.__file__, wax.__file__, raster.__file__, __file__)
ENGLISH = "en"
PAPER, PIECE = "paper/recipe-back", re.compile(r"paper: (paper/recipe-back/(piece-(\d)))\n(?:.+\n)*?back: (.+)\n")
COLOURS = 64


def scrawls(source, packages, cache, painters, faults):
    """Returns the pictures of all sprites such as "lipstick/de/piece-1". The pivot is the middle of the piece of
    paper."""
    drawing = source / "art" / f"{PAPER}.svg"
    if not drawing.is_file():
        return []
    papers, started = Drawing(text_of(drawing), drawing), []
    languages = [ENGLISH, *sorted(folder.name for folder in source.glob("languages/*") if folder.is_dir())]
    for episode in sorted(source.glob("story/episode-*.md")):
        for _, piece, number, text in PIECE.findall(text_of(episode)):
            paper = papers.only(papers.named_shapes()[piece])
            for language in languages:
                said, place = _said(source, language, episode, text)
                files = handwriting.font_files(language, packages)
                ingredients = CODE, paper, said, language, number, [Path(file).name for file in files]
                make = functools.partial(_make, painters, paper, papers.size, said, language, int(number), files)
                started.append((f"lipstick/{language}/{piece}", drawing, papers, cache.start("lipstick", ingredients, make, place)))
    pictures = []
    for name, place, papers, job in started:
        with faults:
            frame = json.loads((job.result() / FRAME).read_text())
            recipe = Recipe(name, str(place), papers, {"atlas": "-".join(name.split("/")[:2]), "pivot": frame.pop("pivot")})
            pictures.append(Picture(recipe, job.result() / PICTURE, **frame))
    return pictures


def _said(source, language, episode, text):
    """Returns the text in that language, and the file that contains it."""
    file = source / "languages" / language / "story" / episode.name
    found = language != ENGLISH and re.search(rf"^en: {re.escape(text)}\n{language}: (.+)$", text_of(file), re.M)
    return (found[1], file) if found else (text, episode)


def _make(painters, *arguments):
    painters.submit(write, *arguments).result()


def write(paper, size, text, language, number, files, folder):
    """Draws the text on a piece of paper, and cuts the picture to what is visible. This runs in a painter's process."""
    pen, seed = writing.PENS.get(language, writing.PEN), zlib.crc32(f"{language}{number}".encode())
    picture, (left, top, width, height) = raster.render_visible(paper, size, {})
    inside = numpy.array(picture.getchannel("A"))
    room = (wax.blur(inside / 255., 9) > .93).astype("u1") * 255
    written = writing.largest(room, handwriting.Handwriting(files), text, writing.SLOPES[number - 1], seed, pen)
    if not written:
        raise Fault(f'"{text}" is too long; nobody could read it on that piece of paper')
    letters, height_of_letters = written
    scrawl = wax.painted(inside, letters, pen * height_of_letters, seed)
    shown = scrawl.getchannel("A").getbbox()
    scrawl = scrawl.crop(shown).quantize(COLOURS, Image.Quantize.FASTOCTREE, dither=Image.Dither.NONE).convert("RGBA")
    scrawl.save(folder / PICTURE, compress_level=1)
    window = left + shown[0], top + shown[1], *scrawl.size
    (folder / FRAME).write_text(json.dumps({"pixels": scrawl.size, "window": window, "pivot": [left + width / 2, top + height / 2]}))
