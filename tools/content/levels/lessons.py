"""A level's tutorial steps."""
from .kinds import TUTORIALS
from .source import square

STEPS = {"swap": "Swap", "tap": "DoubleClick", "note": "ClickToContinue", "mallet": "Mallet", "cross": "CrossBooster",
         "bomb": "BombBooster", "wand": "MultiColorBoosterHammer"}
BUBBLE_HEIGHT = 380


def _place(at):
    return {"x": at[0], "y": at[1]}


def _step(level, kind, term, words):
    """`words` are squares, and signs whose squares are lit as well."""
    named = [square(word) for word in words if len(word) > 1 and word[1] == ","]
    signs = "".join(word for word in words if word != "light" and word[1:2] != ",")
    lit = sorted({*named, *level.squares_of(signs)})
    is_low = bool(lit) and 2 * sum(y for _, y in lit) / len(lit) < level.height - 1
    step = {"tutorialType": TUTORIALS[STEPS[kind]], "positions": [_place(at) for at in lit],
            "bubblePosition": _place((0, (BUBBLE_HEIGHT if is_low else -BUBBLE_HEIGHT) if lit else 0)),
            "bubbleTranslationKey": f"lesson.{term}"}
    if kind == "note":
        return {**step, "highlightTargets": True}
    step.update(primaryPosition=_place(named[-1]), arrowPosition=_place(named[-1]))
    if kind == "swap":
        step["secondaryPosition"] = _place(named[0])
    return step


def steps(level):
    debuts = [["note", *words[1:]] for words in level.source.all("new")]
    return [_step(level, kind, term, words) for kind, term, *words in debuts + level.source.all("teach")]
