/*
 * Draws one row of the global chat and gives a life when its help button is clicked. The scroll
 * list hands data to UpdateData, and Entry reads it back for the other methods. A row without
 * usable data or a known sender hides itself.
 */
#include "game/social/globalchat/GlobalChatMessage.h"

#include "engine/objects/GameObject.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/social/globalchat/GlobalChatManager.h"

REGISTER(GlobalChatMessage);

const GlobalChatData* GlobalChatMessage::Entry() const {
  // Gives null for missing data and for data of another kind of row.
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

// When the answer arrives, the row may already show another message. So the request's sender is remembered here.
Routine GlobalChatMessage::SendHelpAndRequestMessage() {
  GlobalChatManager::Instance->GiveLife(*Entry()).Then(
      Forever(), [row = Ref<GlobalChatMessage>(this), asker = msgUser](CloudResult result) {
        EndFreeHelp(asker, result);
        // The row may be destroyed before the answer arrives, so it is held as a Ref and tested.
        if (result != CloudResult::Done && row) row->SetCurrentData();
      });
  co_return;
}

void GlobalChatMessage::DestroyMsg() { Object().SetActive(false); }
