#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/screen/ChatKeyboard.h"
#include "game/social/chat/screen/ChatSending.h"
#include "game/social/globalchat/GlobalChatData.h"

class BaseTimer;
class ChatMessageContentSetter;
class InfiniteScroll_Chat;
class InputField;
class SetChatHeight;
class Text;
struct GlobalChatInfiniteScrollData;
struct MessageShowInformation;

// The global chat's screen: its newest entries, and the bars for a text, a sticker and asking everybody for lives.
class GlobalChatUIPanel final : public Component {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_TimerGlobalChat";

  static inline Ref<GlobalChatUIPanel> Instance;

  static void Describe(Description<GlobalChatUIPanel>& type);
  static bool IsInitialized();

  GlobalChatUIPanel();
  ~GlobalChatUIPanel() override;

  // The rows of an earlier opening stay.
  void OnOpenPopUp();
  void OnClosePopUp() {}
  void UpdateMessageView();
  void Regen();
  void Clear();

  void OnButtonClick_SendMessage();
  void OpenTouchKeyBoard();
  void CloseChatKeyboard() { keyboard.Close(); }
  void EnterPressed(const std::string& text);
  void OnSend_ChatMessage();
  void OnButtonClick_Sticker();
  void SelectedEmojiSticker(int emojiIndex);
  void OnButtonClick_RequestLifeFromGameFriend();
  void Bottombar1Close();
  void Bottombar2Close();

  void OnCreated() override { Instance = this; }
  void OnStart() override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void ResetView();
  Routine LoadChatRoutine();
  Routine MessageGenerateRoutine(std::vector<GlobalChatData> entries);
  void InsertRow(const GlobalChatData& entry, const MessageShowInformation& information);
  GlobalChatData* FindRow(const GlobalChatData& entry) const;
  void OnEntryAdded(const GlobalChatData& entry);
  void OnEntryModified(const GlobalChatData& entry);
  void SetRequestTimerUI();
  void SetRequestTimerText();

  Ref<InputField> inputField;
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
  int numberOfSetMessagesPerFrame = 25;

  // The entries that have a row.
  std::vector<std::shared_ptr<GlobalChatInfiniteScrollData>> chatMessageDatas;
  std::string messageToSend;
  ChatKeyboard keyboard;
  ChatSending sending;
  Running messageGenerationRoutine;
  std::unique_ptr<BaseTimer> heartRequestTimer;
  // Entries that come meanwhile are taken by the fill.
  bool isFilling = false;
};
