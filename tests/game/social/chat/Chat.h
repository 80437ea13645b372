#pragma once

#include <gmock/gmock.h>

#include "engine/ui/InputField.h"
#include "engine/ui/List.h"
#include "engine/ui/Rect.h"
#include "game/core/store/DBKeys.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/social/chat/rows/MainMessage.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/community/CommunityTabController.h"
#include "tests/game/social/Social.h"

// For tests with a team whose chat is empty. Ann (61) leads it, and Ben (62), Cleo (63) and the player (57) are
// members.
namespace Chat {

inline constexpr char kTeam[] = "7000001";
inline constexpr char kTeamPath[] = "FBLeaderBoardNew/LeaderBoard/LBTeam/7000001";

inline std::string PathOf(std::string_view sender) {
  return Concat("FBLeaderBoardNew/LeaderBoard/LBChat/", kTeam, "/Messages/", sender);
}

inline void Plant(Game& game, const std::string& path, const Fields& fields) {
  game.Cloud().SeedText(Concat("{\"", path, "\":", FieldJson::Write(fields).ToText(), "}"));
}

inline void AddPlayer(Game& game, const std::string& id, const std::string& name, const std::string& team = kTeam) {
  LBUserDetail player(id, name, "", false, "Peru", 20, 1, team, 3, 0, 0, 0, true);
  Plant(game, Village::PathOf(id), player.ToDictionary());
}

inline void Found(Game& game, const std::string& leader = "61", const std::string& type = "Public") {
  for (const auto& [id, name] : {std::pair("57", "Poppy"), {"61", "Ann"}, {"62", "Ben"}, {"63", "Cleo"}})
    AddPlayer(game, id, name);
  const Fields team = {
      {"TeamID", kTeam}, {"TeamName", "Jam Tarts"}, {"Leader", leader}, {"TeamType", type},
      {"Member", 4},     {"TeamScore", 80},         {"TeamIcon", 3},    {"TeamUserIDs", "57,61,62,63"}};
  Plant(game, kTeamPath, TeamDetail(team, kTeam).ToDictionary());
}

inline void UntilLoaded(Game& game) {
  game.Advance(0.3);
  game.Until("the chat", [] { return !ProcessInputBlocker::Instance->IsProcessLoadingOpen(); });
  game.Advance(0.3);
}

inline void Open(Game& game, int tab = CommunityTabController::kChatTab) {
  Social::Arrive(game);
  Social::OpenCommunity(game);
  CommunityTabController::instance->SideTabClick(tab);
  UntilLoaded(game);
}

// Runs the test while the player has the team's chat open.
inline void Enter(const std::function<void(Game&)>& body, const std::string& leader = "61",
                  const std::string& type = "Public") {
  Play({.data = Social::Member()}, [&](Game& game) {
    Found(game, leader, type);
    Open(game);
    body(game);
  });
}

// Writes an entry to the team's chat, as the sender's own device would do it.
inline void Post(Game& game, const std::string& sender, int64_t time, const FieldValue& value) {
  Village::Operator().At(PathOf(sender)).Merge({{Concat(time), value}});
  game.Advance(0.3);
  UntilLoaded(game);
}

inline std::vector<std::string> ValuesOf(const Document& document) {
  std::vector<std::string> values;
  for (const auto& [name, value] : document.GetFields()) values.push_back(value.Text());
  return values;
}

inline std::vector<std::string> Stored(Game& game, std::string_view sender) {
  return ValuesOf(game.Cloud().Peek(PathOf(sender)));
}

// Returns the messages that the screen lists, oldest first.
inline std::vector<std::string> ListedTexts() {
  std::vector<std::string> texts;
  for (const MessagePtr& message : TeamChatMessageUIHandler::Instance->chatMessageDatas)
    texts.push_back(message->Message);
  return texts;
}

// Returns the player's mailbox.
inline Document LivesOf(Game& game, std::string_view id) {
  return game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBLivesData/", id));
}

inline void Write(Game& game, const std::string& text) {
  if (!game.Find("input")) game.Tap("write");
  game.Advance(0.3);
  InputField& input = *game.Find("input")->Get<InputField>();
  input.SetText(text);
  game.Tap("send");
  game.Advance(0.5);
}

inline int Rows(Game& game) { return game.Find("messages")->Get<List>()->Count(); }
inline int Coins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }
inline int64_t Now() { return Clock::Utc().Unix(); }

}  // namespace Chat
