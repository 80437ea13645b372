"""The steps of hands-on tasks. In each step the player uses one tool on the guest. See hands.py for how they are
called.

Lengths are in units of 100 pixels of the guest's skeleton. They are measured from the head bone, unless a comment says
otherwise.
"""

import math

CHARACTER = "#character"
SKELETON = {"skeletonAnimation": CHARACTER, "spineTextureChange": CHARACTER}
HOLD_STILL = "hold-still"
# An invisible slot that every guest has. Fading a slot also moves the progress bar, and plays the spray and the sound.
# Work that fades no other slot fades this one.
GAUGE = "gauge"
OPTIONS = "abc"
OLD_HAIR = ["hair-old", "hair-old-back"]

# The tray's place is in world units, where it fits on every screen. Tools and trays are drawn for the zoom SALON_ZOOM
# and scaled for others.
TRAY, SALON_ZOOM = (5.2, -1), 2.2
EYES, MOUTH, HAIR = (0, 0.73), (0, 0.06), (0, 1.45)
ON_GUEST, OVER_TOOLS = 1302, 1330
# From the tip of each tool to the middle of its picture.
MIDDLES = {"tweezers": (0.33, 0.33), "cream": (0.33, 0.33), "dye-brush-plain": (0.29, 0.29),
           "dye-brush-clay": (0.29, 0.29), "scissors": (0.24, -0.24),
           "razor": (0.22, -0.22), "lipstick": (0.3, -0.3), "shaving-brush": (0.22, -0.22), "dryer": (0.42, -0.16)}
SPRAYS = {"sponge": "foam", "towel": "soot", "puff": "dust", "cotton-pad": "paint", "cream": "cream"}
SOUNDS = {"sponge": "room/scrub", "towel": "room/scrub"}

FADE = "SlotFadeOnTriggerInteractableTaskController"
CUSTOM_FADE = "SlotCustomFadeOnTriggerITC"
TRIGGER = "SpineAnimationPlayOnTriggerInteractableTaskController"
PARTICLE = "ParticlePlayOnTriggerInteractableTaskController"
BY_CALL = "TaskCompleteAfterPerformAction"


def switch(reference, on):
    return f"{reference}.SetActive({'true' if on else 'false'})"


def slots_of(choice, endings):
    return [f"{choice}-{option}{ending}" for option in OPTIONS for ending in endings]


def sound(clip):
    return {"PlaySfxScript": {"audioClip": clip}}


