/*
 * Shows the community's tabs, chats, mailbox, inbox, ranking and profile editors. Helpers first
 * bring the player home with a given level and sign-in, then open the wanted place. Messages and
 * lives are written to the database through a second client, so they reach the game as other
 * players' data would. Where a screen should show something arriving, the record is written after
 * the tab is open and the game then runs on.
 */
#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/feed/EventInfo.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/CommunityTabController.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/globalchat/GlobalChatData.h"
#include "tests/screens/CommunityRoad.h"
#include "tools/driver/Screens.h"

namespace {

using CommunityRoad::ComeHome;

// The order matters: ComeHome signs the player in and loads the teams, JoinFirstTeam needs that
// user, and the community has to open after the player has a team.
void OpenAsMember(Game& game, int tab) {
  ComeHome(game, 25, true);
  CommunityRoad::JoinFirstTeam();
  CommunityRoad::OpenAt(game, tab);
}

// Writes to the database as the operator, to whom its rules don't apply.
void Plant(const std::string& path, Fields fields) {
  CloudServices::Current().OtherClient(std::nullopt).At(path).Merge(std::move(fields));
}

// Opens the team's chat as its leader, and adds kinds of messages that are missing among the last seeded ones.
void OpenChatAsLeader(Game& game) {
  OpenAsMember(game, 3);
  game.Advance(2);
  // Changes the team object that the game holds, not the database. The player has the id "1", so
  // this makes them the leader.
  CurrentTeam::Team()->Leader = "1";
  CurrentTeam::Team()->TeamType = "Private";
  // Each message is stored under its time in the document of its sender. The lambda keeps `time`
  // between calls and raises it before use: from 1000 the messages get 1001, 1002 and so on. With
  // equal times the second message of 90000001 would replace the first.
  auto post = [time = Clock::Utc().Unix()](const std::string& sender, const std::string& value) mutable {
    Plant("FBLeaderBoardNew/LeaderBoard/LBChat/80000001/Messages/" + sender, {{std::to_string(++time), value}});
  };
  post("90000001", "CookPassType:Coin/250/90000001");
  post("90000001", "PromoteType:-");
  post("1", "RequestingHeartType:2/5/{1_a:1},{2_b:1},");
  post("90000004", "RequestToJoinTeamType:-");
  game.Advance(1);
}

// Empty `lives` write nothing, so the mailbox opens with what the database already has.
void OpenMailboxWith(Game& game, const Fields& lives) {
  ComeHome(game, 25, true);
  if (!lives.empty()) Plant("FBLeaderBoardNew/LeaderBoard/LBLivesData/1", lives);
  game.Tap("post");
}

void OpenInboxAt(Game& game, const std::string& tab) {
  ComeHome(game, 25, true);
  game.Tap("inboxButton");
  game.Advance(1);
  game.Tap(tab);
}

// The same call opens both editors. Which one appears depends on `signedIn`, as the two screens at
// the end show.
void OpenEditor(Game& game, bool signedIn) {
  ComeHome(game, 62, signedIn);
  TeamChatGenerator::instance->EditProfileOn();
}

}  // namespace

SCREEN("CommunityPopupCotroller", [](Game& game) { OpenAsMember(game, 3); });
SCREEN("CommunityPopupCotroller/welcome", [](Game& game) { OpenAsMember(game, 0); });
SCREEN("CommunityPopupCotroller/players", [](Game& game) { OpenAsMember(game, 6); });
// Signed out like the guest below, but at level 8 instead of 25.
SCREEN("CommunityPopupCotroller/locked", [](Game& game) {
  ComeHome(game, 8, false);
  CommunityRoad::OpenAt(game, 0);
});
SCREEN("CommunityPopupCotroller/guest", [](Game& game) {
  ComeHome(game, 25, false);
  CommunityRoad::OpenAt(game, 4);
});
SCREEN("CommunityPopupCotroller/chat-leader", OpenChatAsLeader);
SCREEN("CommunityPopupCotroller/chat-above", [](Game& game) {
  OpenAsMember(game, 3);
  game.Advance(2);
  // Moves the list away before new messages come in, so that they arrive while the player is
  // reading elsewhere in the chat.
  game.Find("messages")->Get<List>()->ShowItem(4);
  game.Advance(0.3);
  // Both messages may get the same second as their key. They don't collide, because each sender
  // has a separate document.
  for (const char* const sender : {"90000001", "90000004"})
    Plant(std::string("FBLeaderBoardNew/LeaderBoard/LBChat/80000001/Messages/") + sender,
          {{std::to_string(Clock::Utc().Unix()), "ChatType:Anybody here?"}});
  game.Advance(1);
});
// Sends nothing through the second client: the text is typed into the game's own field. Afterwards
// the field is opened again, following a tap on "ask".
SCREEN("CommunityPopupCotroller/chat-writing", [](Game& game) {
  OpenAsMember(game, 3);
  game.Advance(2);
  game.Tap("write");
  game.Advance(0.3);
  game.Type("Level 148 done at last!\n");
  game.Advance(1);
  game.Tap("ask");
  game.Tap("write");
});
SCREEN("CommunityPopupCotroller/chat-warning", [](Game& game) { OpenAsMember(game, 4); });
SCREEN("CommunityPopupCotroller/chat-world", [](Game& game) {
  OpenAsMember(game, 4);
  // Tab 4 starts with the warning that the screen above shows. It has to be confirmed before the
  // chat can be seen.
  game.Tap("understood");
  game.Advance(1);
  // The message goes to the world's chat and not to the team's, so its path has no team id. The
  // team is part of the message instead.
  CloudServices::Current()
      .OtherClient(std::nullopt)
      .At("GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/90000001")
      .Merge(GlobalChatData("90000001", MessageType::RequestInviteToJoinTeam, "80000001").ToField());
  game.Advance(1);
});
SCREEN("ChooseStickerPopup", [](Game& game) {
  OpenAsMember(game, 3);
  game.Advance(2);
  game.Tap("stickers");
});
SCREEN("LeaderBoardPopup", [](Game& game) {
  ComeHome(game, 35, true);
  game.Tap("dockRanking");
  game.Advance(1);
  game.Tap("teamsTab");
});
SCREEN("LifeSendGetManager", [](Game& game) {
  // Three senders give three entries, each under its own time.
  OpenMailboxWith(game, {{"1767600000", "90000001:A"}, {"1767700000", "90000007:B"}, {"1767800000", "4:Marguerite"}});
});
SCREEN("LifeSendGetManager/empty", [](Game& game) { OpenMailboxWith(game, {}); });
SCREEN("NewsFeedPopUp/messages", [](Game& game) {
  OpenInboxAt(game, "messagesTab");
  game.Advance(1);
});
SCREEN("NewsFeedPopUp/news", [](Game& game) {
  OpenInboxAt(game, "newsTab");
  // The event is raised while the news tab is already open, so its entry has to be added to a list
  // that is on display.
  GameDelegates::Raise_OnEventDataUpdate({.eventName = "Achievements",
                                          .status = EventStatus::activeAndCanCollect,
                                          .eventInviteMessage = "feed.trophies.claim",
                                          .rewardDataIfCanCollect = {{RewardableItemEnum::Coin, 50}}});
});
SCREEN("EditProfilePopup", [](Game& game) { OpenEditor(game, true); });
SCREEN("EditProfilePopup/frames", [](Game& game) {
  OpenEditor(game, true);
  game.Tap("framesTab");
});
SCREEN("OfflineEditProfilePopup", [](Game& game) { OpenEditor(game, false); });
