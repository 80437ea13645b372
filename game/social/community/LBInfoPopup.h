#pragma once

#include "game/social/community/PopupView.h"

// Explains what teams and rankings are good for. All texts are in its template.
class LBInfoPopup final : public PopupView {
 public:
  static inline Ref<LBInfoPopup> THIS;

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { Show(); }
};