class Step:
    """Collects the objects of one step, and calls of component methods. `begin` is called when the step starts, and
    `leave` when it is done. `prepare` and `restore` are called at the start and the end of the whole task."""

    def __init__(self, name, skeleton, framing):
        self.name, self.bones = name, skeleton["bones"]
        self.slots = [slot[0] for slot in skeleton["slots"]]
        zoom = framing["SpineScale"][0]
        self.head_height = self.place_of("chest")[1] + self.place_of("head")[1]
        self.size = SALON_ZOOM / zoom
        self.home = [TRAY[0] / zoom, (TRAY[1] - framing["SpinePosition"][1]) / zoom - self.head_height]
        self.objects, self.interactables, self.helpers = [], [], []
        self.begin, self.leave, self.prepare, self.restore = [], [], [], []
        self.awaited = 0

    def add(self, name, node, into=None):
        (self.objects if into is None else into).append({"name": f"{self.name}-{name}", **node})
        return f"#{self.name}-{name}"

    def place_of(self, bone):
        return [length / 100 for length in self.bones[bone]["at"]]

    def interactable(self, name, component, fields, at=(0, 0), reach=None, awaited=True, **node):
        """Adds an object that the player must complete. The next step starts when all objects with `awaited` have been
        disabled. Returns a reference to the object."""
        node = {"at": list(at), **node, "components": {component: fields, **node.get("components", {})}}
        if reach:
            node["hit"] = {"shape": reach, "touch": False, "overlaps": True}
        if awaited:
            self.awaited += 1
            node["hidden"] = [*node.get("hidden", []), self.report()]
        self.interactables.append(self.add(name, node))
        return self.interactables[-1]

    def report(self):
        return f"#{self.name}.MultiObjectEnableDisableCalled.DisableCalled"

    def by_call(self):
        """Adds an object that shows the progress bar. Returns the call that completes it."""
        return f"{self.interactable('end', BY_CALL, {'MyProgressCount': 0}, awaited=False)}.{BY_CALL}.ExecuteInstant"

    def bar(self, steps):
        """For work that doesn't move the progress bar itself. Returns two calls: one for each of its steps, and one for
        its end."""
        end = self.interactable("end", BY_CALL, {}, awaited=False)
        # This object never fades anything. It is only there for its method that moves the bar.
        counter = self.add("counter", {"active": False, "components": {FADE: {}}})
        return f"{counter}.{FADE}.OnProgressIcreaseCall({1 / steps:.8f})", f"{end}.{BY_CALL}.ExecuteInstant"

    def after(self, name, seconds, calls):
        delay = self.add(name, {"components": {"EventTriggerByTime": {"Time": seconds, "EventToTrigger": calls}}})
        return f"{delay}.EventTriggerByTime.Execute"

    def on_tray(self, x=0, y=0):
        return {"at": [self.home[0] + x * self.size, self.home[1] + y * self.size], "scale": self.size}

    def tray(self):
        return self.add("tray", {**self.on_tray(), "children": [{"from": "makeover/hands/tray"}]})

    def hint(self, picture, start, end):
        """Returns a hint for the player: a hand that carries the tool from `start` to `end`."""
        hand = {"from": "makeover/hands/hand", "tool": f"beauty/{picture}", "scale": self.size}
        right, up = MIDDLES.get(picture, (0, 0))
        # Otherwise the hand would hide the tool.
        if up < 0:
            hand["toolAt"] = [round(-0.12 - right, 2), round(0.16 - up, 2)]
        hand = self.add("hand", hand)
        goal = self.add("goal", {"at": list(end)})
        return {"HandHintHandler": {"HandObject": hand, "StartPos": start, "EndPos": goal}}

    def tool(self, picture, goal, spray="gloss", **components):
        middle = MIDDLES.get(picture, (0, 0))
        tool = self.add("tool", {
            "from": "makeover/hands/tool", "picture": f"beauty/{picture}", "spray": f"hands/{spray}",
            **self.on_tray(-middle[0], -middle[1]), "hit": {"shape": 0.85, "offset": list(middle)},
            "components": {**self.hint(picture, self.tray(), goal), **components}})
        self.begin.append(switch(tool, True))
        return tool

    def tap_hint(self, targets, carries=None, **node):
        """Adds a hand at the first of these targets that is still there. It taps, or shows how to use the tool that it
        carries. Returns the component: append ".PlayAnimation" to get a call."""
        hand = {"skeleton": "hand", "scale": 0.34 * self.size, "order": OVER_TOOLS + 10, "active": False}
        if carries:
            hand.update(clips="hands/rub", children=[{"sprite": carries, "at": [-0.12, 0.3], "scale": 1.06, "order": OVER_TOOLS + 8}])
        hand = self.add("tapping", hand)
        fields = {"TriggerAnimationName": "hold" if carries else "double-tap", "HandObject": hand, "hintPos": targets}
        return self.add("hint", {**node, "components": {"HandHintTapAnimationHandler": fields}}) + ".HandHintTapAnimationHandler"

    def point_out_the_rest(self):
        """While the tool lies on its tray, shows the player where stains are left. Some are hard to see when they are
        nearly gone."""
        tool = next(node for node in self.objects if node["name"] == f"{self.name}-tool")
        hint = self.tap_hint(list(self.interactables), carries=tool["picture"])
        tool["components"]["ObjectDragScript"] = {"onDragStart": f"{hint}.StopAnimation", "onDragEnd": f"{hint}.PlayAnimation"}

    def rub(self, name, tool, slot, at, reach, seconds, clip="hands/pat", component=FADE, **fields):
        """Lets the tool fade a slot. The slot fades out and stays so, unless `fields` say otherwise."""
        return self.interactable(name, component, {
            "SlotId": slot, "spineTextureChange": CHARACTER, "makeoverSpineSlotsLoader": CHARACTER,
            "cleanerObject": f"{tool}/tip", "isCleaningAndMovingdiffernt": True, "MoveObject": tool,
            "fadeAmount": 1 / seconds, "cleaningThreshold": 0.02, "myParticle": [f"{tool}/spray"],
            "applyClip": clip, "FinishClip": "hands/clean", **fields}, at, reach, **self.sparkle())

    def gauge(self, tool, at, reach, seconds, clip="hands/pat", **fields):
        self.begin.append(f"{self.changer('gauge', off=[GAUGE])}.ChangeTexture")
        return self.rub("work", tool, GAUGE, at, reach, seconds, clip, operationType="Increase", canNotSave=True, **fields)

    def changer(self, name, on=(), off=(), **fields):
        states = [{"SlotId": slot, "state": slot in on} for slot in (*on, *off)]
        node = {"components": {"SpineSlotChanger": {"slotChangeData": states, "spineTextureChange": CHARACTER, **fields}}}
        return self.add(name, node, self.helpers) + ".SpineSlotChanger"

    def hold_back(self, new, old=(), **fields):
        """Hides the slots that the player has just picked (`new`) and shows the `old` ones until the task ends."""
        changer = self.changer("look", old, new, **fields)
        self.prepare.append(f"{changer}.ChangeTexture")
        self.restore.append(f"{changer}.ResetStateOfSlot")
        return changer

    def animate(self, name, animation):
        fields = {"TriggerAnimationName": animation, "skeletonAnimation": CHARACTER, "trackIndex": 0}
        looper = self.add(name, {"components": {"SpineAnimationLoopPlayOnCalled": fields}})
        return f"{looper}.SpineAnimationLoopPlayOnCalled.PlayAfterComplete"

    def trigger(self, name, tool, at, reach, animation, calls, components, **fields):
        return self.interactable(name, TRIGGER, {
            **SKELETON, "TriggerObject": f"{tool}/tip", "CanIgnoreObjectOff": True, "isMultipleAnimationAllowed": True,
            "TriggerAnimationName": animation, "AfterTriggerAnimationName": HOLD_STILL, "IsAfterTriggerAnimInLoop": True,
            "OnAnimationStart": ["PlaySfxScript.PlayAudio", *calls], **fields}, at, reach, components=components)

    def scratch(self, name, node, tools, clip, share, spray=()):
        """Adds a cover that disappears where it is rubbed. It is one step of the progress bar."""
        rows = 6
        cells = math.ceil(rows * int(rows * node["size"][0] / node["size"][1]) * share)
        advance, end = self.bar(cells)
        finish = self.after("dissolved", 0.5, end)
        progress = [advance, "DovraneMaskUI.PlayAudio", *spray]
        cover = {key: value for key, value in node.items() if key not in ("sprite", "size")}
        return self.add(name, {**cover, "components": {
            "Scratch": {"sprite": node["sprite"], "size": node["size"]},
            "DovraneMaskUI": {**tools, "brushScale": [2 / rows - 0.001] * 2, "revealedAt": share, "applyClip": clip,
                              "OnImageRevealed": finish, "OnPrgoressIncrease": progress},
            "DovraneMaskUIDissolve": {}}})

    @staticmethod
    def sparkle():
        fields = {"ParticleObject": "makeover/hands/clean", "parent": "#hands"}
        return {"components": {"ParticlePlayOnCalled": fields}, "hidden": ["ParticlePlayOnCalled.GenerateParticle"]}


