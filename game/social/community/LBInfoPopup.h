#pragma once

#include "game/social/community/PopupView.h"

// Tells what teams and rankings are good for; all of it stands in its template.
class LBInfoPopup final : public PopupView {
 public:
  static inline Ref<LBInfoPopup> THIS;

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { Show(); }
};
