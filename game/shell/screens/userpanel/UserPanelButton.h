#pragma once

#include "engine/objects/Component.h"
#include "game/ports/PanelBadgesPort.h"

class Text;

// Shows on a button of the user panel how many unread notices it has.
class UserPanelButton final : public Component {
 public:
  static void Describe(Description<UserPanelButton>& type);

  void OnEnabled() override;

  void Init(int count);
  // Marks the notices of this button as read.
  void ButtonClicked();

 private:
  int UnlockLevel = 0;
  Ref<GameObject> m_notificationDot;
  Ref<Text> m_notificationCountTxt;
  UserPanelButtonKind m_panelButton = UserPanelButtonKind::Cards;
};
