#include "game/deeds/TeamChat.h"

#include <algorithm>
#include <set>

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/Lines.h"
#include "game/deeds/PlayerDeeds.h"

namespace {

using enum MessageType;

// Messages that nobody needs to answer. They are the first to be deleted.
constexpr std::initializer_list<MessageType> kTalk = {
    ChatType, EmojiType, ModifyTeamType, LeaveType, JoinedTeamType, DemoteType, PromoteType, RequestInviteToJoinTeam};

// Messages that the game writes about a player.
constexpr std::initializer_list<MessageType> kNotices = {ModifyTeamType, LeaveType,   JoinedTeamType,
                                                         DemoteType,     PromoteType, RequestToJoinTeamType};

// The maximum number of players who are remembered as claimers of one gift. If there are more, only those who are still
// in the team are kept.
constexpr size_t kMaxClaimers = 100;

// Games read only a limited number of documents from a team's chat, so players who are not members must not fill it.
// Two lists name these players. A full list forgets the player who has been on it longest, and deletes their messages.
//   PassersBy: players who have only joined, left or asked to join
//   Talkers: players who have also written messages
struct Outsiders {
  const char* field;
  size_t most;
};
constexpr Outsiders kPassersBy{"PassersBy", 50};
constexpr Outsiders kTalkers{"Talkers", 150};

struct Line {
  std::string name;
  StoredMessage message;
};

std::vector<Line> LinesIn(const Document& said) {
  std::vector<Line> lines;
  for (const auto& [name, value] : said.GetFields()) {
    if (const auto message = StoredMessage::Read(name, value)) lines.push_back({name, *message});
  }
  std::ranges::stable_sort(lines, {}, [](const Line& line) { return line.message.time; });
  return lines;
}

template <class Kinds>
bool IsOneOf(const Kinds& kinds, MessageType kind) {
  return std::ranges::count(kinds, kind) > 0;
}

void DeleteLines(Deed& deed, const std::string& chatPlace, const std::function<bool(const Line&)>& goes) {
  const Document said = deed.Get(chatPlace);
  Fields deletions;
  for (const Line& line : LinesIn(said)) {
    if (goes(line)) deletions[line.name] = FieldValue::DeleteField();
  }
  if (deletions.empty()) return;
  if (deletions.size() == said.GetFields().size()) return deed.Delete(chatPlace);
  deed.Merge(chatPlace, std::move(deletions));
}

bool IsOfComingOrGoing(MessageType kind) { return kind == JoinedTeamType || kind == LeaveType; }

// Whether the new notice replaces the old one. If a player joins and leaves several times in a day, only the last
// notice stays.
bool IsReplaced(const StoredMessage& old, MessageType kind, int64_t second) {
  return IsOfComingOrGoing(kind) && IsOfComingOrGoing(old.kind) &&
         old.time / Lines::kSecondsPerDay == second / Lines::kSecondsPerDay;
}

// Adds a message to the player's document. If that gets too full, deletes the oldest messages, those of `kTalk` first.
void Write(Deed& deed, const std::string& team, const std::string& player, MessageType kind, std::string_view text,
           std::optional<int64_t> second = {}) {
  const std::string place = DeedPaths::TeamChat(team, player);
  const Document said = deed.Get(place);
  if (!second) second = Lines::FreeSecond(deed, said);
  std::vector<Line> lines = LinesIn(said);
  std::ranges::stable_partition(lines, [](const Line& line) { return IsOneOf(kTalk, line.message.kind); });
  std::vector<std::string> names;
  Fields changes;
  for (const Line& line : lines) {
    if (IsReplaced(line.message, kind, *second)) changes[line.name] = FieldValue::DeleteField();
    names.push_back(line.name);
  }
  Lines::ForgetFirst(said, names, Lines::kMaxLinesPerPlayer, changes);
  changes[Concat(*second)] = Concat(EnumName(kind), ":", text);
  deed.Merge(place, std::move(changes));
}

bool IsNotice(const Line& line) { return IsOneOf(kNotices, line.message.kind); }

bool IsRequestToJoin(const Line& line) { return line.message.kind == RequestToJoinTeamType; }

// Returns the player whom a full list forgets: the first one without an open request to join. If a request is deleted,
// its sender's game says that the team has declined.
// The last player in `ids` was added by this deed, so their messages are read with the deed's own changes.
std::string FirstToGo(Deed& deed, const std::string& team, const std::vector<std::string>& ids) {
  std::vector<std::string> places;
  for (const std::string& id : ids) places.push_back(DeedPaths::TeamChat(team, id));
  std::vector<Document> chats = deed.Peek(places);
  std::erase_if(chats, [&](const Document& said) { return said.path == places.back(); });
  chats.push_back(deed.Get(places.back()));
  std::set<std::string> waiting;
  for (const Document& said : chats) {
    if (std::ranges::any_of(LinesIn(said), IsRequestToJoin)) waiting.insert(said.Id());
  }
  const auto first = std::ranges::find_if(ids, [&](const std::string& id) { return !waiting.contains(id); });
  return first == ids.end() ? ids.front() : *first;
}

void NoteOutsider(Deed& deed, const std::string& team, const std::string& player, const Outsiders& kind) {
  const std::string list = DeedPaths::TeamOutsiders(team);
  std::vector<std::string> ids = Strings::Split(deed.Get(list)[kind.field].Text(), ',');
  std::erase(ids, "");
  std::erase(ids, player);
  ids.push_back(player);
  if (ids.size() > kind.most) {
    const std::string first = FirstToGo(deed, team, ids);
    std::erase(ids, first);
    const std::vector<std::string> members = Strings::Split(deed.Get(DeedPaths::Team(team))["TeamUserIDs"].Text(), ',');
    const std::string chat = DeedPaths::TeamChat(team, first);
    const bool hasComeBack = std::ranges::count(members, first) > 0;
    if (!hasComeBack && &kind == &kTalkers) deed.Delete(chat);
    if (!hasComeBack && &kind == &kPassersBy) TeamChat::DeleteKinds(deed, chat, kNotices);
  }
  deed.Merge(list, {{kind.field, Strings::Join(ids, ",")}});
}

void Notice(Deed& deed, const std::string& about, const std::string& team, MessageType kind, std::string_view ending) {
  const std::string name = deed.Get(DeedPaths::Player(about))["DisplayName"].Text();
  Write(deed, team, about, kind, Concat(SanitizePlayerText(name), ending));
}

// Returns the player's team. Refuses the deed if there is none.
std::string OwnTeam(Deed& deed) {
  const std::string team = deed.Get(DeedPaths::Player(deed.Player()))["TeamID"].Text();
  deed.Require(!team.empty(), "left");
  return team;
}

// The message that the deed's arguments name, in the chat of the player's team. Refuses the deed if the message is gone
// or of another kind.
struct Found {
  Found(Deed& deed, MessageType kind)
      : team(OwnTeam(deed)),
        sender(deed["sender"].Text()),
        name(Concat(deed["second"].AsInteger().value_or(0))),
        place(DeedPaths::TeamChat(team, sender)) {
    const auto message = StoredMessage::Read(name, deed.Get(place)[name]);
    deed.Require(message && message->kind == kind, "gone");
    text = message->text;
  }

