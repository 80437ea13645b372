/*
 * Lets a template set the shared grey value, which is otherwise 1.
 */
#include "game/shell/shelf/MaterialReferences.h"

REGISTER(MaterialReferences);

void MaterialReferences::Describe(Description<MaterialReferences>& type) {
  type.Field("UIBlackWhiteMaterial", &MaterialReferences::UIBlackWhiteMaterial);
}
