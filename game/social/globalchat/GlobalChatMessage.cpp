#include "game/social/globalchat/GlobalChatMessage.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/social/globalchat/GlobalChatManager.h"

REGISTER(GlobalChatMessage);

const GlobalChatData* GlobalChatMessage::Entry() const {
  const auto* const item = dynamic_cast<const GlobalChatInfiniteScrollData*>(scrollData.get());
  return item ? &item->globalChatData : nullptr;
}

void GlobalChatMessage::UpdateData(const ScrollDataPtr& data) {
  scrollData = data;
  const GlobalChatData* const entry = Entry();
  const UserPtr sender = entry ? AllUsers::GetUserDetail(entry->chatUserID) : nullptr;
  if (!sender) return DestroyMsg();
  SetMessage(sender, MessageType(entry->chatMessageType), entry->chatTime, entry->chatMessage);
}

void GlobalChatMessage::HelpBtnClick() {
  if (Entry() && BeginFreeHelp()) Run(SendHelpAndRequestMessage());
}

Routine GlobalChatMessage::SendHelpAndRequestMessage() {
  const std::optional<CloudResult> result = co_await GlobalChatManager::Instance->GiveLife(*Entry());
  if (result == CloudResult::Done) co_return;
  DebugClass::DebugErrorMessage("A life could not be given: ", EnumName(result.value_or(CloudResult::Failed)));
  SetCurrentData();
}

void GlobalChatMessage::DestroyMsg() { Object().SetActive(false); }
