"""Makes the records that the game loads about quests, episodes, characters and pages."""
from .source import Text

STORY_QUEST = 1
OPEN_AT_ONCE = 3
# The number of gifts in each episode, including the chest. The progress bar has no room for more.
GIFTS = 3
PAY, PAY_AND_WAIT = 1, 2
STARS = {"t": 1, "st": 2}
GIFT_ITEMS = ("Coin", "Star", "Life", "MagicWand", "Mallet", "MultiRocket", "TNT", "MultiColorBooster", "Propeller",
              "BombAndRocket", "Unlimited_Life", "Unlimited_BombAndRocket", "Unlimited_MultiColorBooster",
              "Unlimited_Propeller")
LOCKED_PICTURE = "icon/locked"
BACKDROP = "backdrop/garden-blurred"

FIXED = {
    "QuestTypes": {"ObjectiveTypes": [{"Id": STORY_QUEST, "Type": "Story", "Limit": OPEN_AT_ONCE, "Order": 1}]},
    "TaskTypes": {"taskTypeList": [{"Id": PAY, "Name": "PayXStar", "ParameterTypes": ["Target"]},
                                   {"Id": PAY_AND_WAIT, "Name": "PayXStarWaitYMinute", "ParameterTypes": ["Target", "Duration"]}]},
    "SerialQuests": {"SerialQuestList": []},
}


def _thumbnail(task, episode, context):
    """Returns the picture of a task. For the welcome it is that of the task "wash", because the guest arrives
    unwashed."""
    name = f"{episode.guest}-wash" if task is episode.welcome else task.name
    context.picture(Text(f"task/{name}", task.place))
    return {"SpriteName": name}


def _task(task, order, episode, context):
    parameters = {"Target": 1, **({"Duration": task.minutes} if task.minutes else {})}
    return {"Id": task.id, "Type": PAY_AND_WAIT if task.minutes else PAY, "Order": order,
            "Price": {**STARS, "v": task.price}, "Description": context.terms.add(f"Tasks/{task.name}", task.title),
            "Thumbnail": _thumbnail(task, episode, context),
            "TaskParameters": [{"Key": key, "Value": str(value)} for key, value in parameters.items()]}


def _quest(quest, order, episode, context):
    context.terms.add(f"TaskNames/{quest.name}", quest.title)
    needs = [{"Type": "Quest", "Value": needed.id} for needed in quest.needs]
    return {"Id": quest.id, "TypeId": STORY_QUEST, "Order": order, "Name": quest.name,
            "Thumbnail": _thumbnail(quest.tasks[0], episode, context), "Requirements": needs or [{"Type": "Level", "Value": 1}],
            "Tasks": [_task(task, order, episode, context) for order, task in enumerate(quest.tasks, 1)]}


def _story_task(task):
    fields = {"before": "PreSceneId", "start": "TimeStartSceneId", "after": "PostSceneId"}
    return {"TaskId": task.id, "Percentage": task.share, **{fields[moment]: task.scene_name(moment) for moment in task.scenes}}


def quest_collections(episodes, context):
    quests = [(quest, episode) for episode in episodes for quest in episode.quests]
    tasks = [task for episode in episodes for task in (episode.welcome, *episode.tasks) if task]
    return {**FIXED,
            "Quests": {"QuestList": [_quest(quest, order, episode, context) for order, (quest, episode) in enumerate(quests, 1)]},
            "StoryTasks": {"StoryTasks": [_story_task(task) for task in tasks]},
            "StoryQuests": {"StoryQuests": [{"QuestId": quest.id, "AreaNo": episode.number, "EpisodeNo": episode.number,
                                             "IsLastQuest": quest is episode.quests[-1]} for quest, episode in quests]}}


def _gift(gift, number, context):
    for kind, _ in gift.items:
        with context.faults:
            kind.among(GIFT_ITEMS, "item")
    return {"RewardID": number, "RewardPercentageRequired": gift.percent,
            "rewards": [{"itemType": kind, "amount": amount} for kind, amount in gift.items]}


def _biography_term(character, field):
    return f"Characters/{character}.{field}"


