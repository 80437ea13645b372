#include "game/deeds/TeamDeeds.h"

#include <algorithm>
#include <climits>

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/objects/Ordered.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/Lines.h"
#include "game/deeds/TeamChat.h"

namespace {

constexpr char kPrivateTeam[] = "Private";
// The prefix of fields in a team's notes. A player's id follows it, and the value is the second at which this player
// joined or left the team.
constexpr char kCame[] = "Came_";
constexpr int64_t kSecondsOfAMonth = 30 * Lines::kSecondsPerDay;
constexpr size_t kMaxFormer = 50;

OrderedSet<std::string> IdsIn(const std::string& text) {
  OrderedSet<std::string> ids;
  for (std::string& id : Strings::Split(Strings::Replace(text, " ", ","), ',')) {
    if (!id.empty()) ids.insert(std::move(id));
  }
  return ids;
}

int AtLeastNone(int64_t count) { return int(std::clamp<int64_t>(count, 0, INT_MAX)); }

// A team while a deed changes it. Call Store() to write the changes.
struct TeamDraft {
  TeamDraft(Deed& deed, const std::string& id)
      : deed(deed),
        id(id),
        before(deed.Get(DeedPaths::Team(id))),
        members(IdsIn(before["TeamUserIDs"].Text())),
        former(IdsIn(before["FormerUserIDs"].Text())) {}

  bool IsFound() const { return before.IsFound(); }
  std::string Text(std::string_view field) const { return before[field].Text(); }
  bool IsLedBy(const std::string& player) const { return IsFound() && Text("Leader") == player; }

  // Adds a member, and writes the team into the player's record. `record` has further changes to that record.
  void AddMember(const std::string& player, Fields record = {}) {
    members.insert(player);
    former.erase(player);
    record["TeamID"] = id;
    const Document stored = deed.Get(DeedPaths::Player(player));
    deed.Update(stored.path, Lines::Stamped(deed, stored, std::move(record)));
    const Document notes = deed.Get(DeedPaths::TeamNotes(id));
    Fields arrivals = {{kCame + player, deed.UnixSeconds()}};
    for (const auto& [name, second] : notes.GetFields()) {
      if (!name.starts_with(kCame)) continue;
      const std::string known = name.substr(std::size(kCame) - 1);
      if (!members.contains(known) && !former.contains(known)) arrivals[name] = FieldValue::DeleteField();
    }
    deed.Merge(notes.path, std::move(arrivals));
  }
  void RemoveMember(const std::string& player) {
    members.erase(player);
    const Document record = deed.Get(DeedPaths::Player(player));
    if (record["TeamID"].Text() != id) return;
    deed.Update(record.path, Lines::Stamped(deed, record, {{"TeamID", ""}}));
    if (!IsFound()) return;
    deed.Merge(DeedPaths::TeamNotes(id), {{kCame + player, deed.UnixSeconds()}});
    former.insert(player);
    if (former.size() > kMaxFormer) former.erase(*former.begin());
  }

  // Returns the members' public records. Members without a record are left out.
  std::vector<Document> Records() const {
    std::vector<std::string> places;
    for (const std::string& member : members) places.push_back(DeedPaths::Player(member));
    return deed.Peek(places);
  }
  // Returns those of `players` who have joined or left the team within the last month.
  OrderedSet<std::string> OfLastMonth(const OrderedSet<std::string>& players) const {
    const Document notes = deed.Get(DeedPaths::TeamNotes(id));
    OrderedSet<std::string> recent;
    for (const std::string& player : players) {
      if (notes[kCame + player].AsInteger().value_or(0) + kSecondsOfAMonth > deed.UnixSeconds()) recent.insert(player);
    }
    return recent;
  }
  // Returns the records of the members that really name this team, highest level first. Members who joined within the
  // last month come last. Levels come from the players' devices, so a stranger could otherwise join with a false one
  // and take over the team.
  std::vector<Document> Present() const {
    std::vector<Document> present = Records();
    std::erase_if(present, [this](const Document& record) { return record["TeamID"].Text() != id; });
    const auto place = [this](const Document& record) { return std::ranges::find(members, record.Id()); };
    const OrderedSet<std::string> newcomers = OfLastMonth(members);
    std::ranges::sort(present, [&](const Document& a, const Document& b) {
      const bool areNew[] = {newcomers.contains(a.Id()), newcomers.contains(b.Id())};
      if (areNew[0] != areNew[1]) return areNew[1];
      const int levels[] = {a["ReachLevel"].Int(), b["ReachLevel"].Int()};
      return levels[0] != levels[1] ? levels[0] > levels[1] : place(a) < place(b);
    });
    return present;
  }

