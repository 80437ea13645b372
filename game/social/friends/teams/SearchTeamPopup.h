#pragma once

#include "game/social/community/PopupView.h"

// The popup for finding a team. The search itself is the FindTeamScroller in its template.
class SearchTeamPopup final : public PopupView {
 public:
  static void Describe(Description<SearchTeamPopup>& type);

  void ClosePopup() { Close(); }
};
