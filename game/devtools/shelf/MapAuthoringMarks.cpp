/*
 * Registers three components for map authoring and describes the settings of two. The third,
 * EditorMapResourcesLoader, shares itself through the static Instance.
 */
#include "game/devtools/shelf/MapAuthoringMarks.h"

#include "engine/objects/GameObject.h"

REGISTER(MansionBoxColliderGizmoHelper);
REGISTER(EditorMapResourcesLoader);
REGISTER(EditorMapResouceAreaLoader);

void MansionBoxColliderGizmoHelper::Describe(Description<MansionBoxColliderGizmoHelper>& type) {
  type.Field("editorPrefBoxColliderGizmoEnabledStatus",
             &MansionBoxColliderGizmoHelper::editorPrefBoxColliderGizmoEnabledStatus);
}

void EditorMapResourcesLoader::OnCreated() {
  // Returns before the assignment, so Instance keeps pointing to the first loader.
  if (Instance) return Object().Destroy();
  Instance = this;
}

void EditorMapResouceAreaLoader::Describe(Description<EditorMapResouceAreaLoader>& type) {
  type.Field("AreaNumber", &EditorMapResouceAreaLoader::AreaNumber);
}
