#pragma once

#include "engine/cloud/DocumentClient.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "tests/game/social/Social.h"

// For tests with two players, Ann and Ben. Most functions change the documents of friends, as other devices and other
// players would do it.
namespace Friendly {

inline constexpr char kAnn[] = "57";
inline constexpr char kBen[] = "58";
inline constexpr char kOldFriendship[] = "2601011200000012345";

inline Player Person(const std::string& id) { return Social::Member(id, id == kAnn ? "Ann" : "Ben").Lives(2); }

inline GameFriendsManager& Manager() { return *GameFriendsManager::Instance; }

inline std::string FriendsPath(const std::string& id) { return "UserGameFriendDataBase/" + id; }
inline std::string FriendshipPath(const std::string& id) { return "UserGameFriendshipDataBase/" + id; }

inline std::string FriendsText(const std::string& id) {
  return FakeCloud::Current().Peek(FriendsPath(id))["UserGameFriendsData"].Text();
}

inline UserGameFriendsData FriendsOf(const std::string& id) {
  return Json::Read<UserGameFriendsData>(FriendsText(id)).value_or(UserGameFriendsData());
}

inline GameFriendshipData Friendship(const std::string& id = kOldFriendship) {
  const Document read = FakeCloud::Current().Peek(FriendshipPath(id));
  return Json::Read<GameFriendshipData>(read["UserGameFriendShipData"].Text()).value_or(GameFriendshipData());
}

// Writes a document without letting game time pass. So the game hasn't learned of the change yet, which is also true
// for the functions that use this one.
inline void Put(const std::string& path, const Fields& fields) { Village::Operator().At(path).Merge(fields); }

inline void Store(const std::string& id, const UserGameFriendsData& record) {
  Put(FriendsPath(id), {{"UserGameFriendsData", Json::Write(record)}});
}

inline void Store(const GameFriendshipData& friendship) {
  Put(FriendshipPath(friendship.friendshipUniqueID),
      {{"UserGameFriendShipData", Json::Write(friendship)}, {"friendIds", FieldValue::ListOf(friendship.friendIds)}});
}

// Adds a player whom this device doesn't load for any leaderboard.
inline void AddStranger(Game& game, const std::string& id, const std::string& name, const std::string& team = "") {
  game.Cloud().SeedText(Concat(R"({")", Village::PathOf(id), R"(": {"ID": ")", id, R"(", "DisplayName": ")", name,
                               R"(", "TeamID": ")", team, R"(", "Country": "Peru", "ReachLevel": 1, "AvtarPic": 2}})"));
}

inline void Ask(const std::string& from, const std::string& to) {
  for (const std::string& id : {from, to}) {
    UserGameFriendsData record = FriendsOf(id);
    record.gameFriendRequests.push_back({from, to, Clock::Utc().Unix()});
    Store(id, record);
  }
}

inline void Befriend(const std::string& one, const std::string& other, const std::string& id = kOldFriendship) {
  for (const auto& [owner, his] : {std::pair(one, other), std::pair(other, one)}) {
    UserGameFriendsData record = FriendsOf(owner);
    record.gameFriends.push_back({his, id});
    Store(owner, record);
  }
  GameFriendshipData friendship;
  friendship.friendshipUniqueID = id;
  friendship.friendIds = {one, other};
  Store(friendship);
}

inline void Say(const std::string& sender, int kind, const std::string& text, const std::string& id = kOldFriendship) {
  GameFriendshipData friendship = Friendship(id);
  GameFriendChatData entry{sender, Clock::Utc().Unix(), kind, text};
  if (!friendship.gameFriendChatDatas.empty())
    entry.chatTime = std::max(entry.chatTime, friendship.gameFriendChatDatas.back().chatTime + 1);
  friendship.gameFriendChatDatas.push_back(entry);
  Store(friendship);
}

// Runs the test on the main screen, with the players, the teams and the player's friends loaded.
inline void Enter(const PlayOptions& options, const std::function<void(Game&)>& body) {
  Social::Enter(options, [&](Game& game) {
    game.Until("his friends", [] { return Manager().isInitialized; });
    body(game);
  });
}

// Goes from the main screen to the rankings, and there to the list of friends.
inline void OpenPlaymates(Game& game) {
  game.Tap("dockRanking");
  game.UntilPopup("LeaderBoardPopup");
  game.Advance(1);
  game.Tap("LeaderBoardPopup/friendsTab");
  game.Advance(0.3);
}

// Expects this toast and waits until it has gone, so that the next one can't be taken for it.
inline void ExpectToast(Game& game, const std::string& term) {
  game.UntilShows(Terms::Get(term), 2);
  game.Until("the toast's end", [&] { return !game.Shows(Terms::Get(term)); });
  game.Advance(0.5);
}

inline void Submit(Game& game, const std::string& field, const std::string& text) {
  game.Find(field)->Get<InputField>()->SetText(text);
  game.Find(field)->Get<InputField>()->Focus();
  game.Type("\n");
  game.Step(2);
}

}  // namespace Friendly
