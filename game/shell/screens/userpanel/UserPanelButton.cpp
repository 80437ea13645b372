/*
 * Shows a button's unread count as a dot with a number. Each time the button is enabled, the count
 * is fetched anew from the badges port and passed to Init. A click only tells the port; the dot
 * and the number stay as they are until Init runs again.
 */
#include "game/shell/screens/userpanel/UserPanelButton.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/PanelBadgesPort.h"

REGISTER(UserPanelButton);

void UserPanelButton::Describe(Description<UserPanelButton>& type) {
  type.Field("UnlockLevel", &UserPanelButton::UnlockLevel)
      .Field("m_notificationDot", &UserPanelButton::m_notificationDot)
      .Field("m_notificationCountTxt", &UserPanelButton::m_notificationCountTxt)
      .Field("m_panelButton", &UserPanelButton::m_panelButton)
      .Call("ButtonClicked", &UserPanelButton::ButtonClicked);
}

void UserPanelButton::OnEnabled() { Init(PanelBadgesPort::Get().NotificationCount(m_panelButton)); }

void UserPanelButton::Init(int count) {
  const int level = SPrefs::GetInt(DBKeys::Level);
  // The dot needs all three conditions: with UnlockLevel 10, a player on level 9 sees none,
  // however many notices wait.
  m_notificationDot->SetActive(count != 0 && level > DBKeys::adsVisibleAfterThisLevel && level >= UnlockLevel);
  m_notificationCountTxt->SetPlain(std::to_string(count));
}

void UserPanelButton::ButtonClicked() { PanelBadgesPort::Get().NotificationRead(m_panelButton); }
