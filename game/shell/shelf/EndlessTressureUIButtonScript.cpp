/*
 * Opens the popup "EndlessTreasureController" when a template calls OpenEndlessTreasure. The
 * PopupManager is injected and must be there before the first call.
 */
#include "game/shell/shelf/EndlessTressureUIButtonScript.h"

#include "game/shell/popups/PopupManager.h"

REGISTER(EndlessTressureUIButtonScript);

void EndlessTressureUIButtonScript::Describe(Description<EndlessTressureUIButtonScript>& type) {
  type.Inject(&EndlessTressureUIButtonScript::_popupManager)
      .Call("OpenEndlessTreasure", &EndlessTressureUIButtonScript::OpenEndlessTreasure);
}

void EndlessTressureUIButtonScript::OpenEndlessTreasure() { _popupManager->Show("EndlessTreasureController"); }