def wipe(step, tool, *stains):
    """Rub these stains away. They are numbers of dirt slots, and perhaps "spider": a spider that hangs there and flees
    from the tool."""
    slots = [f"dirt-{stain}" for stain in stains if stain != "spider"]
    step.prepare.append(f"{step.changer('stains', on=slots)}.ChangeTexture")
    held = step.tool(tool, step.place_of(slots[0]), SPRAYS[tool])
    for slot in slots:
        step.rub(slot, held, slot, step.place_of(slot), 0.3, 0.8, SOUNDS.get(tool, "hands/pat"))
    if "spider" in stains:
        flight = {"TriggerObect": f"{held}/tip", "CanChangeFullPosition": True, "MovePosition": [1.2, 4], "MoveTime": 0.7}
        thread = {"sprite": "ui/white", "color": "#f4eef8", "at": [0, 2.2], "components": {"SpriteView": {"size": [0.014, 4.4]}}}
        step.interactable("spider", "ObjectMoveInteractableTaskController", flight, (1.2, 0.5), 0.35, awaited=False, order=ON_GUEST,
                          children=[thread, {"sprite": "beauty/spider", "scale": 0.5, "clips": "hands/dangle"}])
    step.point_out_the_rest()


def pluck(step, *burrs):
    """Touch each burr with the tweezers."""
    slots = [f"dirt-{burr}" for burr in burrs]
    step.prepare.append(f"{step.changer('burrs', on=slots)}.ChangeTexture")
    tool = step.tool("tweezers", step.place_of(slots[0]))
    for burr, slot in zip(burrs, slots):
        step.trigger(slot, tool, step.place_of(slot), 0.12, f"pluck-{burr}", ["ParticlePlayOnCalled.GenerateParticle"],
                     {**sound("hands/pluck"), **step.sparkle()["components"]})
    step.point_out_the_rest()


