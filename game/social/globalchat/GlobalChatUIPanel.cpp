#include "game/social/globalchat/GlobalChatUIPanel.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/SoundTime.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/shell/localisation/BaseTimer.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/rows/SetChatHeight.h"
#include "game/social/chat/screen/ChatBars.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/ChooseStickerPopup.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/globalchat/GlobalChatMessage.h"

REGISTER(GlobalChatUIPanel);

namespace {

constexpr double kLongestWaitForStore = 5;

bool MayPostToAll() { return GlobalChatUIPanel::IsInitialized() && ChatChecks::MayTakePart(); }

Promise<CloudResult> PostToAll(MessageType kind, const std::string& text) {
  return GlobalChatManager::Instance->OnSendGlobalChatMessage(GlobalChatManager::UserID(), text, kind);
}

TimeSpan GlobalRestLeft() {
  int64_t asked = KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(GlobalChatUIPanel::kAskTimeKey)).value_or(-1);
  if (asked < 0) asked = CurrentUser::User()->GlobalLifetime;
  if (asked < 1) return {};
  asked = SoundTime::BringNear(GlobalChatUIPanel::kAskTimeKey, DateTime::FromTicks(asked), TimeSpan::Zero()).Ticks();
  const int64_t rest = GlobalChatManager::Instance->livesRequestRestTimeInMinutes * TimeSpan::kTicksPerMinute;
  return TimeSpan::FromTicks(rest - std::max<int64_t>(GameUtilities::Now().Ticks() - asked, 0));
}

}  // namespace

GlobalChatUIPanel::GlobalChatUIPanel() = default;
GlobalChatUIPanel::~GlobalChatUIPanel() = default;

void GlobalChatUIPanel::Describe(Description<GlobalChatUIPanel>& type) {
  using Self = GlobalChatUIPanel;
  type.Field("inputField", &Self::inputField)
      .Field("Loader", &Self::Loader)
      .Field("NoRecordFound", &Self::NoRecordFound)
      .Field("bottombar1", &Self::bottombar1)
      .Field("bottombar2", &Self::bottombar2)
      .Field("setChatHeight", &Self::setChatHeight)
      .Field("requestLifeParent", &Self::requestLifeParent)
      .Field("requestLifeTimerParent", &Self::requestLifeTimerParent)
      .Field("requestLifeTimerText", &Self::requestLifeTimerText)
      .Field("chatMessageContentSetter", &Self::chatMessageContentSetter)
      .Field("infiniteScroll", &Self::infiniteScroll)
      .Field("numberOfSetMessagesPerFrame", &Self::numberOfSetMessagesPerFrame)
      .Call("OpenTouchKeyBoard", &Self::OpenTouchKeyBoard)
      .Call("CloseChatKeyboard", &Self::CloseChatKeyboard)
      .Call("OnSend_ChatMessage", &Self::OnSend_ChatMessage)
      .Call("OnButtonClick_Sticker", &Self::OnButtonClick_Sticker)
      .Call("OnButtonClick_RequestLifeFromGameFriend", &Self::OnButtonClick_RequestLifeFromGameFriend)
      .Call("Bottombar2Close", &Self::Bottombar2Close);
}

bool GlobalChatUIPanel::IsInitialized() {
  return GlobalChatManager::Instance && GlobalChatManager::Instance->isInitialized;
}

void GlobalChatUIPanel::OnStart() { inputField->OnSubmitted.Add(this, &GlobalChatUIPanel::EnterPressed); }

void GlobalChatUIPanel::OnEnabled() {
  GlobalChatManager::onGlobalChatDataAdded.WhileOn(this, &GlobalChatUIPanel::OnEntryAdded);
  GlobalChatManager::onGlobalChatDataModified.WhileOn(this, &GlobalChatUIPanel::OnEntryModified);
  // The tab opens it before it runs, and until then a timer does not start.
  if (GlobalChatManager::Instance) SetRequestTimerUI();
}

void GlobalChatUIPanel::OnOpenPopUp() {
  if (!GlobalChatManager::Instance) return;
  ResetView();
  messageGenerationRoutine.Stop();
  messageGenerationRoutine = Run(LoadChatRoutine());
  SetRequestTimerUI();
}

