/*
 * Tints one sprite in OnStart and doesn't follow later picks, so the choice has to be made before
 * that.
 */
#include "game/meta/makeover/interactions/pickers/SpineColorPicker.h"

#include "engine/draw/SpriteView.h"
#include "game/meta/makeover/interactions/PickedChoice.h"

REGISTER(SpineColorPicker);

void SpineColorPicker::Describe(Description<SpineColorPicker>& type) {
  type.Field("SpineDependentImage", &SpineColorPicker::SpineDependentImage);
}

void SpineColorPicker::OnStart() { SpineDependentImage->SetColor(PickedChoice::SlotColor()); }
