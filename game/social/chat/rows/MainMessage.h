#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/social/chat/rows/InfiniteScroll_Chat.h"
#include "game/social/chat/rows/MessageBlocks.h"

// A row of the team chat, and the base of the rows of the global and the private chats: the template "chat/row".
// Rows are used again and drawn anew at every change of their list, which also ends their routines: what a button
// sets going must not need the row after its first step.
class MainMessage : public Component {
 public:
  static void Describe(Description<MainMessage>& type);
  // "48m ago".
  static std::string GetPassedTime(DateTime orignalTime);

  virtual void UpdateData(const ScrollDataPtr& data);
  virtual void HelpBtnClick();
  virtual Routine SendHelpAndRequestMessage();
  virtual void DestroyMsg();
  // Whether its message may be deleted: by its sender, or because it is a request that is full.
  virtual bool CanDeleteMessage() { return true; }
  // Deletes the life request of somebody who has left the team, and says so.
  virtual bool CheckForDeleteUserIfLeft();

  void SetCurrentData() { UpdateData(ScrollDataPtr(scrollData)); }
  const ScrollDataPtr& GetScrollData() const { return scrollData; }
  // The message that it shows, under its sender's team.
  MessageTypesClass GetMessage() const;
  void SetMessage(const UserPtr& user, MessageType messageType, int64_t time, std::string text,
                  bool IsLastMessage = false);
  // Draws the sender as he is now, and a life request with this text. `msg` stays. A request to join a team that
  // has become public is deleted.
  void UpdateMessage(const std::string& text);
  void UpdateLayoutRefreshers();

  void RequestToJoinYesClick();
  void RequestToJoinNoClick();
  void ClaimCookPassClick();
  void OnButtonClick_ViewTeam();
  void InboxBtnClick();
  // A tap on an own balloon brings the delete button out, or puts it away.
  void OfferDeletion();
  void DeleteThisMessage();

 protected:
  // The first steps of a help that costs and pays nothing. False, after a toast, when he cannot help now.
  bool BeginFreeHelp();
  // Counts it once it is given.
  static void EndFreeHelp(const UserPtr& asker, CloudResult result);
  // Shows the request with one more giver.
  void ShowOwnHelp();

  ScrollDataPtr scrollData;
  UserPtr msgUser = std::make_shared<LBUserDetail>();
  MessageType selectType = MessageType::ChatType;
  int64_t messageTime = 0;
  std::string msg;
  bool isrightSide = false;
  Ref<Button> chatDeleteButton;
  BothSide<RequestingHeartTypeBlock> HeartTypeBlock;

 private:
  void TurnOffOtherBlocksExceptGivenIDBlock(const msgType* shown);
  template <class Block>
  Block& ShowSide(const BothSide<Block>& sides);
  void Draw(const std::string& text);
  void DrawLifeRequest(const std::string& text);
  void DrawJoinRequest();
  void DeleteFromOwnTeam();

  Ref<StartNewTeamBlock> startnewteamTypeBlock;
  Ref<JoinedTeamBlock> joinedteamTypeBlock;
  BothSide<RequestInviteToTeamBlock> requestInviteToTeamBlock;
  BothSide<ChatTypeBlock> chatTypeBlock;
  BothSide<EmojiTypeBlock> emojiTypeBlock;
  Ref<RequestToJoinedTeamBlock> requestToJoinTeamTypeBlock;
  Ref<CookPassTypeBlock> cookPassTypeBlock;
};