void GlobalChatUIPanel::ResetView() {
  NoRecordFound->SetActive(false);
  Loader->SetActive(false);
  ChatBars::Set(*bottombar2, *bottombar1);
  setChatHeight->TurnOffButtons();
  setChatHeight->SetEnabled(false);
}

Routine GlobalChatUIPanel::LoadChatRoutine() {
  isFilling = true;
  co_await NextFrame();
  Loader->SetActive(true);
  GlobalChatManager::Instance->InitializeGlobalChatManager();
  const double waitsUntil = Clock::Now() + kLongestWaitForStore;
  while (!IsInitialized() && Clock::Now() <= waitsUntil) co_await NextFrame();
  co_await MessageGenerateRoutine(GlobalChatManager::Instance->GetGlobalChatMessagesData());
  isFilling = false;
  for (const GlobalChatData& entry : GlobalChatManager::Instance->GetGlobalChatMessagesData()) OnEntryAdded(entry);
  Loader->SetActive(false);
  NoRecordFound->SetActive(chatMessageDatas.empty());
  if (chatMessageDatas.empty()) co_return;
  setChatHeight->SetEnabled(true);
  infiniteScroll->GoToBottom();
}

Routine GlobalChatUIPanel::MessageGenerateRoutine(std::vector<GlobalChatData> entries) {
  std::vector<std::pair<GlobalChatData, MessageShowInformation>> measured;
  for (const GlobalChatData& entry : entries) {
    if (FindRow(entry)) continue;
    measured.emplace_back(entry, chatMessageContentSetter->GetChatMessageShowInformation(entry));
    if (measured.size() % numberOfSetMessagesPerFrame == 0) co_await NextFrame();
  }
  for (const auto& [entry, information] : measured) InsertRow(entry, information);
  // Requests have been helped, and players renamed, while the panel was away.
  UpdateMessageView();
  for (const GlobalChatData& entry : GlobalChatManager::Instance->currentGlobalChatData) OnEntryModified(entry);
}

void GlobalChatUIPanel::InsertRow(const GlobalChatData& entry, const MessageShowInformation& information) {
  if (!information.canShowMessage) return;
  const auto row = std::make_shared<GlobalChatInfiniteScrollData>(entry);
  row->height = information.sizeDelta.y;
  const auto entryOf = [](const auto& shown) -> const GlobalChatData& { return shown->globalChatData; };
  const auto place = std::ranges::upper_bound(chatMessageDatas, entry, GlobalChatManager::StandsBefore, entryOf);
  const bool isNewest = place == chatMessageDatas.end();
  chatMessageDatas.insert(place, row);
  if (!isNewest) Clear();
  for (const auto& shown : isNewest ? std::vector{row} : chatMessageDatas)
    infiniteScroll->InsertData(shown, shown->height);
  NoRecordFound->SetActive(false);
  infiniteScroll->CheckForGoToBottom();
}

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
  if (!information.canShowMessage) return;
  entry.chatUserID == GlobalChatManager::UserID() ? infiniteScroll->GoToBottom() : infiniteScroll->TellOfNews();
  InsertRow(entry, information);
}

void GlobalChatUIPanel::OnEntryModified(const GlobalChatData& entry) {
  GlobalChatData* const shown = FindRow(entry);
  if (!shown || std::exchange(shown->chatMessage, entry.chatMessage) == entry.chatMessage) return;
  if (entry.Is(MessageType::RequestingHeartType)) return UpdateMessageView();
  // Another text needs another height.
  Clear();
  for (const auto& row : std::exchange(chatMessageDatas, {}))
    InsertRow(row->globalChatData, chatMessageContentSetter->GetChatMessageShowInformation(row->globalChatData));
}

void GlobalChatUIPanel::UpdateMessageView() { infiniteScroll->UpdateAllData(); }

void GlobalChatUIPanel::Regen() {
  Clear();
  chatMessageDatas.clear();
}

void GlobalChatUIPanel::Clear() { infiniteScroll->Clear(); }

