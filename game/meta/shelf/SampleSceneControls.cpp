/*
 * Restores the covers of the masks in the scenes. They are looked up at each click, so masks that
 * were added later are included.
 */
#include "game/meta/shelf/SampleSceneControls.h"

#include "engine/objects/Scenes.h"
#include "game/meta/makeover/interactions/scratch/DovraneMaskUI.h"

namespace Dovrane {

REGISTER(SampleSceneControls);

void SampleSceneControls::Describe(Description<SampleSceneControls>& type) {
  type.Call("OnRestoreClick", &SampleSceneControls::OnRestoreClick);
}

void SampleSceneControls::OnRestoreClick() {
  for (DovraneMaskUI* const mask : Scenes::FindAll<DovraneMaskUI>()) mask->Restore();
}

}  // namespace Dovrane
