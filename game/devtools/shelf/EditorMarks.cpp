/*
 * Registers four components, of which only ObjectDetectHelper acts: it reports its object's name
 * with a prefix for the new state.
 */
#include "game/devtools/shelf/EditorMarks.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"

REGISTER(ObjectDetectHelper);
REGISTER(LevelSwapperInEditor);
REGISTER(PrefabChangeMonitor);
REGISTER(_ModifyLevelScipt);

void ObjectDetectHelper::OnEnabled() { DebugClass::DebugErrorMessage("ENABLED : ", Object().Name()); }

void ObjectDetectHelper::OnDisabled() { DebugClass::DebugErrorMessage("DISABLED : ", Object().Name()); }
