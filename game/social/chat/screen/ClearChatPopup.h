#pragma once

#include "game/social/community/PopupView.h"

// Asks the leader whether the team's chat is to be cleared.
class ClearChatPopup final : public PopupView {
 public:
  static inline Ref<ClearChatPopup> THIS;

  static void Describe(Description<ClearChatPopup>& type);

  void YesClick() { ClearChatHistoryClick(); }
  void ClearChatHistoryClick();
  void NoClick();

  void OnCreated() override { THIS = this; }
};
