/*
 * Has the generator show the task's picture and completes when the generator calls back. Without a
 * generator it completes at once and leaves a fast-forward untouched.
 */
#include "game/meta/cutscenes/commands/ScratchPicture.h"

#include "engine/objects/Description.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/makeover/interactions/scratch/ScratchTemplateGenerator.h"

REGISTER(ScratchPicture);

void ScratchPicture::Execute() {
  const Ref<ScratchTemplateGenerator> pictures = ScratchTemplateGenerator::Instance;
  if (!pictures) return Complete();
  const bool wasSkipping = CutsceneSkipController::Interrupt();
  pictures->Show(taskId, {this, [this, wasSkipping] {
                            // The fast-forward is resumed before Complete, so that it is back in
                            // force when the cutscene moves on.
                            CutsceneSkipController::ResumeIf(wasSkipping);
                            Complete();
                          }});
}
