#pragma once

#include <map>

#include "engine/time/Routine.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/shell/popups/GamePopup.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/screen/ChatKeyboard.h"
#include "game/social/chat/screen/ChatSending.h"
#include "game/social/friends/RestTime.h"

class InfiniteScroll_Chat;
class InputField;
class ProfilePictureController;
class SetChatHeight;
struct InfiniteScrollData;

// The chat of one friendship: texts, stickers, and asking for a life. Show it kept for reuse, then call OnOpenPopUp.
class GameFriendChatPopUpController final : public GamePopup {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_TimerPrivateChat";

  static inline Ref<GameFriendChatPopUpController> Instance;

  static void Describe(Description<GameFriendChatPopUpController>& type);

  void OnOpenPopUp(FriendshipPtr friendship);
  void OnClosePopUp() { Close(); }

  void OpenTouchKeyBoard();
  void OnButtonClick_SendMessage();
  void EnterPressed(const std::string& text);
  void OnSend_ChatMessage();
  void OnButtonClick_Sticker();
  void SelectedEmojiSticker(int emojiIndex);
  void OnButtonClick_RequestLifeFromGameFriend();
  void Bottombar2Close();
  void SetRequestTimerUI();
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
  Promise<CloudResult> Write(MessageType kind, std::string text);
  void Bottombar1Close();

  Ref<InputField> inputField;
  Ref<Text> titleText;
  Ref<ProfilePictureController> friendPicture;
  Ref<Text> friendLevel;
  Ref<Text> friendSlogan;
  Ref<GameObject> Loader;
  Ref<GameObject> NoRecordFound;
  Ref<GameObject> bottombar1;
  Ref<GameObject> bottombar2;
  Ref<SetChatHeight> setChatHeight;
  Ref<GameObject> requestLifeParent;
  Ref<GameObject> requestLifeTimerParent;
  Ref<Text> requestLifeTimerText;
  Ref<ChatMessageContentSetter> chatMessageContentSetter;
  Ref<InfiniteScroll_Chat> infiniteScroll;
  int numberOfSetMessagesPerFrame = 10;

  std::string messageToSend;
  FriendshipPtr currentChatPopUpGameFriendshipData;
  UserPtr gameFriendUser;
  ChatKeyboard keyboard;
  ChatSending sending;
  RestTime heartRequestTimer{kAskTimeKey};
  // By kind and content; only of messages that are shown.
  std::map<MessageKey, MessageShowInformation> calculatedMessageShowInformation;
  Running loading;
  bool isOpening = false;
};
