"""Makes all files that come from content/episodes/."""
import json

from ..jsonfile import OBJECT, JsonFile
from ..languages.pairs import Choices
from ..languages.terms import Terms
from ..story.script import read_story
from . import guest, hands, hidden, life, room
from .episode import Episode

# The sections of an episode's file, and the functions that build them. They are called in this order, with the episode
# and the section.
SECTIONS = {"room": room.build, "guest": guest.build, "hands": hands.build, "life": life.build, "hidden": hidden.build}


def sprites_in(media):
    """Returns the sprites of all atlases among these made files."""
    atlases = (json.loads(text) for name, text in media.items() if name.startswith("atlases/") and name.endswith(".json"))
    return {name: sprite for atlas in atlases for name, sprite in atlas["sprites"].items()}


def _as_files(records):
    return {f"{path}.json": (json.dumps(record, ensure_ascii=False, indent=1) + "\n").encode() for path, record in records.items()}


def _build(episode, is_downloaded):
    episode.file.check(episode.file.data, dict.fromkeys(SECTIONS, OBJECT), required=("room",))
    for name, build in SECTIONS.items():
        if name in episode.file.data or name == "hidden":
            build(episode, episode.file.data.get(name, {}))
    return {**episode.files, f"templates/MakeOverEpisode{episode.number}": episode.template(is_downloaded)}


def episode_files(source, built_in, bundles, faults):
    """Adds the episodes' files to `built_in`, which are the files of the game itself. If an episode has a bundle, its
    files are added to that entry of `bundles` instead."""
    if not (source / "episodes").is_dir():
        return
    common, skin_sets, items, terms = sprites_in(built_in), [], [], Terms(source, faults, Choices)
    for story in read_story(source / "story").episodes:
        with faults:
            bundle = f"makeoverepisode{story.number}"
            folder = source / "bundles" / bundle if bundle in bundles else source
            episode = Episode(story, JsonFile(source / f"episodes/episode-{story.number}.json"), folder,
                              {**sprites_in(bundles.get(bundle, {})), **common})
            bundles.get(bundle, built_in).update(_as_files(_build(episode, bundle in bundles)))
            items += episode.items
            for key, caption in episode.captions.items():
                terms.add(key, caption, f"story/episode-{story.number}.md")
            skin_sets += [{"MainTaskID": number, "areaNo": story.number, "TaskType": task["makeoverTaskType"]}
                          for number, task in sorted(episode.main_tasks.items())]
    built_in.update(_as_files({"collections/Skins": {"skinSets": skin_sets}, "collections/Items": {"itemList": items}}))
    built_in.update(terms.files("choices"))