def _episode_records(episode, context):
    number, guest = episode.number, context.cast.characters[episode.guest].name
    title = context.terms.add(f"Episodes/{number}", episode.title)
    room = context.terms.add(f"Areas/{number}", episode.room_name)
    about = [context.terms.add(f"Episodes/{number}.card-{line}", text) for line, text in enumerate(episode.card[:-1], 1)]
    before, after = (context.picture(Text(f"card/{episode.guest}-{state}", episode.guest.place)) for state in ("before", "after"))
    # An episode's gifts keep their ids, however many gifts the others have.
    first_gift = 1 + GIFTS * (number - 1)
    return ({"MyEpisodeRewardsData": [_gift(gift, id, context) for id, gift in enumerate(episode.gifts, first_gift)], "episodeNo": number,
             "name": title, "AreaName": room, "areaNo": number, "IsEndOfArea": True},
            {"areaNo": number, "name": room, "templateName": episode.room},
            {"CharacterSprite": before, "CharacterFinishSprite": after, "EpisodeIndex": number, "EpisodeName": "episode.card",
             "CharacterName": guest, "CharacterAboutInfo1": _biography_term(episode.guest, "Role"),
             "CharacterAboutInfo2": _biography_term(episode.guest, "Motto")},
            {"EpisodeNumber": number, "BigText1": f"@{title}", "BigText2": f"@{guest}", "DescriptionText1": about[0],
             "DescriptionText2": about[1], "CharacterSprite": f"{before}-large"})


def episode_collections(episodes, context):
    records, areas, details, cards = zip(*(_episode_records(episode, context) for episode in episodes))
    return {"Episodes": {"episodeList": records}, "Areas": {"areaList": areas},
            "CharactersInfoHolder": {"AllEpisodesDetails": details}, "GuestCards": {"InBetweenChatData": cards}}


def _biography(character, order, context):
    return {"IsStoryCharacter": True, "Id": str(character.id), "Name": context.terms.add(character.name, character.name),
            "TemplateName": character.key, "Order": order, "IsUnlockable": not character.code,
            "UnlockedArea": character.episode, "Age": character.age, "CharacterSpawnAreaID": character.episode,
            **{field: context.terms.add(_biography_term(character.key, field), text) for field, text in character.biography.items()}}


def _pictures(character, context):
    picture = context.picture(character.picture)
    portraits = {mood: context.picture(portrait) for mood, portrait in character.portraits.items()}
    return {**{f"dialog/{character.code}-{mood}_Image": portrait for mood, portrait in portraits.items()},
            f"dialog/{character.key}Default_Image": portraits.get("happy", picture), f"bio/UI_friends_bg_bio{character.key}": picture,
            f"bio/UI_friends_bg_bio{character.key}Locked": LOCKED_PICTURE}


def _remarks(context):
    speakers, groups = context.cast.speakers(), []
    for occasion, lines in context.cast.remarks.items():
        for number, line in enumerate(lines, 1):
            with context.faults:
                sprite = speakers[line.speaker.among(speakers, "speaker")].sprite_name(line.mood)
                term = context.terms.add(f"Remarks/{occasion}.{number}", line.text, line.speaker)
                groups.append({"Name": f"{occasion}-{number}", "Type": occasion,
                               "SpeechBubbleData": [{"Duration": 3, "SpeakerId": sprite, "Text": term}]})
    return groups


def cast_collections(context):
    characters = context.cast.characters.values()
    pictures = {name: picture for character in characters for name, picture in _pictures(character, context).items()}
    return {"MansionCharacter": {"Characters": [_biography(one, order, context) for order, one in enumerate(characters, 1)]},
            "CharacterPictures": {**pictures, "bg/Default_Image": BACKDROP}, "SpeechBubbles": {"SpeechBubble": _remarks(context)}}


def names_template(episodes, cast):
    return {"components": {"CharacterNameCollection": {
        "CharacterNames": {one.code: one.name for one in cast.characters.values() if one.code},
        "AllClientsName": [{"AreaID": episode.number, "ClientName": cast.characters[episode.guest].name} for episode in episodes]}}}


def _page(page, episode, context):
    def term(part, text):
        return context.terms.add(f"Pages/{page.name}.{part}", text) if text else ""

    def picture(name):
        return context.picture(name) if name else ""

    is_letter, writer = page.kind == "letter", term("from", page.writer)
    subject = "story.page.back" if page.back else writer if is_letter else ""
    return {"Id": context.page_ids[page.name], "Layout": "Letter" if is_letter else "DailyDrift",
            "Title": term("title", page.title), "Text": term("text", page.texts[0]), "IsText2Available": True,
            "Text2": term("text2", page.back or page.texts[1]), "IsSubjectAvailable": bool(subject), "Subject": subject,
            "IsLetterWriter": bool(writer), "LetterWriter": writer, "SpriteName": picture(page.paper),
            "EpisodeNo": str(episode.number), "Order": context.page_ids[page.name],
            "Thumbnail": {"SpriteName": picture(page.picture)}}


def page_collections(episodes, context):
    return {"Newspapers": {"Newspapers": [_page(page, episode, context) for episode in episodes for page in episode.pages]}}
