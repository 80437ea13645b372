/*
 * Shows the global chat as rows in order of time, and sends the player's texts, stickers and
 * requests for lives. Opening the panel starts a routine that waits for GlobalChatManager,
 * measures the newest messages over several frames and then inserts their rows. Afterwards the
 * manager's events add or change single rows. chatMessageDatas and the scroll list must keep the
 * same order, so a late message with an older time makes the scroll list be filled anew.
 */
#include "game/social/globalchat/GlobalChatUIPanel.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/deeds/ChatTexts.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/social/chat/RestTime.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/rows/SetChatHeight.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/ChooseStickerPopup.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/globalchat/GlobalChatMessage.h"

REGISTER(GlobalChatUIPanel);

namespace {

// The longest time that LoadChatRoutine waits for the manager. After that, the panel shows
// whatever has arrived, which may be nothing.
constexpr double kLongestWaitForStore = 5;

}  // namespace

void GlobalChatUIPanel::Describe(Description<GlobalChatUIPanel>& type) {
  using Self = GlobalChatUIPanel;
  type.Base<ChatPanel>()
      .Field("Loader", &Self::Loader)
      .Field("NoRecordFound", &Self::NoRecordFound)
      .Field("setChatHeight", &Self::setChatHeight)
      .Field("chatMessageContentSetter", &Self::chatMessageContentSetter)
      .Field("infiniteScroll", &Self::infiniteScroll)
      .Field("numberOfSetMessagesPerFrame", &Self::numberOfSetMessagesPerFrame)
      .Call("OnButtonClick_Sticker", &Self::OnButtonClick_Sticker)
      .Call("OnButtonClick_RequestLifeFromGameFriend", &Self::OnButtonClick_RequestLifeFromGameFriend);
}

bool GlobalChatUIPanel::IsInitialized() {
  return GlobalChatManager::Instance && GlobalChatManager::Instance->isInitialized;
}

void GlobalChatUIPanel::OnStart() { inputField->OnSubmitted.Add(this, &GlobalChatUIPanel::EnterPressed); }

void GlobalChatUIPanel::OnEnabled() {
  GlobalChatManager::onGlobalChatDataAdded.AddWhileEnabled(this, &GlobalChatUIPanel::OnEntryAdded);
  GlobalChatManager::onGlobalChatDataModified.AddWhileEnabled(this, &GlobalChatUIPanel::OnEntryModified);
}

void GlobalChatUIPanel::OnOpenPopUp() {
  if (!GlobalChatManager::Instance) return;
  ResetView();
  // A routine from an earlier opening may still be running. Two of them would fill the same rows
  // at once.
  messageGenerationRoutine.Stop();
  messageGenerationRoutine = Run(LoadChatRoutine());
  SetRequestTimerUI();
}

void GlobalChatUIPanel::ResetView() {
  NoRecordFound->SetActive(false);
  Loader->SetActive(false);
  ResetBars();
  setChatHeight->TurnOffButtons();
  setChatHeight->SetEnabled(false);
}

Routine GlobalChatUIPanel::LoadChatRoutine() {
  isFilling = true;
  co_await NextFrame();
  Loader->SetActive(true);
  // Starts the chat if the manager could not do so earlier. If it is already loading or loaded for
  // this player, the call changes nothing.
  GlobalChatManager::Instance->InitializeGlobalChatManager();
  const double waitsUntil = Clock::Now() + kLongestWaitForStore;
  while (!IsInitialized() && Clock::Now() <= waitsUntil) co_await NextFrame();
  co_await MessageGenerateRoutine(GlobalChatManager::Instance->GetGlobalChatMessagesData());
  isFilling = false;
  // isFilling must be false by now, or OnEntryAdded would ignore these calls. The list is read a
  // second time to catch messages that came during the filling. Those that already have a row are
  // skipped.
  for (const GlobalChatData& entry : GlobalChatManager::Instance->GetGlobalChatMessagesData()) OnEntryAdded(entry);
  Loader->SetActive(false);
  NoRecordFound->SetActive(chatMessageDatas.empty());
  if (chatMessageDatas.empty()) co_return;
  setChatHeight->SetEnabled(true);
  infiniteScroll->GoToBottom();
}

// Takes the entries by value, because the routine runs over several frames and the manager's list
// may change meanwhile.
Routine GlobalChatUIPanel::MessageGenerateRoutine(std::vector<GlobalChatData> entries) {
  std::vector<std::pair<GlobalChatData, MessageShowInformation>> measured;
  for (const GlobalChatData& entry : entries) {
    if (FindRow(entry)) continue;
    measured.emplace_back(entry, chatMessageContentSetter->GetChatMessageShowInformation(entry));
    // Measuring is spread out to keep frames short. At 25 per frame, 50 new messages pause after
    // the 25th and the 50th. Messages that already have a row do not count.
    if (measured.size() % numberOfSetMessagesPerFrame == 0) co_await NextFrame();
  }
  for (const auto& [entry, information] : measured) InsertRow(entry, information);
  // While the panel was closed, requests may have got lives, and players new names. So draw the rows of an earlier
  // opening again.
  UpdateMessageView();
  // Goes through all held messages and not just the newest, because rows of an earlier opening may
  // be older than those.
  for (const GlobalChatData& entry : GlobalChatManager::Instance->currentGlobalChatData) OnEntryModified(entry);
}

