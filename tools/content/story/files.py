"""Makes all files that come from the story's script."""
import json

from ..faults import Fault, Faults, suggestion
from ..jsonfile import JsonFile
from ..languages.pairs import Translations
from . import records
from .cast import read_cast
from .scenes import cutscenes
from .script import read_story
from .staging import LEFT, RIGHT
from .terms import ScriptTerms


THINGS = "templates/Dialog/Things"
ROOM_MIDDLE, NEAR_MIDDLE = 1296, 60     # in pixels of a room's drawing
# During a choice, the camera looks this far to the right of the thing, to leave room for the panel with the options.
BESIDE_PANEL = 150


class StoryContext:
    """Holds what all modules of this folder look up, and what they collect for the files that are written last."""

    def __init__(self, source, episodes, sprites, translations):
        self.faults = Faults()
        self._source = source
        self.cast = read_cast(source / "story/cast.md")
        self.terms = ScriptTerms(source, self.faults, translations)
        self.dialogues, self.emotions, self.page_ids = [], {}, {}
        self._sprites = sprites
        self._rooms = {episode.room: episode.number for episode in episodes}
        for episode in episodes:
            episode.guest.among(self.cast.characters, "character")
            for page in episode.pages:
                if page.name in self.page_ids:
                    raise Fault(f'{page.name.place}: there is already a page "{page.name}"')
                self.page_ids[page.name] = len(self.page_ids) + 1

    def picture(self, name):
        with self.faults:
            if name not in self._sprites:
                remedy = "a line in a list of art/icon/" if name.startswith("icon/") else f"art/{name}.svg"
                raise Fault(f'{name.place}: unknown picture "{name}"{suggestion(name, self._sprites)} (a new one needs {remedy})')
        return name

    def thing(self, name):
        """Checks that there is such a template. The sheet importer calls this with a folder that has no templates. Then
        every name is fine."""
        things = self._source / THINGS
        return name.among([file.stem for file in things.glob("*.json")], "thing") if things.is_dir() else name

    def earlier_room(self, room, episode):
        """Returns the number of the episode with that room. The room must be part of the game, because a downloaded one
        may be missing."""
        number = self._rooms[room.among([name for name, number in self._rooms.items() if number < episode.number], "earlier room")]
        if (self._source / f"bundles/makeoverepisode{number}").is_dir():
            raise Fault(f"{room.place}: that room is downloaded, so it may be missing")
        return number

    def side_of(self, episode, task):
        """Returns the side of the room on which the task's thing stands. Returns None if it is in the middle or
        everywhere."""
        file = self._source / f"episodes/episode-{episode.number}.json"
        thing = JsonFile(file).data.get("room", {}).get("things", {}).get(task.thing, {}) if file.is_file() else {}
        middle = thing.get("camera", [ROOM_MIDDLE])[0] - (BESIDE_PANEL if "choices" in thing else 0)
        return None if abs(middle - ROOM_MIDDLE) < NEAR_MIDDLE else LEFT if middle < ROOM_MIDDLE else RIGHT


def _text(record):
    """Writes each entry of a collection on its own line, so that the lines in the game's error messages are useful."""
    def compact(value):
        return json.dumps(value, ensure_ascii=False, separators=(",", ":"))

    def spread(value):
        return "[\n" + ",\n".join(map(compact, value)) + "]" if isinstance(value, (list, tuple)) else compact(value)

    return ("{" + ",\n".join(f"{compact(name)}:{spread(value)}" for name, value in record.items()) + "}\n").encode()


def _check_acting(source, episode):
    for task in episode.tasks:
        for name, value in task.acting.items():
            if name == "voice":
                rows = JsonFile(source / "collections/audio/character.json").data["m_audioCollection"]["rows"]
                value.among([row[0] for row in rows], "voice")
                continue
            for folder in (source, *source.glob("bundles/*")):
                for skeleton in folder.glob(f"skeletons/guest/{episode.guest}.json"):
                    value.among(JsonFile(skeleton).data["animations"], "animation")


def story_files(source, sprites, translations=Translations):
    """Returns the bytes of each file, by its path below build/content. `sprites` are the names of all sprites."""
    episodes = read_story(source / "story").episodes
    if not episodes:
        return {}
    for episode in episodes:
        _check_acting(source, episode)
    context = StoryContext(source, episodes, sprites, translations)
    scenes = [scene for episode in episodes for scene in cutscenes(episode, context)]
    collections = {**records.quest_collections(episodes, context), **records.episode_collections(episodes, context),
                   **records.cast_collections(context), **records.page_collections(episodes, context),
                   "Cutscenes/Story": {"Cutscenes": [{"id": number, **scene} for number, scene in enumerate(scenes, 1)]},
                   "DialoguesData/Dialogues": {"Dialogs": context.dialogues}}
    texts = context.terms.files("script")
    context.faults.stop_if_any()
    files = {**{f"collections/{name}": record for name, record in collections.items()},
             "Dialog/Emotions/SpeakerEmotionCollection": {"Emotions": list(context.emotions.values())},
             "templates/story/names": records.names_template(episodes, context.cast)}
    return {**{f"{path}.json": _text(record) for path, record in files.items()}, **texts}
