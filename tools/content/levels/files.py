"""All files that are made from the levels' texts."""
import json

from ..faults import Fault
from .kinds import DIFFICULTIES, OBSTACLES, TOP
from .level import Level
from .source import read_legend, read_levels

CONTENT = TOP / "content"
BUILT_IN = "collections/ScriptableLevels"
SERVED = [f"server/tandrel/tilvessa/{platform}/LevelData/A" for platform in ("android", "ios")]
LAST_EASY_LEVEL = 20
ALL_TEST_GROUPS = 15


def _text(record):
    """Each field on a line of its own, and each entry of a list."""
    def compact(value):
        return json.dumps(value, separators=(",", ":"))

    def spread(value):
        return "[\n" + ",\n".join(map(compact, value)) + "]" if isinstance(value, list) else compact(value)

    return "{" + ",\n".join(f'"{name}":{spread(value)}' for name, value in record.items()) + "}\n"


def _catalogue(sources):
    def entry(source):
        usual = "EasyLevel" if source.number <= LAST_EASY_LEVEL or source.all("new") else "MediumLevel"
        return {"levelNo": source.number, "canyLeveltype": 0,
                "candyLevelDifficultyType": DIFFICULTIES[source.one("kind", [usual])[0]], "testGroupEnum": ALL_TEST_GROUPS}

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
    except KeyError as error:
        raise Fault(f"{source.place}: {error} is unknown") from None
    except (TypeError, ValueError) as error:
        raise Fault(f"{source.place}: {error}") from None
    yield f"{BUILT_IN}/0-999/Master_{source.number}_WXYZ.json", record
    for (more,) in source.all("served"):
        for folder in SERVED:
            yield f"{folder}/Level{source.number}.json", {**record, "totalMoves": record["totalMoves"] + int(more)}


def make(folder=CONTENT / "levels"):
    """The text of each file, by its path below content/."""
    legend, sources = read_legend(folder), read_levels(folder)
    records = dict(file for source in sources for file in _level_files(source, legend))
    records[f"{BUILT_IN}/LevelInfoCollection.json"] = _catalogue(sources)
    records["collections/NewItemUnlockData.json"] = _debuts(sources)
    return {path: _text(record) for path, record in records.items()}


def leftovers(files, content=CONTENT):
    """Level files that no text stands for."""
    return [path for folder in (f"{BUILT_IN}/0-999", *SERVED) for path in (content / folder).glob("*.json")
            if str(path.relative_to(content)) not in files]


def write(content=CONTENT):
    files = make(content / "levels")
    for path in leftovers(files, content):
        path.unlink()
    for name, text in files.items():
        path = content / name
        if not path.is_file() or path.read_text() != text:
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(text)
