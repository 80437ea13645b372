/*
 * Makes UIBlackWhiteMaterial available as a field that templates can set.
 */
#include "game/shell/widgets/MaterialReferences.h"

REGISTER(MaterialReferences);

void MaterialReferences::Describe(Description<MaterialReferences>& type) {
  type.Field("UIBlackWhiteMaterial", &MaterialReferences::UIBlackWhiteMaterial);
}
