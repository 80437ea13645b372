#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"
#include "game/social/community/PopupView.h"

class Scroll;
class TeamBadge;

// Lets the player choose a badge for the team's form. It shows all team icons but the first, which means that no badge
// is chosen.
class TeamBadgePopup final : public PopupView {
 public:
  static inline Ref<TeamBadgePopup> THIS;

  static void Describe(Description<TeamBadgePopup>& type);

  void Show() override;
  void GenerateTeamBadge();
  void SetScroll();
  void SelectClick(int index);
  void ChangeClick();

  void OnCreated() override { THIS = this; }
  void OnPopupOpen() override { Show(); }

  int SelectedIndex = 0;
  std::vector<Ref<TeamBadge>> BadgeList;

 private:
  TemplatePtr teamBadgeTemplate;
  Ref<GameObject> Content;
  Ref<Scroll> scrollView;
  Ref<Button> SelectBtn;
};
