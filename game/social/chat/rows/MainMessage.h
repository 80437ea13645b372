#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/social/chat/rows/InfiniteScroll_Chat.h"
#include "game/social/chat/rows/MessageBlocks.h"

// A row of the team chat, made from the template "chat/row". The rows of the global chat and of private chats derive
// from it.
// When the list changes, it draws other messages in the same rows, and ends their routines. So the work that a button
// starts must not need the row any more: see TeamChatActions.
class MainMessage : public Component {
 public:
  static void Describe(Description<MainMessage>& type);
  // Returns the age of a message, for example "1h 5m ago".
  static std::string GetPassedTime(DateTime orignalTime);

  virtual void UpdateData(const ScrollDataPtr& data);
  virtual void HelpBtnClick();
  virtual Routine SendHelpAndRequestMessage();
  virtual void DestroyMsg();
  // Whether this row can delete its message from the database. Only rows of the team chat can.
  virtual bool CanDeleteMessage() { return true; }
  // If the sender has left the team, deletes the request for lives that the row shows, and returns true.
  virtual bool CheckForDeleteUserIfLeft();

  void SetCurrentData() { UpdateData(ScrollDataPtr(scrollData)); }
  const ScrollDataPtr& GetScrollData() const { return scrollData; }
  // Returns the message that the row shows. Its TeamID is the sender's present team.
  MessageTypesClass GetMessage() const;
  void SetMessage(const UserPtr& user, MessageType messageType, int64_t time, std::string text,
                  bool IsLastMessage = false);
  // Draws the row again, with the sender's newest record. `text` is the new text of a request for lives, and is ignored
  // for other kinds. A request to join is deleted if the team has become public.
  void UpdateMessage(const std::string& text);
  void UpdateLayoutRefreshers();

  void RequestToJoinYesClick();
  void RequestToJoinNoClick();
  void ClaimCookPassClick();
  void OnButtonClick_ViewTeam();
  void InboxBtnClick();
  // Called when the player taps one of their own messages. Shows the delete button, or hides it again.
  void OfferDeletion();
  void DeleteThisMessage();

 protected:
  // For the global chat and private chats, where giving a life earns no coins. Shows the player as a giver at once. If
  // they are offline or signed out, shows a toast instead and returns false.
  bool BeginFreeHelp();
  // Call this with the answer to a life that was given after BeginFreeHelp. Counts the life for both players, or shows
  // a toast if it was not stored.
  static void EndFreeHelp(const UserPtr& asker, CloudResult result);
  // Draws the request with the player as one more giver. The database has not stored the life yet.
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