  std::string team;
  std::string sender;
  std::string name;
  std::string place;
  std::string text;
};

std::string CheckedGift(Deed& deed, const std::string& text) {
  // The coins that a pass gives to each member of the buyer's team.
  constexpr int kMaxGiven = 250;
  PassGift gift = PassGift::Read(text);
  deed.Require(gift.rewardType == PassGift::RewardType::Coin && gift.amount > 0 && gift.amount <= kMaxGiven, "gift");
  gift.claimers = {deed.Player()};
  return gift.ToText();
}

const DeedKind kSay("team.say", [](Deed& deed) {
  const std::string team = deed["team"].Text();
  const std::string place = DeedPaths::TeamChat(team, deed.Player());
  deed.Prefetch({DeedPaths::Player(deed.Player()), place});
  deed.Require(OwnTeam(deed) == team, "left");
  const MessageType kind = MessageTypeOf(deed["kind"].Text());
  deed.Require(IsOneOf(std::array{ChatType, EmojiType, RequestingHeartType, CookPassType}, kind), "kind");
  std::string text = Lines::Checked(deed, kind, deed["text"].Text());
  if (kind == CookPassType) text = CheckedGift(deed, text);

  const int64_t since = deed["since"].AsInteger().value_or(0);
  const auto isThis = [&](const Line& line) {
    return line.message.time >= since && line.message.kind == kind && Lines::IsSame(kind, line.message.text, text);
  };
  const std::vector<Line> lines = LinesIn(deed.Get(place));
  if (since > 0 && std::ranges::any_of(lines, isThis)) return;
  const int64_t second = Lines::SecondToSpeak(deed, deed.Get(place));
  if (kind == RequestingHeartType) Lines::LimitLifeRequests(deed, "AskedTeam");
  Write(deed, team, deed.Player(), kind, text, second);
});

const DeedKind kAskToJoin("team.ask", [](Deed& deed) {
  const std::string team = deed["team"].Text();
  const std::string chat = DeedPaths::TeamChat(team, deed.Player());
  deed.Prefetch({DeedPaths::Player(deed.Player()), DeedPaths::Team(team), chat, DeedPaths::TeamOutsiders(team)});
  deed.Require(deed.Get(DeedPaths::Team(team))["TeamType"].Text() == "Private", "open");
  deed.Require(deed.Get(DeedPaths::Player(deed.Player()))["TeamID"].Text() != team, "member");
  if (std::ranges::any_of(LinesIn(deed.Get(chat)), IsRequestToJoin)) return;
  MessageSendHalper::SendJoinRequest(deed, deed.Player(), team);
  NoteOutsider(deed, team, deed.Player(), kPassersBy);
});

const DeedKind kDelete("team.delete", [](Deed& deed) {
  const std::string team = deed["team"].Text();
  const std::string sender = deed["sender"].Text();
  const std::string name = Concat(deed["second"].AsInteger().value_or(0));
  const std::string place = DeedPaths::TeamChat(team, sender);
  deed.Prefetch({DeedPaths::Team(team), place, DeedPaths::Player(sender), DeedPaths::Player(deed.Player())});
  const auto message = StoredMessage::Read(name, deed.Get(place)[name]);
  deed.Require(message.has_value(), "gone");

  const Document stored = deed.Get(DeedPaths::Team(team));
  const auto isMember = [&](const std::string& id) { return deed.Get(DeedPaths::Player(id))["TeamID"].Text() == team; };
  // A team can still name a leader or co-leader who has left.
  const bool isNamed = stored["Leader"].Text() == deed.Player() || stored["CoLeader"].Text() == deed.Player();
  const bool leads = isNamed && isMember(deed.Player());
  const bool isSpent = isMember(deed.Player()) && message->kind == RequestingHeartType &&
                       (LifeRequest::Read(message->text).IsFull() || !isMember(sender));
  const bool isOwn =
      sender == deed.Player() && (message->kind == RequestToJoinTeamType || !IsOneOf(kNotices, message->kind));
  deed.Require(isOwn || leads || isSpent, "others");
  deed.Merge(place, {{name, FieldValue::DeleteField()}});
});

const DeedKind kClear("team.clear", [](Deed& deed) {
  const std::string team = deed["team"].Text();
  deed.Require(deed.Get(DeedPaths::Team(team))["Leader"].Text() == deed.Player(), "others");
  TeamChat::DeleteKindsOfAll(deed, team, kTalk);
});

const DeedKind kHelp("team.help", [](Deed& deed) {
  const std::string asker = deed["sender"].Text();
  const std::string helper = DeedPaths::Player(deed.Player());
  deed.Prefetch({helper, DeedPaths::Player(asker), DeedPaths::Lives(asker)});
  const Found request(deed, RequestingHeartType);
  const LifeRequest lives = Lines::WithPlayerAsGiver(deed, asker, request.text);
  deed.Merge(request.place,
             {{request.name, lives.IsFull() ? FieldValue::DeleteField()
                                            : Concat(EnumName(RequestingHeartType), ":", lives.ToText())}});
  Lines::AddLife(deed, asker);
  const auto countOneMore = [&](const std::string& player, const char* count) {
    const Document record = deed.Get(player);
    deed.Update(player, Lines::Stamped(deed, record, {{count, Lines::OneMore(record[count])}}));
  };
  countOneMore(helper, "Help");
  countOneMore(DeedPaths::Player(asker), "Request");
  const std::string team = DeedPaths::Team(request.team);
  deed.Update(team, {{"Help", Lines::OneMore(deed.Get(team)["Help"])}, {"LastUpdateTime", deed.UnixSeconds()}});
  PlayerDeeds::NoteTry(deed);
});

const DeedKind kClaim("team.claim", [](Deed& deed) {
  const Found found(deed, CookPassType);
  PassGift gift = PassGift::Read(found.text);
  deed.AddToAnswer("coins", gift.Coins());
  deed.Require(!gift.IsClaimedBy(deed.Player()), "claimed");
  gift.claimers.push_back(deed.Player());
  if (gift.claimers.size() > kMaxClaimers) {
    const std::vector<std::string> members =
        Strings::Split(deed.Get(DeedPaths::Team(found.team))["TeamUserIDs"].Text(), ',');
    std::erase_if(gift.claimers, [&](const std::string& id) { return std::ranges::count(members, id) == 0; });
  }
  deed.Merge(found.place, {{found.name, Concat(EnumName(CookPassType), ":", gift.ToText())}});
  PlayerDeeds::NoteTry(deed);
});

}  // namespace

