#pragma once

#include <string>

#include "game/social/community/TabContentHandler.h"

// The community's tab with the global chat, and the warning about strangers that lies over it at first.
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