def cut(step, colour):
    """Snip at each glittering spot of the old hair. Its locks fall, and the new hair appears. `colour` is that of the
    old hair."""
    spots = [(1.05, 1.0), (0.65, 1.75), (-0.65, 1.75), (-1.05, 1.0)]
    new = step.hold_back(slots_of("hair", ("", "-back", "-shine", "-trim")), OLD_HAIR)
    locks = [slot for slot in step.slots if slot.startswith("cut-")]
    step.begin.append(f"{step.changer('locks', on=locks, off=OLD_HAIR)}.ChangeTexture")
    step.restore.append(f"{step.changer('floor', off=locks)}.ChangeTexture")
    snap = {"MyspriteRenderer": f"#{step.name}-tool/picture", "EnterImage": "beauty/scissors-shut", "ExitImage": "beauty/scissors"}
    tool = step.tool("scissors", spots[0], SpriteChangeOnCalled=snap)
    step.leave.append(step.by_call())
    for number, spot in enumerate(spots, 1):
        hairs = step.add(f"hairs-{number}", {"at": list(spot), "order": OVER_TOOLS,
                                             "burst": {"burst": "hands/locks", "playOnEnable": False, "color": colour}})
        mark = step.add(f"mark-{number}", {"at": list(spot), "order": ON_GUEST, "scale": 0.45,
                                           "children": [{"sprite": "beauty/glint", "clips": "hands/beckon"}]})
        step.begin.append(switch(mark, True))
        calls = [f"{new}.ResetStateOfSlot", f"{tool}.SpriteChangeOnCalled.ChangeSprite", f"{hairs}.Particles.PlayBurst", switch(mark, False)]
        step.trigger(f"snip-{number}", tool, spot, 0.2, f"snip-{number}", calls, sound("hands/snip"))


def comb(step):
    """Comb downwards until the old tangles have disappeared from the new hairstyle."""
    step.prepare.append(f"{step.changer('tangles', on=OLD_HAIR)}.ChangeTexture")
    step.tray()
    tool = step.add("tool", {**step.on_tray(), "order": OVER_TOOLS, "components": {"FollowMouseBlock": {
        "_draggableTransform": "#", "canMoveInitialPosition": True}},
        "children": [{"sprite": "beauty/comb", "scale": 0.42, "clips": "ui/pop"}, {"burst": "hands/glitter"}]})
    hint = step.hint("comb", step.add("start", {"at": [0.8, 1.8]}), (1.0, 0.3))
    whole, stroke = 1.01, 0.012
    advance, end = step.bar(math.ceil(whole / stroke))
    step.interactable("strokes", "SpineAnimationDurationChangeOnITC", {
        **SKELETON, "animationName": "comb", "finalAmount": whole, "maxDragValue": stroke, "DragDirection": [0, -1],
        "applyClip": "hands/scrape", "MyProgressCount": 0, "onFadeValueChange": advance},
        EYES, hit=[7, 4], components=hint, hidden=[switch(tool, False)])
    step.leave.append(end)
    step.begin.append(switch(tool, True))


def dye(step):
    """Brush the chosen colour into the bleached hair."""
    tool = step.tool("dye-brush-plain", HAIR, "dye", ParticleColorChangeOnCalled={"particleSystems": [f"#{step.name}-tool/spray"]},
                     SpineColorPicker={"SpineDependentImage": f"#{step.name}-tool/dye"})
    step.objects[-1]["children"] = [{"name": "dye", "sprite": "beauty/drop", "scale": 0.75, "at": [0.02, 0.02]}]
    reach, seconds, at = 1.25, 2.4, (0, 1.05)
    step.gauge(tool, at, reach, seconds, "room/painting")
    step.interactable("colour", "SpineColorChangeOnTriggerInteractableTaskContainer", {
        "MyProgressCount": 0, "spineTextureChange": CHARACTER, "cleanerObject": tool, "triggerObject": f"{tool}/tip",
        "fadeAmount": 1 / seconds, "cleaningThreshold": 0.02}, at, reach)


