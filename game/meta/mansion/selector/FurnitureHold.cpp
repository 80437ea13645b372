/*
 * Turns a hold on furniture into the opening of its task's choices. The start of a hold checks the
 * item, prepares the selector and starts the arrow; the full arrow opens the room task. If the
 * hold is aborted or the component is disabled first, the arrow is taken away and nothing opens.
 */
#include "game/meta/mansion/selector/FurnitureHold.h"

#include "engine/objects/GameObject.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MakeOverUIButtonsManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/items/MapItemVisualController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/selector/ChoiceSelectController.h"
#include "game/meta/mansion/selector/LongPressArrow.h"
#include "game/meta/mansion/selector/MapMsgItem.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(FurnitureHold);

void FurnitureHold::OnCreated() {
  InteractionEventComponent::OnCreated();
  Object().Get<InteractionItemRegister>()->OnHoldAborted.Add(this, &FurnitureHold::OnHoldEnd);
}

void FurnitureHold::OnHoldStart(ItemVisualBase*) {
  const std::optional<ItemData>& record = Object().Get<MapItemVisualController>()->GetItemData();
  MyMapTask* const task = Object().GetAbove<MyMapTask>();
  const Ref<ChoiceSelectController> selector = ChoiceSelectController::instance;
  if (!record || !record->skinnable || !task || !selector || !MakeOverUIButtonsManager::CanOpenView()) return;

  // Must come before ShowArrowAtFinger, which needs the overlay created here. The selector notes
  // the task even if it turns out to be locked below.
  selector->CommandCallChoice(task);
  const int id = task->GetTaskID();
  if (!MakeoverEpisodeController::Instance->mainTaskLockUnlockHandler->IsMainTaskUnlocked(id))
    return Object().Get<MapMsgItem>()->GetAndShowMessage();

  arrow = selector->ShowArrowAtFinger();
  AudioManager::Play(UIAudioClipEnum::ChoiceSelectProcess);
  // The callback captures only the id, so it doesn't depend on the task object still being there
  // when the arrow is full.
  arrow->StartAnimation({this, [id](bool) { MakeOverUIButtonsManager::OpenRoomTask(id); }});
}

void FurnitureHold::TakeArrowAway() {
  // Also reached when no arrow was shown, for example after a hold on a locked task.
  if (arrow) arrow->EndAnimation();
}
