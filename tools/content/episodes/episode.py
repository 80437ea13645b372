"""One episode while it is being put together."""
from ..faults import Fault

DRAWING = 2592, 1080
PIXELS_PER_UNIT = 100


def units(*pixels):
    return [round(value / PIXELS_PER_UNIT, 3) for value in pixels]


def in_world(x, y):
    """A point of a room's drawing, which counts from its upper left corner."""
    return units(x - DRAWING[0] / 2, DRAWING[1] / 2 - y)


class Episode:
    """Each section of the episode's file has a module, which reads `file` and `story` and adds to the rest."""

    def __init__(self, story, file, folder, sprites):
        self.story = story          # of story/script.py
        self.number = story.number
        self.file = file
        self.folder = folder        # where its art and skeletons lie: content/, or its bundle
        self.sprites = sprites      # name: entry of its atlas, for all that the episode may show

        self.main_tasks = {}        # id: MainTask
        self.progress = []          # MakeoverTaskProgressData
        self.controller = {}        # fields of MakeoverEpisodeController
        self.children = []          # of the root; one named like an object of the template room/episode changes that
        self.files = {}             # path without ".json": record; they travel with the episode
        self.captions = {}          # English, by the term's key
        self.items = []             # ItemData of what answers a finger

    def add_task(self, task, kind, **fields):
        """The main task of a task of the story. `kind` is "Saloon", "DressUp" or "Decoration"."""
        self.main_tasks[task.id] = {"EpisodeID": self.number, "MainTaskID": task.id, "makeoverTaskType": kind,
                                    "TaskSprite": self.picture(f"task/{task.name}"), **fields}
        return self.main_tasks[task.id]

    def add_progress(self, task, **fields):
        """What the task must have left once it is done."""
        self.progress.append({"taskNo": task.quest_id, "MainTaskId": task.id, **fields})

    def picture(self, name):
        if name not in self.sprites:
            raise Fault(f'{self.file.place()}: there is no picture "{name}"; draw {self.folder / "art" / name}.svg')
        return name

    def choice(self, name, caption, *keys):
        """Caption and picture of the option `name`, such as "parlour-walls-a". `keys` lead to its caption in the file."""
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
