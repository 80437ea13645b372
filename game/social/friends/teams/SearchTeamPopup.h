#pragma once

#include "game/social/community/PopupView.h"

// A window round the search for teams.
class SearchTeamPopup final : public PopupView {
 public:
  static void Describe(Description<SearchTeamPopup>& type);

  void ClosePopup() { Close(); }
};
