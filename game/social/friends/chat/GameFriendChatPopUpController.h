/*
 * Declares the popup that joins GamePopup, for opening and closing, with ChatPanel, for writing
 * and sending. After it is shown, OnOpenPopUp must receive a friendship, since loading and sending
 * depend on it. The private state consists of that friendship, the friend's record, the cached
 * heights and the running load.
 */
#pragma once

#include <map>

#include "engine/time/Routine.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/shell/popups/GamePopup.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/screen/ChatPanel.h"

class InfiniteScroll_Chat;
class ProfilePictureController;
class SetChatHeight;
struct InfiniteScrollData;

// The private chat of two friends: texts, stickers and requests for a life. FriendsScreens::ShowChat opens it.
class GameFriendChatPopUpController final : public GamePopup, public ChatPanel {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_TimerPrivateChat";

  // Set in OnCreated, so it is null until the popup has first been created.
  static inline Ref<GameFriendChatPopUpController> Instance;

  static void Describe(Description<GameFriendChatPopUpController>& type);
  GameFriendChatPopUpController();

  void OnOpenPopUp(FriendshipPtr friendship);
  void OnClosePopUp() { Close(); }

  void OnSend_ChatMessage() override;
  void OnButtonClick_Sticker();
  void OnButtonClick_RequestLifeFromGameFriend();
  // Empties only the list on the screen. The friendship's messages and the cached heights stay.
  void Clear();

  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  using MessageKey = std::pair<int, std::string>;

  void ShowFriend();
  void ResetView();
  void LoadChat();
  Routine LoadChatRoutine();
  Routine MessageGenerateRoutine(std::vector<GameFriendChatData> messages);
  void ShowRow(const GameFriendChatData& message, float height,
               const std::vector<std::shared_ptr<InfiniteScrollData>>& before);
  void MarkSeen();
  void OnFriendshipChanged();
  Promise<CloudResult> GenerateMessage(MessageType kind, std::string text) override;
  TimeSpan RestLeft() const override;

  Ref<Text> titleText;
  Ref<ProfilePictureController> friendPicture;
  Ref<Text> friendLevel;
  Ref<Text> friendSlogan;
  Ref<GameObject> Loader;
  Ref<GameObject> NoRecordFound;
  Ref<SetChatHeight> setChatHeight;
  Ref<ChatMessageContentSetter> chatMessageContentSetter;
  Ref<InfiniteScroll_Chat> infiniteScroll;
  // Limits how many messages are measured before the routine waits for the next frame. Cached ones
  // don't count.
  int numberOfSetMessagesPerFrame = 10;

  // Null while the popup is closed. It can be replaced at each change, so read it again after a
  // wait.
  FriendshipPtr currentChatPopUpGameFriendshipData;
  // Kept after closing, so that OnOpenPopUp can tell whether the same friend is opened again and
  // the typed text may stay.
  UserPtr gameFriendUser;
  // The height of each message that is shown, by the message's type and text.
  std::map<MessageKey, MessageShowInformation> calculatedMessageShowInformation;
  Running loading;
  // Stays true while the chat is empty, so the load that brings the first message still scrolls to
  // the bottom.
  bool isOpening = false;
};
