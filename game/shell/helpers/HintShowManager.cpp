/*
 * Fills a popup with the page of a live event. Init spawns the page under pageParent, stretches
 * it, starts its animation and hands its interface to the caller. TempHintContainer remembers the
 * page, so that the next Init can replace it.
 */
#include "game/shell/helpers/HintShowManager.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Rect.h"
#include "game/shell/localisation/CalenderDateManager.h"
#include "game/shell/localisation/CalenderManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(HintShowManager);

void HintShowManager::Describe(Description<HintShowManager>& type) {
  type.Base<GamePopup>()
      .Field("pageParent", &HintShowManager::pageParent)
      .Call("ShowCalender", &HintShowManager::ShowCalender)
      .Call("ClosePopUp", &HintShowManager::ClosePopUp);
}

I_HintPage* HintShowManager::Init(std::string_view HintTemplatePath, std::string_view StartDate,
                                  std::string_view EndDate) {
  // Init can be called again while the popup is open. Without this, the old page would stay
  // beneath the new one.
  if (TempHintContainer) TempHintContainer->Destroy();
  TempHintContainer = GameObject::Spawn(HintTemplatePath, pageParent);
  if (!TempHintContainer) return nullptr;
  TempHintContainer->GetOrAdd<Rect>().FillParent();
  TempHintContainer->SetLocalScale(1);
  I_HintPage* const page = TempHintContainer->Get<I_HintPage>();
  // The spawned object stays in the popup here, but is neither animated nor given dates.
  if (!page) return nullptr;
  page->StartAnimation();
  page->SetDates(StartDate, EndDate);
  return page;
}

void HintShowManager::ShowCalender() {
  Log::Info("|=>| Calender is opened! If you don't see it, you need a better vision!!");
  PopupManager->Show<CalenderManager>();
}

void HintShowManager::OnClose() {
  // The date display is separate from this popup, so it has to be hidden along with it.
  if (CalenderDateManager::instance) CalenderDateManager::instance->Hide();
  GamePopup::OnClose();
}