def dry(step):
    """Point the dryer at the hair, and wait."""
    seconds = 2.6
    tool = step.tool("dryer", (0.9, 1.4), "breeze")
    clock = step.add("clock", {"components": {"TimerWaitInteractableTaskController": {"TimerTime": seconds}}})
    step.interactable("blow", PARTICLE, {
        "cleanerObject": f"{tool}/tip", "particleSystemsStartOnTrigger": [f"{tool}/spray"], "applyClip": "hands/dryer",
        "WaitToComplete": True, "WaitToCompleteTime": seconds,
        "CompleteAction": [f"{clock}.TimerWaitInteractableTaskController.StartTimerWait", step.animate("wind", "breeze")]},
        (0, 1.1), 1.3, awaited=False)


def paint(step, tool, spray, endings, at, reach):
    look = step.hold_back(slots_of("face", endings), FollowSlotId=GAUGE)
    step.gauge(step.tool(tool, at, spray), at, reach, 1.5, onFadeValueChange=f"{look}.ChangeTextureFade")


def rouge(step):
    """Powder cheeks and eyelids with the chosen make-up."""
    paint(step, "puff", "powder", ("", "-lids"), (0, 0.5), 0.8)


def lipstick(step):
    """Paint the lips."""
    paint(step, "lipstick", "gloss", ("-lips",), MOUTH, 0.35)


BEARD = {"sprite": "beauty/lather", "size": [2.32, 1.56], "at": [0, -0.16], "order": ON_GUEST}
CLAY = {"sprite": "beauty/clay", "size": [1.76, 1.84], "at": [0, 0.55], "order": ON_GUEST}


def spread(step, cover, tool, spray, clip, reach):
    seconds = 1.4
    fading = {"mySpriteRenderer": "#", "fadeAmount": 1 / seconds, "operationType": "Increase"}
    layer = step.add("layer", {**cover_picture(cover), "components": {"ObjectFadeWithSlot": fading}})
    step.gauge(step.tool(tool, cover["at"], spray), cover["at"], reach, seconds, clip, component=CUSTOM_FADE, maxFadeAmount=1,
               onFadeValueChange=f"{layer}.ObjectFadeWithSlot.UpdateObjectColorAlpha")


def cover_picture(cover):
    return {key: value for key, value in cover.items() if key != "size"}


def scrape(step, cover, tool, spray, clip, share):
    held = step.tool(tool, cover["at"], spray)
    step.scratch("cover", cover, {"dragTools": [held]}, clip, share, spray=[f"{held}/spray.Particles.PlayBurst"])


def lather(step):
    """Soap the old beard."""
    look = step.hold_back(slots_of("face", ("", "-lips")), ["face-old", "face-old-lips"])
    spread(step, BEARD, "shaving-brush", "foam", "room/scrub", 0.9)
    step.leave.append(f"{look}.ResetStateOfSlot")


def shave(step):
    """Scrape off the lather. The new beard appears."""
    scrape(step, BEARD, "razor", "foam", "hands/scrape", 0.36)


def clay(step):
    """Spread a face mask. The new make-up is already beneath it."""
    look = step.hold_back(slots_of("face", ("", "-lids", "-lips")))
    spread(step, CLAY, "dye-brush-clay", "crumbs", "room/painting", 0.85)
    step.leave.append(f"{look}.ResetStateOfSlot")


