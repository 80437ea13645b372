"""Collects everything that is made for one episode."""
from ..faults import Fault

DRAWING = 2592, 1080
PIXELS_PER_UNIT = 100


def units(*pixels):
    return [round(value / PIXELS_PER_UNIT, 3) for value in pixels]


def in_world(x, y):
    """Converts a point of a room's drawing, counted from its upper left corner, into world units."""
    return units(x - DRAWING[0] / 2, DRAWING[1] / 2 - y)


class Episode:
    """The modules of this folder read `file` and `story`, and add to the other fields. Each of them handles one section
    of the episode's file."""

    def __init__(self, story, file, folder, sprites):
        self.story = story          # the Episode of story/script.py
        self.number = story.number
        self.file = file
        self.folder = folder        # the folder of its "art" and "skeletons": content/, or that of its bundle
        self.sprites = sprites      # all sprites that the episode may show: their entries in the atlases, by name

        self.main_tasks = {}        # MainTask records by id
        self.progress = []          # MakeoverTaskProgressData records
        self.controller = {}        # fields of the MakeoverEpisodeController
        # The children of the template's root object. A child with the name of an object in the template room/episode
        # changes that object.
        self.children = []
        self.files = {}             # records by path without ".json"; the bundle has them if the episode is downloaded
        self.captions = {}          # English texts by text key
        self.items = []             # ItemData records of the things that react when players touch them

    def add_task(self, task, kind, **fields):
        """Adds the main task that belongs to a task of the story. `kind` is "Saloon", "DressUp" or "Decoration"."""
        self.main_tasks[task.id] = {"EpisodeID": self.number, "MainTaskID": task.id, "makeoverTaskType": kind,
                                    "TaskSprite": self.picture(f"task/{task.name}"), **fields}
        return self.main_tasks[task.id]

    def add_progress(self, task, **fields):
        """Says what must be saved once the task is done. If a saved game lacks it, for example because the game was
        killed during the scene, the game adds it."""
        self.progress.append({"taskNo": task.quest_id, "MainTaskId": task.id, **fields})

    def picture(self, name):
        if name not in self.sprites:
            raise Fault(f'{self.file.place()}: there is no picture "{name}"; draw {self.folder / "art" / name}.svg')
        return name

    def choice(self, name, caption, *keys):
        """Returns caption and picture of the option `name`, such as "parlour-walls-a". `keys` lead to the caption in
        the episode's file."""
        if not caption or not isinstance(caption, str):
            raise Fault(f"{self.file.place(*keys)}: must be its English name")
        self.captions[f"choice.{name}"] = caption
        return {"ChoiceName": f"@choice.{name}", "ChoiceSprite": self.picture(f"choice/{name}")}

    def template(self, is_downloaded):
        components = {
            "MakeoverEpisodeController": {"EpisodeID": self.number, **self.controller},
            "EpisodeAllMainTaskHolder": {"AllMainTasks": [self.main_tasks[task.id] for task in self.story.tasks if task.id in self.main_tasks]},
            "MakeoverTaskProgressMaintaner": {"makeoverTaskProgressDataSO": {"makeoverTaskProgressDatas": self.progress}}}
        if is_downloaded:
            components["EpisodeAssetBundleResource"] = {
                "TaskImages": [self.picture(f"task/{task.name}") for task in self.story.tasks],
                "_AllEpisodeSpriteData": [{"EpisodeID": self.number, "EpisodeSprite": self.picture(f"episode/{self.story.room}")}]}
        return {"from": "room/episode", "name": f"MakeOverEpisode{self.number}", "components": components, "children": self.children}
