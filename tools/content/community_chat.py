"""Makes the chats of the invented players, from content/community/chats.md. All times are counted back from the moment
when the database is filled."""
import json
import random
import re
from collections import defaultdict

from .community import ROOT, TICKS_OF_2025
from .community_words import word_files
from .faults import text_of

WORLD = "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData"
TEXT, LIFE_REQUEST, STICKER, INVITATION = 2, 3, 4, 13
WORLD_MESSAGES, STICKERS = 60, 16
MINUTE, DAY = 60, 86400
# Everybody who joins such a team gets the gift, so only a few teams have one.
EVERY_NTH_HAS_GIFT = 10


def _conversations(file):
    """Returns pairs of a title and its lines. Each line is a pair of a speaker and a text."""
    sections = re.findall(r"^## (.*)\n((?:.+\n)+)", text_of(file), re.M)
    return [(title, [line.split(": ", 1) for line in lines.splitlines()]) for title, lines in sections]


def _life_request(total, givers):
    return f"{len(givers)}/{total}/" + "".join(f"{{{n}_{giver}:{TICKS_OF_2025}}}," for n, giver in enumerate(givers, 1))


def _dated(events, chance):
    """Yields the events, newest first. With each comes a mark such as "{$ago:600}", which the database replaces by the
    second of that time."""
    ago = 0
    for event in reversed(events):
        ago += chance.randint(2 * MINUTE, 25 * MINUTE)
        yield f"{{$ago:{ago}}}", event


def _spoken(lines, members):
    speakers = list(dict.fromkeys(speaker for speaker, _ in lines))
    return [(members[speakers.index(speaker) % len(members)], "ChatType", words) for speaker, words in lines]


def _team_events(number, team, strangers, talks, chance):
    members = team["TeamUserIDs"].split(",")
    leader, stranger = team["Leader"], strangers[number % len(strangers)]
    events = [(leader, "ModifyTeamType", "has modify the Team"), (stranger, "LeaveType", "has left this Team")]
    if len(members) > 2:
        demoted = next(member for member in reversed(members) if member not in (leader, team["CoLeader"]))
        events += [(demoted, "PromoteType", "has been promoted by the Leader"), (demoted, "DemoteType", "has been demoted by the Leader")]
    if team["CoLeader"]:
        events.append((team["CoLeader"], "PromoteType", "has been promoted by the Leader"))
    if len(members) > 1:
        events += _spoken(talks[0], chance.sample(members, len(members)))
        events.append((members[-1], "JoinedTeamType", "has joined the Team"))
    if number % EVERY_NTH_HAS_GIFT == 0:
        events.append((leader, "CookPassType", f"Coin/250/{leader}"))
    askers = chance.sample(members, min(2, len(members))) * 2
    requests = [(asker, "RequestingHeartType", _life_request(5, [member for member in members if member != asker][:givers]))
                for asker, givers in zip(askers, (3, 1))]
    talk = _spoken(talks[1], chance.sample(members, len(members))) if len(members) > 1 else []
    events += [requests[0], *talk[:-1], (chance.choice(members), "EmojiType", str(chance.randrange(STICKERS))), *talk[-1:], requests[1]]
    if team["TeamType"] == "Private":
        events.append((strangers[(number + 1) % len(strangers)], "RequestToJoinTeamType", "wants to join the Team"))
    return events


def _team_chats(teams, strangers, conversations):
    talks = {title.removeprefix("team "): lines for title, lines in conversations if title != "world"}
    spare = list(talks.values())
    documents = defaultdict(dict)
    for number, team in enumerate(teams):
        chance = random.Random(team["TeamID"])
        own = talks.get(team["TeamName"], spare[number % len(spare)])
        earlier = spare[(spare.index(own) + 3) % len(spare)]
        chat = f"{ROOT}/LBChat/{team['TeamID']}/Messages"
        documents[f"{chat}/{team['Leader']}"][f"{{$ago:{(20 + number) * DAY}}}"] = "StartNewTeamType:has started a new Team"
        for second, (sender, kind, text) in _dated(_team_events(number, team, strangers, (earlier, own), chance), chance):
            documents[f"{chat}/{sender}"][second] = f"{kind}:{text}"
    return documents


def _world_chat(players, teams, conversations):
    chance = random.Random("world")
    ids = {player["DisplayName"]: player["ID"] for player in players}
    events = [(ids[speaker], TEXT, words) for title, lines in conversations if title == "world" for speaker, words in lines]
    extras = chance.sample(sorted(ids.values()), 5)
    inviting = next(team for team in teams if team["TeamType"] == "Public" and team["Member"] < 25)
    # These go between the conversations, which have five lines each.
    for place, event in ((25, (extras[0], STICKER, "3")), (15, (extras[1], LIFE_REQUEST, _life_request(3, []))),
                         (10, (inviting["Leader"], INVITATION, inviting["TeamID"])), (5, (extras[2], STICKER, "8")),
                         (0, (extras[3], LIFE_REQUEST, _life_request(3, extras[4:])))):
        events.insert(len(events) - place, event)
    documents = defaultdict(dict)
    for second, (sender, kind, text) in _dated(events[-WORLD_MESSAGES:], chance):
        documents[f"{WORLD}/{sender}"][second] = (
            f'{{"chatUserID":"{sender}","chatTime":{second},"chatMessageType":{kind},"chatMessage":{json.dumps(text)}}}')
    return documents


def chat_files(source, village_files):
    file = source / "community/chats.md"
    if not file.exists() or not village_files:
        return {}
    village = {path: fields for seed in village_files.values() for path, fields in json.loads(seed).items()}
    players, teams = ([fields for path, fields in village.items() if f"/{kind}/" in path] for kind in ("LBData", "LBTeam"))
    strangers = [player["ID"] for player in players if not player["TeamID"]]
    conversations = _conversations(file)
    documents = {**_team_chats(teams, strangers, conversations), **_world_chat(players, teams, conversations)}
    slogans = [fields[name] for fields in village.values() for name in ("TeamDESC", "Slogan") if name in fields]
    lines = [words for _, said in conversations for _, words in said]
    return {"community/talk/chats.json": json.dumps(documents, separators=(",", ":")).encode(),
            **word_files(source, list(dict.fromkeys(lines + slogans)))}
