/*
 * Puts freshly replaced data into use: it holds back quest and tutorial saves, and half a second
 * later reinitialises both and refreshes the cutscenes. Only the first instance stays.
 */
#include "game/startup/delivery/bundles/ResetQuestAfterDataReload.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/ports/MansionPort.h"
#include "game/ports/StoryPort.h"
#include "game/ports/TutorialPort.h"

REGISTER(ResetQuestAfterDataReload);

namespace {

constexpr float kReloadDelay = 0.5f;

}  // namespace

void ResetQuestAfterDataReload::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
}

void ResetQuestAfterDataReload::ResetDataRelatedToTask() {
  // Saves are held before the delay starts, since a save of the old state could overwrite the new
  // data.
  StoryPort::Get().HoldQuestSaves();
  TutorialPort::Get().HoldSaves();
  Tween::After(this, kReloadDelay, [] {
    StoryPort::Get().ReinitQuests();
    TutorialPort::Get().ReInit();
    MansionPort::Get().RefreshCutsceneCollection();
  });
}
