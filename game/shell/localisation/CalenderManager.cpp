/*
 * Switches between two calendar pages by turning the glow and panel of one on and those of the
 * other off. SetCalender does all the switching, and ChangeCalender calls it only when needed.
 */
#include "game/shell/localisation/CalenderManager.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(CalenderManager);

void CalenderManager::Describe(Description<CalenderManager>& type) {
  type.Base<GamePopup>()
      .Field("glowWeekly", &CalenderManager::glowWeekly)
      .Field("weeklyPanel", &CalenderManager::weeklyPanel)
      .Field("glowMonthly", &CalenderManager::glowMonthly)
      .Field("monthlyPanel", &CalenderManager::monthlyPanel)
      .Field("currentCalender", &CalenderManager::currentCalender)
      .Call("SetCalender", &CalenderManager::SetCalender)
      .Call("ChangeCalender", &CalenderManager::ChangeCalender)
      .Call("ClosePopUp", &CalenderManager::ClosePopUp);
}

void CalenderManager::SetCalender() {
  // Read before `currentCalender` is overwritten. From Weekly this is false, so Monthly becomes
  // the current page.
  const bool toWeekly = currentCalender == Calenders::Monthly;
  currentCalender = toWeekly ? Calenders::Weekly : Calenders::Monthly;
  glowWeekly->Object().SetActive(toWeekly);
  weeklyPanel->SetActive(toWeekly);
  glowMonthly->Object().SetActive(!toWeekly);
  monthlyPanel->SetActive(!toWeekly);
}

void CalenderManager::ChangeCalender(int i) {
  // Any number other than the current page's causes a switch, so `i` should be 0 for weekly or 1
  // for monthly.
  if (i != int(currentCalender)) SetCalender();
}
