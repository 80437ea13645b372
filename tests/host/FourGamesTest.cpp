#include <deque>
#include <fstream>
#include <ranges>

#include "engine/cloud/Documents.h"
#include "engine/files/UserFiles.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/FriendDeeds.h"
#include "game/deeds/TeamChat.h"
#include "game/deeds/TeamDeeds.h"
#include "game/deeds/WorldDeeds.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/inbox/InboxHandler.h"
#include "game/social/lives/WaitingLives.h"
#include "game/social/teams/TeamMembership.h"
#include "tests/host/FarGames.h"
#include "tests/support/ChildProcess.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using namespace FarGames;

constexpr int kFriends = 4;
constexpr char kTeamOfFour[] = "9100001";
constexpr char kLetter[] = "639100000000000042";
constexpr int kLetterCoins = 75;

// Small files by which the games and the test tell each other how far they are, without using the server.
class Signs {
 public:
  void Put(const std::string& name, const std::string& text = "") const {
    std::ofstream(folder.Path() / ("." + name)) << text;
    std::filesystem::rename(folder.Path() / ("." + name), folder.Path() / name);
  }
  bool Has(const std::string& name) const { return exists(folder.Path() / name); }
  std::string Get(const std::string& name) const { return ReadWholeFile(folder.Path() / name).value_or(""); }

 private:
  TempFolder folder;
};

class FriendsGame {
 public:
  FriendsGame(Game& game, const Signs& signs, int who) : game(game), signs(signs), who(who) {}

  void Play() {
    signs.Put(Concat("id", who), Own());
    Meet("the start");
    JoinTheTeam();
    Meet("the team");
    Talk();
    Meet("the talk");
    GiveLives();
    Meet("the lives");
    TakeTheLetter();
    Meet("the letter");
    BeFriends();
    Meet("the friendship");
    Contend();
    Meet("the contest");
    PartOneByOne();
  }

 private:
  static std::string Own() { return CurrentUser::User()->ID; }
  std::string IdOf(int other) const { return signs.Get(Concat("id", other)); }
  int Coins() const { return game.Prefs().GetInt(DBKeys::CoinStorage); }

  void Meet(const std::string& place) {
    signs.Put(Concat(place, who));
    for (int other = 0; other < kFriends; ++other)
      AwaitOther(game, Concat(place, " of ", other), [&] { return signs.Has(Concat(place, other)); });
  }

  // Repeats a deed until the server has answered, as a player presses the button again. If an earlier try has worked,
  // the server can refuse the next one. `stands` is the reason for that refusal, for example "member".
  void Press(const std::string& what, const DeedCall& deed, std::string_view stands = "nothing") {
    std::optional<Promise<DeedAnswer>> answer;
    AwaitOther(game, what, [&] {
      if (!answer) answer = Documents::Do(deed);
      if (!answer->IsResolved()) return false;
      const DeedAnswer heard = *std::exchange(answer, std::nullopt)->Value();
      return heard.IsDone() || heard.Why() == stands;
    });
  }

  const MessageTypesClass* Message(const std::string& sender, MessageType kind) const {
    for (const MessagePtr& message : CurrentTeam_ChatManager::GetChatMessageData()) {
      if (message->UserID == sender && message->Kind() == kind) return message.get();
    }
    return nullptr;
  }

