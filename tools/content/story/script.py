"""Reads the episodes of content/story/ with their tasks, quests, scenes and pages."""
import re
from dataclasses import dataclass, field

from ..faults import Fault, Faults
from .source import Stage, Text, read_sections

TITLE = re.compile(r"(\d+): *(.+)")
TWO_COLUMNS = {"hair"}
SECOND_RECORDS_FROM = 1000
WHOLE = 100
ACTING = "animation", "trying", "voice"


@dataclass(eq=False)
class Task:
    """The main task, the skin set and the hands-on record of a task have the same `id`."""
    id: int
    name: str
    place: str
    title: Text
    scenes: dict
    owner: str = ""
    thing: str = ""
    of_guest: bool = False
    price: int = 0
    share: int = 0
    minutes: int = 0
    waits: list = field(default_factory=list)
    quest_title: Text = None
    acting: dict = field(default_factory=dict)
    quest_id: int = 0

    def scene_name(self, moment):
        return f"{self.name}-{moment}"

    @property
    def is_choice(self):
        return any(isinstance(line, Stage) and line.verb == "choice" for line in self.scenes["after"])

    @property
    def columns(self):
        """Returns how many choices the player makes in this task. The panel with the options is shown once for each."""
        return 2 if self.thing in TWO_COLUMNS else 1

    @property
    def second_record(self):
        """Returns the id of the hands-on record for the second choice."""
        return SECOND_RECORDS_FROM + self.id


@dataclass(eq=False)
class Quest:
    tasks: list
    needs: list = field(default_factory=list)

    @property
    def id(self):
        """Returns the lowest id of the quest's tasks. A task that is added later has a higher one, even if it comes
        first. So the quest keeps its id."""
        return min(task.id for task in self.tasks)

    @property
    def name(self):
        return self.tasks[0].name

    @property
    def title(self):
        return self.tasks[0].quest_title or self.tasks[0].title


@dataclass
class Page:
    kind: str
    name: Text
    title: Text
    texts: list
    writer: Text
    paper: Text
    picture: Text
    back: Text


@dataclass
class Gift:
    percent: int
    items: list
    place: str


@dataclass(eq=False)
class Episode:
    """The number of an episode is also that of its area. All episodes except the first start with the free task
    `welcome`."""
    number: int
    title: Text
    place: str
    room: Text
    room_name: Text
    guest: Text
    card: list
    gifts: list
    welcome: Task = None
    opening: list = field(default_factory=list)
    tasks: list = field(default_factory=list)
    quests: list = field(default_factory=list)
    pages: list = field(default_factory=list)


@dataclass
class Story:
    episodes: list


def _gift(entry):
    items = [[Text(word, item.place) for word in item.partition(" ")[::2]] for item in entry.value.listed()]
    return Gift(entry.number.number(), [(kind, amount.number()) for kind, amount in items], entry.value.place)


def _scenes(section, *moments):
    for part in section.parts:
        part.allow(lines=True)
    scenes = {part.kind.among(moments, "heading"): list(part.lines) for part in section.parts}
    if len(scenes) < len(section.parts) or not scenes.get("after"):
        raise Fault(f'{section.place}: needs a scene "### after", and can have each scene only once')
    return scenes


def _welcome(section, episode):
    section.allow("id", "title", parts=["after"])
    return Task(section.one("id").number(), f"{episode.guest}-welcome", section.place, section.one("title"),
                _scenes(section, "after"), owner=episode.guest, of_guest=True)


def _task(section, episode):
    section.allow("id", "title", "price", "waits", "share", "minutes", "quest", *ACTING, parts=["before", "start", "after"])
    owner = next((name for name in (episode.room, episode.guest) if section.name.startswith(f"{name}-")), None)
    if not owner:
        raise Fault(f'{section.place}: the name must begin with "{episode.room}-" or "{episode.guest}-"')
    acting = {name: section.optional(name) for name in ACTING if section.optional(name)}
    if acting and owner != episode.guest:
        raise Fault(f"{next(iter(acting.values())).place}: only a task of the guest has an animation or a voice")
    minutes, waits = section.optional("minutes"), section.one("waits")
    return Task(section.one("id").number(), section.name, section.place, section.one("title"),
                _scenes(section, "before", "after", *(["start"] if minutes else [])),
                owner, section.name.removeprefix(f"{owner}-"), owner == episode.guest,
                section.one("price").number(), section.one("share").number(), minutes.number() if minutes else 0,
                [] if waits == "none" else waits.listed(), section.optional("quest"), acting)


def _page(section):
    section.allow("title", "text", "from", "paper", "picture", "back")
    back = section.optional("back")
    if back and not section.optional("paper"):
        raise Fault(f'{back.place}: needs a "paper" to be written on')
    return Page(section.kind, section.name, section.one("title"), section.exactly(1 if back else 2, "text"),
                section.optional("from"), section.optional("paper"), section.optional("picture"), back)


