"""Makes the steps of a level's tutorial."""
from ..faults import Fault
from .kinds import TUTORIALS
from .source import square

STEPS = {"swap": "Swap", "tap": "DoubleClick", "note": "ClickToContinue", "mallet": "Mallet", "cross": "CrossBooster",
         "bomb": "BombBooster", "wand": "MultiColorBoosterHammer"}
# The heights where the speech bubble can be, in units of the canvas. A bubble covers a square whose middle is closer
# than BUBBLE_REACH.
BUBBLE_PLACES = 380, -380, 0
BUBBLE_REACH = 140
BOARD_HEIGHT = 972
LARGEST_SQUARE = 120


def _place(at):
    return {"x": at[0], "y": at[1]}


def _bubble(level, lit):
    """Returns the place for the speech bubble where it covers the fewest of the highlighted squares."""
    if not lit:
        return 0, 0
    side = min(LARGEST_SQUARE, BOARD_HEIGHT / level.height)
    heights = [(y - (level.height - 1) / 2) * side for _, y in lit]
    return 0, min(BUBBLE_PLACES, key=lambda place: sum(abs(height - place) < BUBBLE_REACH for height in heights))


def _step(level, kind, term, words):
    """Makes one step. `words` are the highlighted squares, such as "3,0", and signs whose squares are all
    highlighted."""
    named = [square(word) for word in words if len(word) > 1 and word[1] == ","]
    signs = "".join(word for word in words if word != "light" and word[1:2] != ",")
    for sign in signs:
        if not level.squares_of(sign):
            raise Fault(f'{term.place}: the lesson highlights "{sign}", but the level\'s picture has no such sign')
    if kind != "note" and len(named) < 1 + (kind == "swap"):
        raise Fault(f'{kind.place}: must read like "teach swap {term} 3,0 4,0" or "teach {kind} {term} 3,0"')
    lit = sorted({*named, *level.squares_of(signs)})
    step = {"tutorialType": TUTORIALS[STEPS[kind]], "positions": [_place(at) for at in lit],
            "bubblePosition": _place(_bubble(level, lit)), "bubbleTranslationKey": f"lesson.{term}"}
    if kind == "note":
        return {**step, "highlightTargets": True}
    step.update(primaryPosition=_place(named[-1]), arrowPosition=_place(named[-1]))
    if kind == "swap":
        step["secondaryPosition"] = _place(named[0])
    return step


def steps(level):
    for word, shape in (("new", "new SimpleBox box.pine 1"), ("teach", "teach swap first-swap 3,0 4,0")):
        if any(len(words) < 2 for words in level.source.all(word)):
            raise Fault(f'{level.source.place_of(word)}: must read like "{shape}"')
    debuts = [["note", *words[1:]] for words in level.source.all("new")]
    taught = [[words[0].among(STEPS, "step"), *words[1:]] for words in level.source.all("teach")]
    return [_step(level, kind, term, words) for kind, term, *words in debuts + taught]
