"""Turns scenes into cutscenes and their dialogues."""
from ..faults import Fault
from .source import Spoken, Text
from .staging import PLAYER, Line, Talk, stage

LONGEST_LINE = 110
MARKS = {"red-question-mark"}
NAME_COMMANDS = {"player": ("PlayerNameEnter", {}), "cat": ("PetNameEnter", {"PetName": "Cat"})}
# These backdrops hide the room while people speak somewhere else. The fair has lanterns, so its picture already looks
# as it does at night.
BACKDROPS = {place: f"backdrop/{place}-blurred" for place in ("garden", "fair")}
MOONLIT, ALWAYS_LIT = "#6a74c4", "fair"
STAGE_LINES = "work", "choice", "later", "night", "day", "card", "film", "room", "backdrop", "name", "show", "reveal", "think", "suspense", "thing", "scene", "scratch", "happens"
WITH_WORDS = "later", "night", "room", "backdrop", "name", "show", "think", "thing", "scene", "happens"
FOR_THE_NEXT_LINE = "think", "suspense", "thing"
# These lines end a scene. Afterwards the same people may stand elsewhere.
SCENE_ENDS = "scene", "later", "night", "day"
# Before these lines the screen closes, and opens again on what follows.
CLOSING = "later", "night", "day"


class Cutscene:
    """Collects the commands of a cutscene. Each one waits for those before it, unless several start together."""

    def __init__(self, name, episode, task, context):
        self._name, self._episode, self._task, self._context = name, episode, task, context
        self._speakers = context.cast.speakers(episode.guest)
        self._commands, self._awaited = [], []
        self._ahead = []            # the script from the current line on
        self._lines, self._for_next_line, self._backdrop = [], {}, None
        self._talks = []            # of the current scene
        self._room_is_new = self._is_night = False
        self._opening = None        # the command that opens the screen, while it is closed
        self._is_elsewhere = False  # true in the room of an earlier episode
        self._is_room_open = not (task and task is episode.welcome)
        self._dialogues = self._terms = self._works = 0

    def play(self, lines, does_the_task):
        for place, line in enumerate(lines):
            self._ahead = lines[place:]
            with self._context.faults:
                if isinstance(line, Spoken):
                    self._speak(line)
                else:
                    self._stage(line.verb.among(STAGE_LINES, "stage line"), line.rest)
        self._ahead = []
        self._end_dialogue()
        self._end_scene()
        if self._is_elsewhere:
            self._return_in_the_dark()
        self.command("SetDefaultCommand")
        self._commands[-1]["IfStuckTask"] = True
        if self._works != does_the_task:
            raise Fault(f'{(self._task or self._episode).place}: a task needs exactly one "> work" or "> choice", in "### after"')
        if not any(len(command["requirements"]) > 1 for command in self._commands):
            for command in self._commands:
                command["requirements"] = []
        return {"name": self._name, "episode": str(self._episode.number), "data": self._commands}

    def command(self, name, **parameters):
        self._together((name, parameters))

    def _together(self, *commands):
        if not self._is_room_open:
            self._open_room()
        if self._opening:
            self._awaited = self._start(self._awaited, self._opening)
            self._opening = None
        self._awaited = self._start(self._awaited, *commands)

    def _start(self, awaited, *commands):
        first = len(self._commands) + 1
        self._commands += [{"commandName": name, "id": number, "requirements": awaited,
                            "parameters": {key: str(value) for key, value in parameters.items()}}
                           for number, (name, parameters) in enumerate(commands, first)]
        return list(range(first, first + len(commands)))

    def _open_room(self):
        self._is_room_open = True
        self._awaited = self._start(self._awaited, ("SetEpisodeCommand", {}))

    def _speak_before(self, card, dialogue):
        """Shows a card until the dialogue ends. If the screen is closed, it opens on the card, and the dialogue starts
        only then."""
        if not self._opening:
            return self._together(card, dialogue)
        opened, shown = self._start(self._awaited, self._opening, card)
        self._opening = None
        self._awaited = [shown, *self._start([opened], dialogue)]

    def _term(self, text, speaker=""):
        """Adds a text, and returns its key. The key is relative to the texts of this episode."""
        self._terms += 1
        term = f"{self._name}.{self._terms}"
        self._context.terms.add(f"Story{self._episode.number}/{term}", text, speaker)
        return term

    def _person(self, name, mood, what):
        character = self._speakers[name.among(self._speakers, what)]
        if mood:
            character.sprite_name(mood)
        if (self._backdrop or self._is_elsewhere) and not character.code:
            raise Fault(f'{name.place}: the guest is always in the room, and can\'t speak elsewhere')
        return character

    def _listener(self, line):
        """Returns the listener that the script names. Returns None if it names nobody, and staging.py has to find
        out."""
        name, mood = line.listener.among(["", PLAYER, *self._speakers], "listener"), line.listener_mood
        if name == PLAYER and mood:
            raise Fault(f"{name.place}: nobody sees the player's face; delete \"({mood})\"")
        if name == line.speaker:
            raise Fault(f'{name.place}: {name} speaks to {name}; write "to {PLAYER}" if nobody on the stage listens')
        return PLAYER if name == PLAYER else self._person(name, mood, "listener") if name else None

    def _speak(self, line):
        speaker, listener = self._person(line.speaker, line.mood, "speaker"), self._listener(line)
        if not 0 < len(line.text) <= LONGEST_LINE:
            raise Fault(f"{line.text.place}: a line must have 1 to {LONGEST_LINE} characters")
        self._lines.append(Line(speaker, line.mood, self._term(line.text, line.speaker), listener, line.listener_mood, **self._for_next_line))
        self._for_next_line = {}

    def _dialogue(self, speechs):
        """Adds a dialogue, and returns the command that starts it. `speechs` may still be empty, and is filled
        later."""
        self._dialogues += 1
        name = f"{self._name}-{self._dialogues}"
        self._context.dialogues.append({"id": name, "speechs": speechs})
        return "StartDialog", {"DialogId": name}

    def _card(self, backdrop, only_background, stays=False):
        tint = {"Tint": MOONLIT} if self._is_night and backdrop != ALWAYS_LIT else {}
        return "InBetweenChatCharInfoCommand", {"EpisodeNumber": self._episode.number, "IsOnlyBackgroundShow": int(only_background),
                                                "Backdrop": self._context.picture(Text(BACKDROPS[backdrop], self._episode.place)), **tint,
                                                **({"Stays": True} if stays else {})}

    def _is_closing(self):
        verbs = (getattr(line, "verb", None) for line in self._ahead)
        return next((verb in CLOSING for verb in verbs if verb != "scene"), False)

    def _end_dialogue(self):
        if self._lines:
            news = self._context.side_of(self._episode, self._task) if self._room_is_new else None
            talk = Talk(self._lines, self._room_is_new, news)
            self._talks.append(talk)
            if self._backdrop:
                self._speak_before(self._card(self._backdrop, True, self._is_closing()), self._dialogue(talk.speechs))
            else:
                self._together(self._dialogue(talk.speechs))
        self._lines, self._backdrop, self._room_is_new = [], None, False

    def _end_scene(self):
        stage(self._talks)
        self._talks = []

    def _stage(self, verb, rest):
        if bool(rest) != (verb in WITH_WORDS):
            raise Fault(f'{verb.place}: "> {verb}" ' + ("takes no words" if rest else "needs more words"))
        if verb not in FOR_THE_NEXT_LINE:
            self._end_dialogue()
        if verb in SCENE_ENDS:
            self._end_scene()
        getattr(self, f"_on_{verb}")(rest)

    def _on_scene(self, _):
        """A new scene only starts a new dialogue, which has already happened here."""

    def _on_think(self, icon):
        picture = self._context.picture(Text(f"icon/{icon}", icon.place))
        self._context.emotions[icon] = {"Name": icon, "Type": "Mark" if icon in MARKS else "Bubble", "Icon": picture}
        self._for_next_line["emotion"] = icon

    def _on_thing(self, name):
        self._for_next_line["thing"] = self._context.thing(name)

    def _on_suspense(self, _):
        self._for_next_line["suspense"] = True

    def _on_work(self, _):
        self._works += 1
        for _ in range(self._task.columns if self._task else 0):
            self.command("StartSkinSetSelection", SkinSetId=self._task.id)
        self._room_is_new = bool(self._task) and not self._task.of_guest

    _on_choice = _on_work

    def _on_later(self, caption, is_night=False):
        term = f"Story{self._episode.number}/{self._term(caption)}"
        was_open, self._is_room_open = self._is_room_open, True
        self.command("SomeTimeLaterTransition", IsHideMode=True, Text=term, TransitionDuration=0.8, TextDuration=1.8)
        self.command("SetDefaultCommand")
        if not was_open:
            self._open_room()
        if self._is_elsewhere:
            self._enter(self._episode.number)
        self._is_night = is_night
        self._opening = "SomeTimeLaterTransition", {"IsHideMode": False, "TransitionDuration": 0.8, **({"IsNight": True} if is_night else {})}

    def _on_night(self, caption):
        self._on_later(caption, is_night=True)

    def _enter(self, episode):
        """Changes to the room of that episode. The screen must be closed meanwhile."""
        self._awaited = self._start(self._awaited, ("SetEpisodeCommand", {"EpisodeNumber": episode}))
        self._is_elsewhere = episode != self._episode.number

    def _on_room(self, room):
        if not self._opening:
            raise Fault(f'{room.place}: "> room" must follow "> later" or "> night", which hide the change')
        self._enter(self._context.earlier_room(room, self._episode))

    def _return_in_the_dark(self):
        fade = "BlackFade", {"BlackComeTime": 0.4, "IdleDuration": 0.4, "BlackGoTime": 0.5}
        dark, waited = self._start(self._awaited, fade, ("CutsceneWait", {"Duration": 0.5}))
        self._awaited = [waited]
        self._enter(self._episode.number)
        self._awaited = [dark, *self._awaited]

    def _on_day(self, _):
        if self._is_elsewhere:
            raise Fault(f'{self._episode.place}: after "> room", use "> later" or "> night" instead of "> day"')
        self._is_night = False
        self.command("ShowCafe", TransitionDuration=1, LocatorAreaId=self._episode.number, LocatorName=self._episode.room)

    def _on_card(self, _):
        """The card stays until a dialogue ends. So its last line is shown as a dialogue in the speech box."""
        told = {"order": 1, "text": self._term(self._episode.card[-1]), "side": "None", "speakersList": []}
        self._speak_before(self._card("garden", False), self._dialogue([told]))

    def _on_film(self, _):
        """The film is played over the room, with the guest in it."""
        self.command("SetDefaultCommand")
        area = self._episode.number
        self.command("StoryVideoPlayCommand", templateName=f"StartStoryVideo_{area}", AreaID=area)

    def _on_backdrop(self, place):
        self._backdrop = place.among(BACKDROPS, "backdrop")

    def _on_name(self, whom):
        name, parameters = NAME_COMMANDS[whom.among(NAME_COMMANDS, "one to name")]
        self.command(name, **parameters)

    def _on_show(self, page):
        self.command("CreateNewspaper", Id=self._context.page_ids[page.among(self._context.page_ids, "page")])

    def _on_reveal(self, _):
        self.command("RevealCommand")

    def _on_scratch(self, _):
        """The picture is in the section "hidden" of the episode's file."""
        self.command("ScratchPicture", TaskID=self._task.id)

    def _on_happens(self, effect):
        """The name of a part's first effect ends with 0."""
        self.command("MapTaskPlay_CMD", SceneObjectObjectUniqueName=f"{effect}0")


def cutscenes(episode, context):
    made = []
    with context.faults:
        if episode.opening:
            made.append(Cutscene("gamestart", episode, None, context).play(episode.opening, False))
    for task in filter(None, (episode.welcome, *episode.tasks)):
        for moment, lines in task.scenes.items():
            cutscene = Cutscene(task.scene_name(moment), episode, task, context)
            with context.faults:
                made.append(cutscene.play(lines, moment == "after" and task is not episode.welcome))
    return made