def _add_section(section, episode):
    kind = section.kind.among(["welcome", "task", "scene", "letter", "newspaper"], "heading")
    if kind == "welcome":
        episode.welcome = _welcome(section, episode)
    elif kind == "task":
        episode.tasks.append(_task(section, episode))
    elif kind == "scene":
        section.allow(lines=True)
        before = episode.tasks[-1] if episode.tasks else episode.welcome
        (before.scenes["after"] if before else episode.opening).extend([Stage(Text("scene", section.place), section.name),
                                                                        *section.lines])
    else:
        episode.pages.append(_page(section))


def _form_quests(episode):
    """Puts the tasks into quests. A quest waits for everything that its tasks wait for."""
    quest_of, by_title = {}, {}
    for task in episode.tasks:
        if task.name in quest_of:
            raise Fault(f'{task.place}: there is already a task "{task.name}"')
        quest = by_title.setdefault(task.quest_title or task, Quest([]))
        for name in task.waits:
            needed = quest_of[name.among(quest_of, "earlier task")]
            if needed is not quest and needed not in quest.needs:
                quest.needs.append(needed)
        quest.tasks.append(task)
        quest_of[task.name] = quest
    episode.quests = list(by_title.values())
    for task in episode.tasks:
        task.quest_id = quest_of[task.name].id
    for number, quest in enumerate(episode.quests):
        if any(needed not in episode.quests[:number] for needed in quest.needs):
            raise Fault(f"{quest.tasks[-1].place}: its quest waits for a quest that begins later in the file")


def _check_sums(episode):
    if not episode.tasks or sum(task.share for task in episode.tasks) != WHOLE:
        shares = sum(task.share for task in episode.tasks)
        raise Fault(f"{episode.place}: the shares of the tasks must add up to {WHOLE}, not {shares}")
    percents = [gift.percent for gift in episode.gifts]
    if percents[-1:] != [WHOLE] or percents != sorted(set(percents)):
        raise Fault(f'{episode.place}: the gifts must be in rising order, up to "gift {WHOLE}"')


def _episode(path, number):
    top = read_sections(path)
    top.allow("room", "place", "guest", "card", "gift", parts=[part.kind for part in top.parts])
    title = TITLE.fullmatch(top.name)
    if top.kind != "Episode" or not title or int(title[1]) != number:
        raise Fault(f'{top.place}: must read "# Episode {number}: Its Title"')
    episode = Episode(number, Text(title[2], top.place), top.place, top.one("room"), top.one("place"),
                      top.one("guest"), top.exactly(3, "card"), [_gift(entry) for entry in top.fields if entry.name == "gift"])
    faults = Faults()
    for section in top.parts:
        with faults:
            _add_section(section, episode)
    faults.stop_if_any()
    if bool(episode.welcome) == (number == 1) or (episode.welcome and episode.opening):
        raise Fault(f'{top.place}: the first episode opens with "## scene", every other with "## welcome"')
    _check_sums(episode)
    _form_quests(episode)
    return episode


def _chain(episodes):
    """Lets each episode wait for the last quest of the one before it, and each episode's last quest for all its
    others."""
    before = []
    for episode in episodes:
        if episode.welcome:
            episode.welcome.quest_id = episode.welcome.id
            before = [Quest([episode.welcome], before)]
        for quest in episode.quests:
            quest.needs = quest.needs or before
        *others, last = episode.quests
        last.needs = others or before
        if episode.welcome:
            episode.quests.insert(0, before[0])
        before = [last]


def _check_ids(episodes):
    """Checks that every task has an id of its own. The ids may be in any order, and must never change."""
    tasks = [task for episode in episodes for task in (episode.welcome, *episode.tasks) if task]
    free, owners, faults = max(task.id for task in tasks) + 1, {}, Faults()
    for task in tasks:
        with faults:
            if task.id in owners:
                raise Fault(f'{task.place}: the id {task.id} belongs to "{owners[task.id]}"; the next free one is {free}')
            if not 0 < task.id < SECOND_RECORDS_FROM:
                raise Fault(f"{task.place}: the id must lie between 1 and {SECOND_RECORDS_FROM - 1}; the next free one is {free}")
            owners[task.id] = task.name
    faults.stop_if_any()


def read_story(folder):
    episodes, faults = [], Faults()
    for number in range(1, len(list(folder.glob("episode-*.md"))) + 1):
        with faults:
            episodes.append(_episode(folder / f"episode-{number}.md", number))
    faults.stop_if_any()
    if episodes:
        _check_ids(episodes)
    _chain(episodes)
    return Story(episodes)
