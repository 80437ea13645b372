"""Makes all files that come from content/levels/."""
import json
import re

from ..faults import Fault, Faults
from ..jsonfile import JsonFile
from .kinds import DIFFICULTIES, OBSTACLES
from .level import Level
from .source import read_legend, read_levels

BUILT_IN = "collections/ScriptableLevels"
SERVED = [f"server/tandrel/tilvessa/{platform}/LevelData/A" for platform in ("android", "ios")]
LAST_EASY_LEVEL = 20
ALL_TEST_GROUPS = 15


def _text(record):
    """Writes each field on its own line, and each entry of a list too."""
    def compact(value):
        return json.dumps(value, separators=(",", ":"))

    def spread(value):
        return "[\n" + ",\n".join(map(compact, value)) + "]" if isinstance(value, list) else compact(value)

    return "{" + ",\n".join(f'"{name}":{spread(value)}' for name, value in record.items()) + "}\n"


def _catalogue(sources):
    def entry(source):
        usual = "EasyLevel" if source.number <= LAST_EASY_LEVEL or source.all("new") else "MediumLevel"
        kind = source.all("kind") and source.word("kind").among(DIFFICULTIES, "kind of level")
        return {"levelNo": source.number, "canyLeveltype": 0,
                "candyLevelDifficultyType": DIFFICULTIES[kind or usual], "testGroupEnum": ALL_TEST_GROUPS}

    return {"updateTime": 0, "versionCode": 1, "candyLevelInfos": [entry(source) for source in sources]}


def _debuts(sources):
    debuts = [(words[0], source.number) for source in sources for words in source.all("new")]
    return {"itemUnlockInfos": [{"obstacleItemType": OBSTACLES[thing], "level": level}
                                for thing, level in debuts if thing in OBSTACLES],
            "itemUnlockSpriteInfos": [{"itemSprite": thing, "level": level}
                                      for thing, level in debuts if thing not in OBSTACLES]}


def _level_files(source, legend):
    try:
        record = Level(source, legend).record()
    except (KeyError, TypeError, ValueError) as error:
        raise Fault(f"{source.place}: level {source.number} cannot be read: {error!r}") from None
    yield f"{BUILT_IN}/0-999/Master_{source.number}_WXYZ.json", record
    if source.all("served"):
        more = source.word("served")
        if not re.fullmatch(r"[+-]\d+", more):
            raise Fault(f'{more.place}: must read like "served +2"')
        moves = record["totalMoves"] + int(more)
        for folder in SERVED:
            yield f"{folder}/Level{source.number}.json", {**record, "totalMoves": moves}


def _check_lessons(record, source, terms):
    for step in record.get("tutorialBaseData", []):
        if (key := step["bubbleTranslationKey"]) not in terms.data:
            raise Fault(f'{source.place}: its lesson uses the text key "{key}", which is not in {terms.path.name}')


def _refuse_hand_made(folder, files):
    """Raises a Fault if an author has also written a level's JSON file. The game would play that one, and ignore the
    level's text."""
    for path in sorted((folder / BUILT_IN).glob("*/*.json")):
        if str(path.relative_to(folder)) in files:
            raise Fault(f"{path}: the game would play this file instead of the level in {folder / 'levels'}; draw the level there, and delete this file")


def level_files(source):
    """Returns the bytes of each file. Their paths are below content/, except those that begin with "server/"."""
    folder, terms = source / "levels", source / "terms/lessons.json"
    if not folder.is_dir():
        return {}
    legend, levels, faults, records = read_legend(folder), read_levels(folder), Faults(), {}
    for level in levels:
        with faults:
            made = dict(_level_files(level, legend))
            if terms.is_file():
                _check_lessons(next(iter(made.values())), level, JsonFile(terms))
            records |= made
    with faults:
        records[f"{BUILT_IN}/LevelInfoCollection.json"] = _catalogue(levels)
    faults.stop_if_any()
    records["collections/NewItemUnlockData.json"] = _debuts(levels)
    _refuse_hand_made(source, records)
    return {path: _text(record).encode() for path, record in records.items()}