  void JoinTheTeam() {
    if (who == 0) {
      const auto team = std::make_shared<TeamDetail>();
      team->TeamID = kTeamOfFour;
      team->TeamName = "Four Winds";
      team->TeamDESC = "From all sides";
      team->TeamType = "Private";
      team->TeamIcon = 3;
      team->Leader = team->TeamUserIDs = Own();
      team->Member = 1;
      // Tries again if the server did not answer.
      std::optional<Promise<TeamMembership::Outcome>> founding;
      AwaitOther(game, "the team", [&] {
        if (!founding || founding->IsResolved()) founding = TeamMembership::Create(team);
        return CurrentUser::User()->TeamID == kTeamOfFour;
      });
    } else {
      AwaitOther(game, "the team", [] { return AllTeams::GetTeamDetail(kTeamOfFour) != nullptr; });
      Press("a request", TeamChat::AskToJoin(kTeamOfFour), "member");
    }
    const auto follow = [] {
      CurrentTeam_ChatManager::ListenMyTeamChat(kTeamOfFour);
      return AllTeams::GetTeamDetail(kTeamOfFour)->Member == kFriends && CurrentUser::User()->TeamID == kTeamOfFour;
    };
    AwaitOther(game, "all members", [&] {
      for (int other = 1; who == 0 && other < kFriends; ++other) {
        const MessageTypesClass* const request = Message(IdOf(other), MessageType::RequestToJoinTeamType);
        if (request) TeamChatActions::Accept(*request);
      }
      return follow();
    });
  }

  void Talk() {
    Press("words", TeamChat::Say(kTeamOfFour, MessageType::ChatType, Concat("Hello from ", who)));
    Press("words to the world", WorldDeeds::Say(MessageType::ChatType, Concat("Good day from ", who)));
    for (int other = 0; other < kFriends; ++other) {
      AwaitOther(game, "his words", [&] {
        const auto isHis = [&](const GlobalChatData& entry) {
          return entry.chatUserID == IdOf(other) && entry.chatMessage == Concat("Good day from ", other);
        };
        return Message(IdOf(other), MessageType::ChatType) &&
               std::ranges::any_of(GlobalChatManager::Instance->currentGlobalChatData, isHis);
      });
    }
  }

  void GiveLives() {
    if (who == 1) {
      Press("a request", TeamChat::Say(kTeamOfFour, MessageType::RequestingHeartType, "0/5/"));
      WaitingLives::Follow();
      AwaitOther(game, "three lives", [] { return WaitingLives::All().size() == 3; });
      return;
    }
    const int before = Coins();
    AwaitOther(game, "a request", [&] { return Message(IdOf(1), MessageType::RequestingHeartType); });
    const MessageTypesClass request = *Message(IdOf(1), MessageType::RequestingHeartType);
    int pause = 0;
    AwaitOther(game, "the thanks", [&] {
      if (Coins() == before && pause++ % 40 == 0) TeamChatActions::Help(request);
      return Coins() != before;
    });
    game.Advance(3);
    EXPECT_EQ(Coins(), before + 5);
  }

  void TakeTheLetter() {
    AwaitOther(game, "a letter", [&] { return signs.Has("letter"); });
    const int before = Coins();
    int pause = 0;
    AwaitOther(game, "its coins", [&] {
      if (Coins() == before && pause++ % 40 == 0)
        InboxHandler::instance->MakeUserMessageRewardClaimed(Own(), kLetter, {});
      return Coins() != before;
    });
    InboxHandler::instance->MakeUserMessageRewardClaimed(Own(), kLetter, {});
    game.Advance(3);
    EXPECT_EQ(Coins(), before + kLetterCoins);
  }

  // The players become friends in two pairs: 0 with 1, and 2 with 3.
  void BeFriends() {
    const std::string mate = IdOf(who ^ 1);
    GameFriendsManager& friends = *GameFriendsManager::Instance;
    if (who % 2 == 0) Press("a request", FriendDeeds::SendRequest(mate), "friends");
    int pause = 0;
    AwaitOther(game, "a friend", [&] {
      if (friends.IsUserRequested(mate) && pause++ % 40 == 0) friends.AcceptGameFriendRequest(mate);
      return friends.GetGameFriendshipDataWithUser(mate) != nullptr;
    });
    const std::string id = friends.GetGameFriendshipDataWithUser(mate)->friendshipUniqueID;
    Press("a secret", FriendDeeds::Say(id, MessageType::ChatType, "Psst"));
    AwaitOther(game, "his secret", [&] {
      return std::ranges::count(friends.GetGameFriendshipDataWithUser(mate)->gameFriendChatDatas, mate,
                                &GameFriendChatData::chatUserID) == 1;
    });
    Meet("the secrets");
    if (who % 2 == 0) Press("a parting", FriendDeeds::Unfriend(mate));
    AwaitOther(game, "the parting", [&] { return !friends.IsUserFriend(mate); });
  }