def slices(step):
    """Lay a slice of cucumber on each eye."""
    step.add("mask", cover_picture(CLAY))
    tray = step.tray()
    for side, sign in (("right", 1), ("left", -1)):
        eye = (0.38 * sign, EYES[1])
        piece = step.add(f"slice-{side}", {
            "from": "makeover/hands/tool", "picture": "beauty/cucumber", **step.on_tray(-0.24 * sign, 0.12 * sign),
            "hit": {"shape": 0.4, "tag": "slice"}, "components": step.hint("cucumber", tray, eye) if sign > 0 else {},
            "children": [{"name": "picture", "scale": 0.52 / step.size}]})
        laid = step.add(f"laid-{side}", {"sprite": "beauty/cucumber", "scale": 0.52, "at": list(eye), "order": ON_GUEST + 1})
        step.begin += [switch(piece, True), switch(laid, False)]
        step.interactable(f"eye-{side}", "SpineAnimationPlayWithMultiObjects", {
            **SKELETON, "IsThereMultipleObject": True, "objectsTag": "slice", "canOffObjectMoveDuringMove": True,
            "isMultipleAnimationAllowed": True, "TriggerAnimationName": "relax",
            "OnAnimationStart": [switch(laid, True), "PlaySfxScript.PlayAudio"]}, eye, 0.02, components=sound("room/place-small"))


def rest(step):
    """Wait while the face mask works."""
    seconds = 2.5
    step.add("mask", cover_picture(CLAY))
    for sign in (1, -1):
        step.objects.append({"sprite": "beauty/cucumber", "scale": 0.52, "at": [0.38 * sign, EYES[1]], "order": ON_GUEST + 1})
    step.awaited = 1
    clock = step.add("clock", {"components": {"TimerWaitInteractableTaskController": {"TimerTime": seconds}}})
    step.add("wait", {"components": {"TriggerSceneEventByTime": {
        "Time": seconds, "EventToTriggerOnEnable": f"{clock}.TimerWaitInteractableTaskController.StartTimerWait",
        "EventToTriggerOnTimeUp": step.report()}}})


def peel(step):
    """Wipe the face mask off."""
    scrape(step, CLAY, "towel", "crumbs", "room/scrub", 0.42)


def unbox(step):
    """Tap the present that contains the chosen accessory."""
    look = step.hold_back(slots_of("extra", ("", "-head", "-hat", "-hand")))
    step.tray()
    opened = step.add("open", {**step.on_tray(0, -0.38), "scale": 0.72, "sprite": "gift/medium-open", "order": OVER_TOOLS - 1})
    closed = step.add("closed", {**step.on_tray(0, -0.38), "scale": 0.72, "sprite": "gift/medium-closed", "order": OVER_TOOLS - 1,
                                 "clips": "hands/rattle"})
    hint = step.tap_hint(["#"], at=step.home, shown="HandHintTapAnimationHandler.PlayAnimation")
    step.begin += [switch(closed, True), switch(opened, False)]
    opening = [switch(closed, False), switch(opened, True), f"{hint}.StopAnimation",
               "PlaySfxScript.PlayAudio", "ParticlePlayOnCalled.GenerateParticle", f"{look}.ResetStateOfSlot", *step.bar(1)]
    step.interactable("present", "SpineAnimationPlayOnTapOnObject",
                      {**SKELETON, "TriggerAnimationName": "surprised", "OnAnimationStart": opening, "MyProgressCount": 0},
                      step.home, hit=1.4, components={**sound("reward/gift-open"), **step.sparkle()["components"]})


def mirror(step):
    """Wipe the mist off a mirror, in which the guest wears the new outfit."""
    at = (0, 4.85 - step.head_height)
    step.tray()
    step.add("frame", {"sprite": "beauty/mirror", "scale": 1.06, "at": [at[0], at[1] + 0.1], "order": ON_GUEST + 1})
    cloth = step.add("tool", {
        **step.on_tray(), "order": OVER_TOOLS, "hit": {"shape": 0.2, "touch": False, "overlaps": True},
        "components": {"EraseBlock": {"_draggableTransform": "#", "canMoveInitialPosition": True}},
        "children": [{"sprite": "beauty/towel", "scale": 0.42, "clips": "ui/pop"}]})
    step.begin.append(switch(cloth, True))
    start = step.add("start", {"at": [-1.8, at[1] + 2.5]})
    step.add("glass", {"at": list(at), "hit": [16, 11], "components": step.hint("towel", start, (1.8, at[1] - 1))})
    mist = {"sprite": "beauty/mist", "size": [6.36, 10.39], "at": list(at), "order": ON_GUEST}
    step.scratch("mist", mist, {"erasers": [cloth]}, "hands/squeak", 0.6)


STEPS = {recipe.__name__: recipe for recipe in (wipe, pluck, cut, comb, dye, dry, rouge, lipstick, lather, shave, clay, slices,
                                                rest, peel, unbox, mirror)}
