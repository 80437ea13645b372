/*
 * Gets the sprite picked for a slot and shows it, or a sprite bound to its name, on a sprite view,
 * an image or both. Test does the work. It runs on enabling only if IsCallOnEnable is set, and
 * otherwise has to be called.
 */
#include "game/meta/shelf/SpineSpritePicker.h"

#include "engine/draw/SpriteView.h"
#include "engine/ui/Image.h"
#include "game/meta/makeover/interactions/PickedChoice.h"

REGISTER(SpineSpritePicker);

void SpineSpritePicker::SpriteBinder::Describe(Description<SpriteBinder>& type) {
  type.Field("mySprite", &SpriteBinder::mySprite).Field("SlotSprite", &SpriteBinder::SlotSprite);
}

void SpineSpritePicker::Describe(Description<SpineSpritePicker>& type) {
  type.Field("SlotName", &SpineSpritePicker::SlotName)
      .Field("SpineDependentImage", &SpineSpritePicker::SpineDependentImage)
      .Field("_Image", &SpineSpritePicker::_Image)
      .Field("UseBinderSprite", &SpineSpritePicker::UseBinderSprite)
      .Field("binderImages", &SpineSpritePicker::binderImages)
      .Field("IsCallOnEnable", &SpineSpritePicker::IsCallOnEnable)
      .Call("Test", &SpineSpritePicker::Test);
}

void SpineSpritePicker::OnEnabled() {
  if (IsCallOnEnable) Test();
}

void SpineSpritePicker::Test() {
  const SpritePtr picked = PickedChoice::SlotSprite(SlotName);
  // With nothing picked, the pictures stay as they are.
  if (!picked) return;
  if (!UseBinderSprite) return Show(picked);
  for (const SpriteBinder& binder : binderImages) {
    // A part of the name is enough: an entry "hair_2" also matches "hair_21". The loop goes on
    // after a match, so the last matching entry is the one that stays.
    if (picked->name.find(binder.SlotSprite) != std::string::npos) Show(binder.mySprite);
  }
}

void SpineSpritePicker::Show(const SpritePtr& sprite) {
  // Either target may be left unset.
  if (SpineDependentImage) SpineDependentImage->SetSprite(sprite);
  if (_Image) _Image->SetSprite(sprite);
}