DeedCall TeamChat::Say(const std::string& team, MessageType kind, const std::string& text, int64_t since) {
  return kSay({{"team", team}, {"kind", EnumName(kind)}, {"text", text}, {"since", since}});
}

DeedCall TeamChat::AskToJoin(const std::string& team) { return kAskToJoin({{"team", team}}); }

DeedCall TeamChat::Delete(const std::string& team, const std::string& sender, int64_t second) {
  return kDelete({{"team", team}, {"sender", sender}, {"second", second}});
}

DeedCall TeamChat::Clear(const std::string& team) { return kClear({{"team", team}}); }

DeedCall TeamChat::Help(const std::string& asker, int64_t second, const std::string& tryName) {
  return kHelp({{"sender", asker}, {"second", second}, {"try", tryName}});
}

DeedCall TeamChat::Claim(const std::string& buyer, int64_t second, const std::string& tryName) {
  return kClaim({{"sender", buyer}, {"second", second}, {"try", tryName}});
}

void TeamChat::DeleteKinds(Deed& deed, const std::string& chatPlace, std::initializer_list<MessageType> kinds) {
  DeleteLines(deed, chatPlace, [&](const Line& line) { return IsOneOf(kinds, line.message.kind); });
}

void TeamChat::DeleteKindsOfAll(Deed& deed, const std::string& team, std::initializer_list<MessageType> kinds) {
  std::vector<std::string> places;
  for (const Document& member : deed.Peek(DocumentSelection{DeedPaths::TeamChat(team)})) places.push_back(member.path);
  deed.Prefetch(places);
  for (const std::string& place : places) DeleteKinds(deed, place, kinds);
}

