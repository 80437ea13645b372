/*
 * Opens the global chat in its tab and covers it with a warning until the player closes that. Two
 * stored marks control the warning: one is set as soon as ShowContent has shown it, the other only
 * when the player closes it.
 */
#include "game/social/globalchat/GlobalTabContent.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/TouchKeyBoardManager.h"
#include "game/social/globalchat/GlobalChatUIPanel.h"

REGISTER(GlobalTabContent);

namespace {

constexpr char kWarningShownKey[] = "GlobalChatUserWarningShowed";

}  // namespace

void GlobalTabContent::Describe(Description<GlobalTabContent>& type) {
  type.Base<TabContentHandler>()
      .Field("chatWarning", &GlobalTabContent::chatWarning)
      .Call("CloseChatWarning", &GlobalTabContent::CloseChatWarning)
      .Call("OnChatBtnClicked", &GlobalTabContent::OnChatBtnClicked);
}

bool GlobalTabContent::GlobalChatUserWarningShowed() { return SPrefs::GetInt(kWarningShownKey) == 1; }

void GlobalTabContent::SetGlobalChatUserWarningShowed(bool shown) { SPrefs::SetInt(kWarningShownKey, shown); }

void GlobalTabContent::OnStart() {
  // Shows the warning again after a restart if the player has seen it but never closed it.
  if (MyDB::GetIntData(DBKeys::IsGlobalChatWarningShowen) == 0) ShowWarning(true);
}

void GlobalTabContent::ShowContent() {
  TabContentHandler::ShowContent();
  if (!GlobalChatUserWarningShowed()) {
    ShowWarning(true);
    SetGlobalChatUserWarningShowed(true);
  }
  // Runs even while the warning is up, so the chat loads behind it.
  if (GlobalChatUIPanel::Instance) GlobalChatUIPanel::Instance->OnOpenPopUp();
}

void GlobalTabContent::CloseChatWarning() {
  MyDB::SETDATA(DBKeys::IsGlobalChatWarningShowen, 1);
  ShowWarning(false);
}

void GlobalTabContent::ShowWarning(bool shown) {
  chatWarning->SetActive(shown);
  // Warning and content are switched in opposite directions, so exactly one is meant to be
  // visible. A Group is added to the content if it has none.
  content->GetOrAdd<Group>().SetShown(!shown);
}

void GlobalTabContent::OnChatBtnClicked() {
  if (TouchKeyBoardManager::instance)
    TouchKeyBoardManager::instance->OpenTouchKeyBoard({this, &GlobalTabContent::TouchResult});
}

void GlobalTabContent::TouchResult(bool result, const std::string& message) {
  ToastMessageController::Show(Concat("Result : ", result ? "True" : "False", ", message : ", message));
}
