/*
 * Fills a small date window and switches it on and off. Init writes the two dates and chooses
 * which parts are visible, while Show and Hide switch the whole object. The close button acts on
 * the popup of HintShowManager, but the escape key hides this object itself after the base class
 * has had its turn.
 */
#include "game/shell/localisation/CalenderDateManager.h"

#include <game/shell/helpers/HintShowManager.h>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Text.h"

REGISTER(CalenderDateManager);

void CalenderDateManager::Describe(Description<CalenderDateManager>& type) {
  type.Base<GamePopup>()
      .Field("startDate", &CalenderDateManager::startDate)
      .Field("endDate", &CalenderDateManager::endDate)
      .Field("until", &CalenderDateManager::until)
      .Field("calenderIcon", &CalenderDateManager::calenderIcon)
      .Field("DateHolder", &CalenderDateManager::DateHolder)
      .Call("Show", &CalenderDateManager::Show)
      .Call("Hide", &CalenderDateManager::Hide)
      .Call("ShowCalender", &CalenderDateManager::ShowCalender)
      .Call("CloseBtnClick", &CalenderDateManager::CloseBtnClick);
}

// Each part is optional and is skipped if the template doesn't set it. The dates are compared as
// texts, so "3 May" and "3 May" hide the `until` part. If just one date is empty, DateHolder stays
// visible.
void CalenderDateManager::Init(std::string_view startD, std::string_view endD, bool showCalenderIcon) {
  if (startDate) startDate->SetPlain(startD);
  if (endDate) endDate->SetPlain(endD);
  if (until) until->SetActive(startD != endD);
  if (calenderIcon) calenderIcon->SetActive(showCalenderIcon);
  if (DateHolder) DateHolder->SetActive(!startD.empty() || !endD.empty());
}

void CalenderDateManager::Show() { Object().SetActive(true); }

void CalenderDateManager::Hide() {
  Log::Info("|=>| Hide called |||||||||||||||");
  Object().SetActive(false);
}

void CalenderDateManager::CloseBtnClick() {
  if (HintShowManager::instance) HintShowManager::instance->ClosePopUp();
}

void CalenderDateManager::OnCreated() {
  // The first window created stays the shared one. A later one takes its place only if the
  // reference is empty by then.
  if (!instance) instance = this;
}

void CalenderDateManager::OnEscapePressed() {
  GamePopup::OnEscapePressed();
  Hide();
}
