/*
 * Stores the handler, so that derived triggers can reach it through `_eventTriggerHandler` in
 * their own actions.
 */
#include "game/meta/makeover/characters/CharacterSpecialTrigger.h"

#include "game/meta/makeover/characters/SpineEventTriggerHandler.h"

namespace CharaterSpine {

void CharacterSpecialTrigger::SetSpineEventTriggerHandler(SpineEventTriggerHandler* spineEventTriggerHandler) {
  _eventTriggerHandler = spineEventTriggerHandler;
}

}  // namespace CharaterSpine
