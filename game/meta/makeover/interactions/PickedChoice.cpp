/*
 * Looks up the picked option and the character it applies to afresh on each call, from the choice
 * panel and the episode controller. Nothing is cached, and absent objects lead to fallbacks.
 */
#include "game/meta/makeover/interactions/PickedChoice.h"

#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

const PickedChoice::Option& PickedChoice::Get() {
  // Get returns a reference, so the fallback must outlive the call. Its slot list decides what
  // SlotColor and SlotSprite return when nothing is picked.
  static const Option kNone;
  const auto scroll = MakeOverChoiceScrollGenerator::Instance;
  return scroll && scroll->SelectedChoiceData ? *scroll->SelectedChoiceData : kNone;
}

Color PickedChoice::SlotColor() {
  const auto& details = Get().SpineSlotDetails;
  return details.empty() ? Color::White() : details.front().SlotColor;
}

SpritePtr PickedChoice::SlotSprite(std::string_view slot) {
  // If a slot is listed twice, the first entry wins.
  for (const auto& detail : Get().SpineSlotDetails) {
    if (detail.SlotName == slot) return detail.SlotSprite;
  }
  return nullptr;
}

SpinesViewHandler* PickedChoice::View() {
  return MakeoverEpisodeController::Instance ? MakeoverEpisodeController::Instance->spinesViewHandler.Get() : nullptr;
}

SpineTextureChange* PickedChoice::Character() {
  const SpinesViewHandler* const view = View();
  if (!view) return nullptr;
  const auto scroll = MakeOverChoiceScrollGenerator::Instance;
  const MainTask* const task = scroll ? scroll->CurrentSelectedMaintask : nullptr;
  const SpinePlayData* const data = task ? task->GetSpinePlayerData() : nullptr;
  // The task's own spine data takes precedence over the default.
  return view->GetTargetSpine(data ? data->SpineId : view->defaultSpineId);
}