void GlobalChatUIPanel::InsertRow(const GlobalChatData& entry, const MessageShowInformation& information) {
  if (!information.canShowMessage) return;
  const auto row = std::make_shared<GlobalChatInfiniteScrollData>(entry);
  row->height = information.sizeDelta.y;
  const auto entryOf = [](const auto& shown) -> const GlobalChatData& { return shown->globalChatData; };
  // Finds the place after all rows of the same second, with the same order that the manager uses.
  const auto place = std::ranges::upper_bound(chatMessageDatas, entry, GlobalChatManager::StandsBefore, entryOf);
  const bool isNewest = place == chatMessageDatas.end();
  chatMessageDatas.insert(place, row);
  // A newest row is simply added at the end. For any other, the scroll list is emptied and filled
  // again in order. With rows at 10, 20 and 30, a message at 40 adds one row, while one at 25
  // inserts all four again.
  if (!isNewest) Clear();
  for (const auto& shown : isNewest ? std::vector{row} : chatMessageDatas)
    infiniteScroll->InsertData(shown, shown->height);
  NoRecordFound->SetActive(false);
  infiniteScroll->CheckForGoToBottom();
}

// Ignores the text, so a row is still found after its message was changed. The pointer leads to
// the row's own data, and writing through it changes what the row shows when it is next drawn.
GlobalChatData* GlobalChatUIPanel::FindRow(const GlobalChatData& entry) const {
  for (const auto& row : chatMessageDatas) {
    GlobalChatData& shown = row->globalChatData;
    if (shown.IsAt(entry.chatUserID, entry.chatTime) && shown.chatMessageType == entry.chatMessageType) return &shown;
  }
  return nullptr;
}

void GlobalChatUIPanel::OnEntryAdded(const GlobalChatData& entry) {
  if (isFilling || FindRow(entry)) return;
  const MessageShowInformation information = chatMessageContentSetter->GetChatMessageShowInformation(entry);
  // Tested here as well as in InsertRow, so that a message without a row neither moves the list
  // nor is announced as news.
  if (!information.canShowMessage) return;
  // The player's own message brings the list to the bottom. For messages of others, the list is
  // only told of news.
  entry.chatUserID == GlobalChatManager::UserID() ? infiniteScroll->GoToBottom() : infiniteScroll->TellOfNews();
  InsertRow(entry, information);
}

void GlobalChatUIPanel::OnEntryModified(const GlobalChatData& entry) {
  GlobalChatData* const shown = FindRow(entry);
  // Stores the new text and compares the old one in a single step. Equal texts end here, so
  // calling this for every held message at opening redraws only what changed.
  if (!shown || std::exchange(shown->chatMessage, entry.chatMessage) == entry.chatMessage) return;
  if (entry.Is(MessageType::RequestingHeartType)) return UpdateMessageView();
  // A changed text may need a higher or lower row. Measure all rows again.
  Clear();
  // The exchange empties chatMessageDatas while the loop walks the old rows, so InsertRow builds
  // the list from the start. A row whose new text cannot be shown is left out.
  for (const auto& row : std::exchange(chatMessageDatas, {}))
    InsertRow(row->globalChatData, chatMessageContentSetter->GetChatMessageShowInformation(row->globalChatData));
}

void GlobalChatUIPanel::UpdateMessageView() { infiniteScroll->UpdateAllData(); }

// Forgets the rows too, while Clear empties only the scroll list. The next opening then measures
// the messages again.
void GlobalChatUIPanel::Regen() {
  Clear();
  chatMessageDatas.clear();
}

void GlobalChatUIPanel::Clear() { infiniteScroll->Clear(); }

// While the chat is not loaded, this returns false before ChatChecks is asked, so no message from
// there appears.
bool GlobalChatUIPanel::MayWriteElseSay() const { return IsInitialized() && ChatChecks::MayTakePartElseSay(); }

void GlobalChatUIPanel::OnUpdate() {
  if (NoRecordFound->IsActive())
    NoRecordFound->GetFirstBelow<Text>()->SetTerm(IsInitialized() ? "chat.empty" : "cloud.away");
  FollowKeyboard();
}

void GlobalChatUIPanel::OnSend_ChatMessage() {
  if (!CleanAndCheckText(/*trimsCleanedEnd=*/true) || !ChatChecks::IsOnlineElseSay()) return;
  DebugClass::DebugNormalMessage("Send Message : ", inputField->GetText());
  SendText();
}

void GlobalChatUIPanel::OnButtonClick_Sticker() {
  if (!MayWriteElseSay() || !ChatChecks::IsClockRightElseSay()) return;
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::ChooseStickerPopup, false);
  if (ChooseStickerPopup::THIS)
    ChooseStickerPopup::THIS->SetActionForEmojiSelect({this, &GlobalChatUIPanel::SelectedEmojiSticker});
}

void GlobalChatUIPanel::OnButtonClick_RequestLifeFromGameFriend() {
  // MayWriteElseSay is true only if the manager exists, so Instance can be used without another
  // test.
  if (MayWriteElseSay()) AskForLives(GlobalChatManager::Instance->maxLivesUserCanRequest);
}

Promise<CloudResult> GlobalChatUIPanel::GenerateMessage(MessageType kind, std::string text) {
  return GlobalChatManager::Instance->OnSendGlobalChatMessage(GlobalChatManager::UserID(), text, kind);
}

TimeSpan GlobalChatUIPanel::RestLeft() const {
  // With the default of 120, the player can ask for lives again two hours after the time kept
  // under this key.
  return RestTime::Left(kAskTimeKey, GlobalChatManager::Instance->livesRequestRestTimeInMinutes,
                        CurrentUser::User()->GlobalLifetime);
}
