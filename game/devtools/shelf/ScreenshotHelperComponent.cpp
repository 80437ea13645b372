/*
 * Makes both components known to the engine, and the two screenshot settings editable by name.
 */
#include "game/devtools/shelf/ScreenshotHelperComponent.h"

REGISTER(ScreenshotHelperComponent);
REGISTER(TestGetAllData);

void ScreenshotHelperComponent::Describe(Description<ScreenshotHelperComponent>& type) {
  type.Field("folder", &ScreenshotHelperComponent::folder).Field("superSize", &ScreenshotHelperComponent::superSize);
}
