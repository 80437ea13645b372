/*
 * Switches the slots named in an animation event, and holds one of them back depending on the
 * player's saved choice.
 */
#include "game/meta/shelf/Character1SpecialTrigger.h"

#include "engine/draw/Skeleton.h"
#include "engine/objects/Log.h"
#include "game/meta/makeover/characters/SpineEventTriggerHandler.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"

namespace CharaterSpine {

REGISTER(Character1SpecialTrigger);

bool Character1SpecialTrigger::IsTriggerMatch(const SkeletonEvent& e) const { return e.name == "HairShow"; }

void Character1SpecialTrigger::PerformAction(const SkeletonEvent& e) {
  constexpr int kEpisode = 1;
  constexpr int kHairTask = 3;
  // The event is checked again here, so a caller may pass other events too.
  if (!IsTriggerMatch(e) || !_eventTriggerHandler) return;
  const auto& choices = EpisodeSpineAllTaskDataController::Instance;
  // If the choices aren't there, the slot stays hidden, as with the first option.
  const bool keepsSlotHidden = !choices || choices->GetDataModelFor(kEpisode, kHairTask)->C1 == 0;

  Log::Info("Before : ", e.text);
  for (const auto& slot : Strings::Split(e.text, ',')) {
    Log::Info(slot);
    if (keepsSlotHidden && slot == "Hair2_C0_1") {
      _eventTriggerHandler->ToggleAttachment(slot, 0);
    } else if (!Strings::Trim(slot).empty()) {
      // Empty pieces are skipped: "A,,B" switches two slots.
      _eventTriggerHandler->Switch(slot, e.intValue, e.floatValue);
    }
  }
}

}  // namespace CharaterSpine