  // Writes the team with its new counts. Deletes it if it has no members.
  void Store() {
    if (members.empty()) {
      TeamChat::End(deed, id);
      return deed.Delete(before.path);
    }
    int64_t score = 0;
    for (const Document& record : Records()) score += std::max(record["ReachLevel"].Int(), 0);
    changes.insert({{"TeamUserIDs", Strings::Join({members.begin(), members.end()}, ",")},
                    {"Member", int(members.size())},
                    {"TeamScore", AtLeastNone(score)}});
    former = OfLastMonth(former);
    const std::string left = Strings::Join({former.begin(), former.end()}, ",");
    if (left != Text("FormerUserIDs")) changes["FormerUserIDs"] = left;
    std::erase_if(changes, [this](const auto& field) { return before[field.first] == field.second; });
    if (changes.empty()) return;
    changes["LastUpdateTime"] = deed.UnixSeconds();
    deed.Update(before.path, changes);
  }

  Deed& deed;
  const std::string id;
  const Document before;
  OrderedSet<std::string> members;
  // The players who have left within the last month, the latest one last. All members' devices load these players'
  // records at each start, so the list must stay short.
  OrderedSet<std::string> former;
  Fields changes;
};

std::string HeirOf(const TeamDraft& team) {
  const std::vector<Document> present = team.Present();
  if (std::ranges::count(present, team.Text("CoLeader"), &Document::Id) > 0) return team.Text("CoLeader");
  return present.empty() ? *team.members.begin() : present.front().Id();
}

void Leave(Deed& deed, const std::string& id) {
  TeamDraft team(deed, id);
  const Document player = deed.Get(DeedPaths::Player(deed.Player()));
  const bool isLed = team.IsLedBy(deed.Player());
  const bool isListed = team.members.contains(deed.Player());
  team.RemoveMember(deed.Player());
  if (!team.IsFound()) return;
  if (!team.members.empty()) {
    if (isLed) team.changes["Leader"] = HeirOf(team);
    if (isListed) {
      const int64_t requests = team.before["TeamRequest"].Int();
      team.changes["TeamRequest"] = AtLeastNone(requests - AtLeastNone(player["Request"].Int()));
    }
    TeamChat::OnMemberLeft(deed, id, deed.Player());
  }
  team.Store();
}

// Adds these teams to the answer, with the changes of this deed.
void TellTeams(Deed& deed, std::initializer_list<std::string> ids) {
  std::vector<FieldValue> told;
  for (const std::string& id : ids) {
    if (const Document team = deed.Get(DeedPaths::Team(id)); team.IsFound()) told.emplace_back(team.GetFields());
  }
  deed.AddToAnswer("teams", FieldValue::List(std::move(told)));
}

TeamDraft LedTeam(Deed& deed, const std::string& id) {
  TeamDraft team(deed, id);
  deed.Require(team.IsFound(), "gone");
  deed.Require(team.IsLedBy(deed.Player()), "others");
  return team;
}

std::string TeamOfPlayer(Deed& deed) { return deed.Get(DeedPaths::Player(deed.Player()))["TeamID"].Text(); }

// Returns the fields that a leader fills in. Refuses the deed if the name or the type is invalid.
Fields FormIn(Deed& deed) {
  const FieldValue& form = deed["form"];
  const std::string type = form["TeamType"].Text();
  deed.Require(type == "Public" || type == kPrivateTeam, "type");
  const auto words = [&](const char* field) { return SanitizePlayerText(form[field].Text()); };
  deed.Require(ServesAsName(words("TeamName")), "name");
  return {{"TeamName", words("TeamName")},      {"TeamDESC", words("TeamDESC")},
          {"TeamIcon", form["TeamIcon"].Int()}, {"RequiredLevel", form["RequiredLevel"].Int()},
          {"Country", words("Country")},        {"TeamType", type}};
}

const DeedKind kCreate("team.found", [](Deed& deed) {
  const std::string id = deed["team"].Text();
  const Document founder = deed.Get(DeedPaths::Player(deed.Player()));
  deed.Require(founder.IsFound() && !deed.Get(DeedPaths::Team(founder["TeamID"].Text())).IsFound(), "member");
  Fields team = FormIn(deed);
  team.insert({{"TeamID", id},
               {"Leader", deed.Player()},
               {"CoLeader", ""},
               {"TeamUserIDs", deed.Player()},
               {"Member", 1},
               {"TeamScore", AtLeastNone(founder["ReachLevel"].Int())},
               {"Help", 0},
               {"TeamRequest", 0},
               {"TrmScore", 0},
               {"LastUpdateTime", deed.UnixSeconds()}});
  deed.Create(DeedPaths::Team(id), team);
  deed.Update(founder.path, Lines::Stamped(deed, founder, {{"TeamID", id}, {"Country", team["Country"]}}));
  MessageSendHalper::SendCreateTeamMessage(deed, deed.Player(), id);
});

const DeedKind kEdit("team.edit", [](Deed& deed) {
  TeamDraft team = LedTeam(deed, deed["team"].Text());
  team.changes = FormIn(deed);
  if (team.Text("TeamType") == kPrivateTeam && team.changes["TeamType"] != kPrivateTeam)
    TeamChat::DeleteKindsOfAll(deed, team.id, {MessageType::RequestToJoinTeamType});
  team.Store();
  MessageSendHalper::SendModifyTeamMessage(deed, deed.Player(), team.id);
  TellTeams(deed, {team.id});
});

const DeedKind kMove("team.move", [](Deed& deed) {
  const std::string from = TeamOfPlayer(deed);
  const std::string to = deed["team"].Text();
  if (from != to) {
    if (!from.empty()) Leave(deed, from);
    Fields record;
    if (!from.empty()) record = {{"Request", 0}, {"TrmScrore", 0}, {"TeamTrmScore", 0}};
    if (to.empty()) {
      const Document stored = deed.Get(DeedPaths::Player(deed.Player()));
      if (!record.empty()) deed.Update(stored.path, Lines::Stamped(deed, stored, record));
    } else {
      TeamDraft team(deed, to);
      deed.Require(team.IsFound(), "gone");
      if (!team.members.contains(deed.Player())) {
        deed.Require(!TeamDeeds::IsFull(team.members.size()), "full");
        deed.Require(team.Text("TeamType") != kPrivateTeam, "private");
      }
      team.AddMember(deed.Player(), record);
      team.Store();
      MessageSendHalper::SendJoinedMessage(deed, deed.Player(), to);
    }
  }
  TellTeams(deed, {from, to});
});

const DeedKind kAdmit("team.admit", [](Deed& deed) {
  const std::string asker = deed["asker"].Text();
  const std::string second = Concat(deed["second"].AsInteger().value_or(0));
  TeamDraft team = LedTeam(deed, TeamOfPlayer(deed));
  const std::string chat = DeedPaths::TeamChat(team.id, asker);
  const auto request = StoredMessage::Read(second, deed.Get(chat)[second]);
  deed.Require(request && request->kind == MessageType::RequestToJoinTeamType, "gone");
  const Document record = deed.Get(DeedPaths::Player(asker));
  deed.Require(record.IsFound(), "gone");
  deed.Require(team.members.size() - team.members.contains(asker) < TeamDeeds::kUsualMaxMembers, "full");
  deed.Require(record["TeamID"].Text().empty(), "elsewhere");
  team.AddMember(asker);
  team.Store();
  deed.Merge(chat, {{second, FieldValue::DeleteField()}});
  MessageSendHalper::SendJoinedMessage(deed, asker, team.id);
});

const DeedKind kRemove("team.remove", [](Deed& deed) {
  const std::string member = deed["member"].Text();
  TeamDraft team(deed, TeamOfPlayer(deed));
  deed.Require(team.IsFound(), "gone");
  deed.Require(team.IsLedBy(deed.Player()) || team.Text("CoLeader") == deed.Player(), "others");
  deed.Require(!team.IsLedBy(member), "others");
  const bool isListed = team.members.contains(member);
  team.RemoveMember(member);
  if (team.Text("CoLeader") == member) team.changes["CoLeader"] = "";
  team.Store();
  TellTeams(deed, {team.id});
  if (isListed) TeamChat::OnMemberLeft(deed, team.id, member, /*isRemoved=*/true);
});

const DeedKind kAppoint("team.appoint", [](Deed& deed) {
  const std::string member = deed["member"].Text();
  TeamDraft team = LedTeam(deed, TeamOfPlayer(deed));
  const std::string former = team.Text("CoLeader");
  deed.Require(member.empty() || deed.Get(DeedPaths::Player(member))["TeamID"].Text() == team.id, "left");
  team.changes["CoLeader"] = member;
  team.Store();
  TellTeams(deed, {team.id});
  // A co-leader who has become the leader can still be stored as co-leader. Then nobody is demoted.
  if (team.members.contains(former) && former != member && !team.IsLedBy(former))
    MessageSendHalper::SendDemoteMessage(deed, former, team.id);
});

const DeedKind kTellOfCoLeader("team.promoted", [](Deed& deed) {
  const TeamDraft team = LedTeam(deed, TeamOfPlayer(deed));
  deed.Require(team.members.contains(team.Text("CoLeader")), "left");
  MessageSendHalper::SendPromoteMessage(deed, team.Text("CoLeader"), team.id);
});

const DeedKind kRepair("team.repair", [](Deed& deed) {
  TeamDraft team(deed, deed["team"].Text());
  deed.Require(team.IsFound() && !team.members.empty(), "gone");
  const std::vector<Document> present = team.Present();
  // Chooses any member who has been in the team for a month, or the first member if all are newer. The time of the call
  // decides, so the choice stays the same if the deed has to run again.
  if (!present.empty() && std::ranges::count(present, team.Text("Leader"), &Document::Id) == 0) {
    const OrderedSet<std::string> newcomers = team.OfLastMonth(team.members);
    const auto isSettled = [&](const Document& one) { return !newcomers.contains(one.Id()); };
    const auto choice = std::max<size_t>(std::ranges::count_if(present, isSettled), 1);
    team.changes["Leader"] = present[size_t(deed.Now().UnixMilliseconds()) % choice].Id();
  }
  for (size_t place = present.size(); place-- > TeamDeeds::kMaxMembers;) {
    if (present[place].Id() != deed.Player()) team.RemoveMember(present[place].Id());
  }
  // Removes deleted players, and those who belong to another team.
  for (const std::string& member : OrderedSet(team.members)) {
    if (!present.empty() && std::ranges::count(present, member, &Document::Id) == 0) team.members.erase(member);
  }
  team.Store();
  TellTeams(deed, {team.id});
});

}  // namespace

bool TeamDeeds::IsFull(size_t members) { return members == kUsualMaxMembers || members >= kMaxMembers; }

DeedCall TeamDeeds::Create(const std::string& newTeam, const Fields& form) {
  return kCreate({{"team", newTeam}, {"form", form}});
}
DeedCall TeamDeeds::Edit(const std::string& team, const Fields& form) {
  return kEdit({{"team", team}, {"form", form}});
}
DeedCall TeamDeeds::Move(const std::string& team) { return kMove({{"team", team}}); }
DeedCall TeamDeeds::Admit(const std::string& asker, int64_t second) {
  return kAdmit({{"asker", asker}, {"second", second}});
}
DeedCall TeamDeeds::Remove(const std::string& member) { return kRemove({{"member", member}}); }
DeedCall TeamDeeds::Appoint(const std::string& member) { return kAppoint({{"member", member}}); }
DeedCall TeamDeeds::TellOfCoLeader() { return kTellOfCoLeader({}); }
DeedCall TeamDeeds::Repair(const std::string& team) { return kRepair({{"team", team}}); }