void GlobalChatUIPanel::OnButtonClick_SendMessage() {
  if (ChatChecks::MayTakePart()) Bottombar1Close();
}

void GlobalChatUIPanel::OpenTouchKeyBoard() {
  if (!MayPostToAll()) return;
  if (!Keyboard::IsSupported()) return OnButtonClick_SendMessage();
  keyboard.Open("", 0);
}

void GlobalChatUIPanel::OnUpdate() {
  if (NoRecordFound->IsActive())
    NoRecordFound->GetFirstBelow<Text>()->SetTerm(IsInitialized() ? "chat.empty" : "cloud.away");
  const std::optional<std::string> typed = keyboard.TakeResult();
  if (typed && !typed->empty()) EnterPressed(*typed);
}

void GlobalChatUIPanel::EnterPressed(const std::string& text) {
  messageToSend = text;
  OnSend_ChatMessage();
}

void GlobalChatUIPanel::OnSend_ChatMessage() {
  const std::string handedOver = std::exchange(messageToSend, "");
  if (!PlayerTexts::IsBlank(handedOver)) inputField->SetText(handedOver);
  if (!ChatChecks::IsSendable(*inputField, /*trimsCleanedEnd=*/true)) {
    if (!PlayerTexts::IsBlank(inputField->GetText())) Bottombar1Close();
    return;
  }
  if (!ChatChecks::IsOnline()) return;
  Bottombar2Close();
  DebugClass::DebugNormalMessage("Send Message : ", inputField->GetText());
  sending.SendText(*inputField, *bottombar1, *bottombar2,
                   [](const std::string& text) { return PostToAll(MessageType::ChatType, text); });
}

void GlobalChatUIPanel::OnButtonClick_Sticker() {
  if (!MayPostToAll() || !ChatChecks::IsClockRight()) return;
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::ChooseStickerPopup, false);
  if (ChooseStickerPopup::THIS)
    ChooseStickerPopup::THIS->SetActionForEmojiSelect({this, &GlobalChatUIPanel::SelectedEmojiSticker});
}

void GlobalChatUIPanel::SelectedEmojiSticker(int emojiIndex) {
  if (ChatChecks::IsOnline()) sending.Send([&] { return PostToAll(MessageType::EmojiType, Concat(emojiIndex)); });
}

void GlobalChatUIPanel::OnButtonClick_RequestLifeFromGameFriend() {
  if (!MayPostToAll()) return;
  const std::string request =
      ChatHandler::SetHeartCountIntoStringFormat(0, GlobalChatManager::Instance->maxLivesUserCanRequest);
  const auto showRest = [panel = Ref<GlobalChatUIPanel>(this)] {
    if (panel) panel->SetRequestTimerUI();
  };
  const auto begin = [showRest] {
    SPrefs::SetString(kAskTimeKey, Concat(GameUtilities::Now().Ticks()));
    showRest();
    UserManager::UpdatedUserIfRequire();
  };
  sending.Send([&] { return PostToAll(MessageType::RequestingHeartType, request); }, begin, showRest);
}

void GlobalChatUIPanel::Bottombar1Close() {
  ChatBars::Swap(*bottombar1, *bottombar2);
  inputField->Focus();
}

void GlobalChatUIPanel::Bottombar2Close() {
  inputField->Unfocus();
  ChatBars::Swap(*bottombar2, *bottombar1);
}

void GlobalChatUIPanel::SetRequestTimerUI() {
  heartRequestTimer.reset();
  const TimeSpan left = GlobalRestLeft();
  const bool rests = left.Ticks() > 0;
  requestLifeParent->SetActive(!rests);
  requestLifeTimerParent->SetActive(rests);
  if (!rests) return;
  heartRequestTimer = std::make_unique<BaseTimer>(this, left);
  heartRequestTimer->RegisterTimerCall(this, &GlobalChatUIPanel::SetRequestTimerText);
  heartRequestTimer->RegisterTimerOverCall(this, &GlobalChatUIPanel::SetRequestTimerUI);
  SetRequestTimerText();
}

void GlobalChatUIPanel::SetRequestTimerText() {
  requestLifeTimerText->SetPlain(heartRequestTimer->GetRemainingTimeString());
}
