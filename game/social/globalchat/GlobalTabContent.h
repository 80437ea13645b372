#pragma once

#include <string>

#include "game/social/community/TabContentHandler.h"

// The tab with the global chat in the community popup. On the first visit, a warning about strangers is shown in place
// of the chat.
class GlobalTabContent final : public TabContentHandler {
 public:
  static void Describe(Description<GlobalTabContent>& type);
  static bool GlobalChatUserWarningShowed();
  static void SetGlobalChatUserWarningShowed(bool shown);

  void ShowContent() override;
  void CloseChatWarning();
  void OnChatBtnClicked();
  void TouchResult(bool result, const std::string& message);

  void OnStart() override;

 private:
  void ShowWarning(bool shown);

  Ref<GameObject> chatWarning;
};
