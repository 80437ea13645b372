#pragma once

#include "engine/objects/Component.h"
#include "game/ports/PanelBadgesPort.h"

class Text;

// The badge of a button of the user panel.
class UserPanelButton final : public Component {
 public:
  static void Describe(Description<UserPanelButton>& type);

  void OnEnabled() override;

  void Init(int count);
  // The notices of this button have been read.
  void ButtonClicked();

 private:
  int UnlockLevel = 0;
  Ref<GameObject> m_notificationDot;
  Ref<Text> m_notificationCountTxt;
  UserPanelButtonKind m_panelButton = UserPanelButtonKind::Cards;
};
