"""The command line of tools/build-content. It runs before every start of the game, so it imports slow modules only when
it needs them."""
import argparse
import collections
import os
import sys
import time
from pathlib import Path

from .cache import Cache, default_folder, locked
from .eventfiles import SOURCES as EVENT_SOURCES
from .faults import Fault, Faults
from .output import Output, fingerprint

TOP = Path(__file__).resolve().parents[2]
# The files and folders below content/ that the build reads. If none of them has changed, there is nothing to make.
SOURCES = ("art", "skeletons", "sound", "fonts.json", "bundles", "server", "story", "episodes", "community", "tiles", "tilematch",
           "levels", "collections/audio/character.json", "terms/lessons.json", "templates/events/data.json", *EVENT_SOURCES)
# The same for the folder of each language. All other translations are only checked, so that changing one doesn't start
# a whole build.
LANGUAGE_SOURCES = "language.json", "story", "villagers.md", "terms/startup.json"
# Headers of the game. The sources use the names of their enumerators.
KINDS = TOP / "game/board/core/kinds", TOP / "game/core/items/RewardableItemEnum.h"


def parse(words):
    parser = argparse.ArgumentParser(prog="build-content", description="Makes build/content and build/server.")
    parser.add_argument("--source", type=Path, default=TOP / "content", help="read this folder instead of content/")
    parser.add_argument("--build", type=Path, default=TOP / "build", help="write to this folder instead of build/")
    parser.add_argument("--list", nargs="+", metavar="PATTERN", help="print the names and sizes of these sprites, such as 'ui/*'")
    parser.add_argument("--sheet", nargs="+", metavar="PATTERN", help="draw these sprites side by side on build/sheet.png")
    parser.add_argument("--parts", metavar="SPRITE", help="print the parts of this drawing as children for a template")
    parser.add_argument("--draft", action="store_true", help="add missing translations to the files of each language, in English")
    parser.add_argument("--outdated", action="store_true", help="mark the translations whose English text has changed since")
    return parser.parse_args(words)


def build(source, target):
    with locked(target / "content.lock"):
        faults = Faults()
        with faults:
            make(source, target)
        with faults:
            check_texts(source, target)
        faults.stop_if_any()


def make(source, target):
    files = [*(source / name for name in SOURCES), *KINDS]
    files += [file for name in LANGUAGE_SOURCES for file in sorted(source.glob(f"languages/*/{name}"))]
    output, sources = Output(target), fingerprint(files)
    if output.is_made_from(sources):
        return
    from .pipeline import Pipeline
    began = time.monotonic()
    with Cache(default_folder()) as cache:
        output.publish(Pipeline(source, cache).make(), sources)
        if cache.made:
            counts = ", ".join(f"{kind} {count}" for kind, count in collections.Counter(cache.made).items())
            print(f"Content made in {time.monotonic() - began:.1f} s: {counts}", file=sys.stderr)
            cache.forget_unused()


def check_texts(source, target):
    passed, made = target / "texts-checked", target / "content"
    state = fingerprint(folder / name for folder in (source, made) for name in ("terms", "languages"))
    if passed.is_file() and state in passed.read_text():
        return
    from .languages.changes import Changes
    from .languages.check import check_terms
    check_terms(source, made)
    changes = Changes(source, passed)
    if news := list(changes.news()):
        print(*(line.replace(f"{TOP}{os.sep}", "") for line in news), sep="\n", file=sys.stderr)
        print("tools/build-content --outdated marks these translations for translators", file=sys.stderr)
    changes.remember(state=state)


def show(options):
    from .art.preview import Preview
    preview = Preview(options.build / "content")
    if options.list:
        print(preview.listing(options.list))
    if options.parts:
        print(preview.parts(options.parts))
    if options.sheet:
        preview.sheet(options.sheet).save(options.build / "sheet.png")
        print(options.build / "sheet.png")


def main(words):
    options = parse(words)
    try:
        if not options.source.is_dir():
            raise Fault(f"{options.source}: there is no such folder")
        if options.draft:
            from .languages.drafts import draft_texts
            draft_texts(options.source)
        if options.outdated:
            from .languages.changes import Changes
            Changes(options.source, options.build / "texts-checked").mark()
        build(options.source, options.build)
        if options.list or options.parts or options.sheet:
            show(options)
    except (Fault, OSError) as fault:
        print(str(fault).replace(f"{TOP}{os.sep}", ""), file=sys.stderr)
        if "is missing below this line" in str(fault):
            print("tools/build-content --draft adds all missing texts, in English until somebody translates them", file=sys.stderr)
        return 1
    return 0