void TeamChat::OnMemberLeft(Deed& deed, const std::string& team, const std::string& player, bool isRemoved) {
  const std::string place = DeedPaths::TeamChat(team, player);
  DeleteKinds(deed, place, {RequestingHeartType});
  const bool hasTalked = !std::ranges::all_of(LinesIn(deed.Get(place)), IsNotice);
  MessageSendHalper::SendLeftTeamMessage(deed, player, team, isRemoved);
  NoteOutsider(deed, team, player, hasTalked ? kTalkers : kPassersBy);
}

void TeamChat::End(Deed& deed, const std::string& team) {
  std::vector<std::string> places;
  for (const Document& member : deed.Peek(DocumentSelection{DeedPaths::TeamChat(team)})) places.push_back(member.path);
  deed.Prefetch(places);
  for (const std::string& place : places) deed.Delete(place);
  deed.Delete(DeedPaths::TeamOutsiders(team));
  deed.Delete(DeedPaths::TeamNotes(team));
}

namespace MessageSendHalper {

void SendCreateTeamMessage(Deed& deed, const std::string& player, const std::string& team) {
  Notice(deed, player, team, StartNewTeamType, " has started a new Team");
}

void SendJoinedMessage(Deed& deed, const std::string& player, const std::string& team) {
  Notice(deed, player, team, JoinedTeamType, " has joined the Team");
}

void SendLeftTeamMessage(Deed& deed, const std::string& player, const std::string& team, bool isRemoved) {
  Notice(deed, player, team, LeaveType, isRemoved ? kRemovedFromTeam : " has left this Team");
}

void SendJoinRequest(Deed& deed, const std::string& player, const std::string& team) {
  Notice(deed, player, team, RequestToJoinTeamType, " wants to join the Team");
}

void SendModifyTeamMessage(Deed& deed, const std::string& player, const std::string& team) {
  Notice(deed, player, team, ModifyTeamType, " has modify the Team");
}

void SendPromoteMessage(Deed& deed, const std::string& player, const std::string& team) {
  Notice(deed, player, team, PromoteType, " has been promoted by the Leader");
}

void SendDemoteMessage(Deed& deed, const std::string& player, const std::string& team) {
  Notice(deed, player, team, DemoteType, " has been demoted by the Leader");
}

}  // namespace MessageSendHalper