  // Each player scores in the team's tournament, and waits until everybody sees the sum. Then the team's score in the
  // ranking is checked.
  void Contend() {
    game.Prefs().Set(DBKeys::TeamTournamentScore, 10 << who);
    int pause = 0;
    // Points that did not reach the server are sent again at the next update. So update now and then until all players
    // have seen the sum.
    AwaitOther(game, "the points of all", [&] {
      if (pause++ % 40 == 0) UserManager::UpdatedUserIfRequire();
      if (AllTeams::GetGlobalTeamScore(kTeamOfFour) == 10 + 20 + 40 + 80) signs.Put(Concat("points", who));
      const auto hasHeard = [&](int other) { return signs.Has(Concat("points", other)); };
      return std::ranges::all_of(std::views::iota(0, kFriends), hasHeard);
    });
    Press("the count", TeamDeeds::Repair(kTeamOfFour));
    AwaitOther(game, "the team's standing",
               [] { return AllTeams::GetTeamDetail(kTeamOfFour)->TeamScore == kFriends * Social::kLevel; });
  }

  // The players leave the team one after the other, the leader first. When the last one leaves, the team ends.
  void PartOneByOne() {
    for (int other = 0; other < who; ++other) {
      AwaitOther(game, "his farewell", [&] {
        return std::ranges::count(TeamMembership::IdsOf(*AllTeams::GetTeamDetail(kTeamOfFour)), IdOf(other)) == 0;
      });
    }
    if (who == 1) EXPECT_NE(AllTeams::GetTeamDetail(kTeamOfFour)->Leader, IdOf(0));
    Press("a farewell", TeamDeeds::Move(""));
  }

  Game& game;
  const Signs& signs;
  const int who;
};

TEST(FourGames, DoAllThatFriendsDoWhileTheirServersAreKilled) {
  const TrialPostgres postgres;
  TrialServer servers[] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  const Signs signs;
  std::deque<ChildProcess> games;
  for (int who = 0; who < kFriends; ++who) {
    games.emplace_back([&, who] {
      return PlayAgainst(servers[who % 2].Address(), who, [&](Game& game) { FriendsGame(game, signs, who).Play(); });
    });
  }
  // At each of these meeting points, a server is killed and started again. By then, some games have already gone on.
  int round = 0;
  for (const char* const place :
       {"the start", "the team", "the talk", "the lives", "the letter", "the friendship", "the contest"}) {
    const auto hasComeSoFar = [&] { return signs.Has(Concat(place, 0)) && signs.Has(Concat(place, 3)); };
    int wait = 0;
    while (wait++ < 6000 && !hasComeSoFar()) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    if (!hasComeSoFar()) break;
    TrialServer& server = servers[round++ % 2];
    server.Kill();
    server.Start();
    if (place != std::string_view("the lives")) continue;
    std::vector<FieldValue> ids;
    for (int who = 0; who < kFriends; ++who) ids.emplace_back(signs.Get(Concat("id", who)));
    const Fields reward = {{"SelectRewardType", 0}, {"Amount", kLetterCoins}};
    const Fields letter = {{"messageSendTime", std::stoll(kLetter)},
                           {"messageText", "For all four"},
                           {"sendTo", FieldValue::List(ids)},
                           {"version", ""},
                           {"messageRewardData", FieldValue::List({reward})}};
    EXPECT_EQ(server.OpenDatabase()->Commit({.writes = {{WriteKind::Set, DeedPaths::Letter(kLetter), letter}}}),
              CloudResult::Done);
    signs.Put("letter");
  }
  for (ChildProcess& game : games) EXPECT_EQ(game.Wait(), 0);
  const auto count = [&](const std::string& collection) {
    return servers[0].OpenDatabase()->Read(DocumentSelection{collection}, {}).documents.size();
  };
  EXPECT_EQ(count(DeedPaths::TeamChat(kTeamOfFour)), 0u);
}

}  // namespace
