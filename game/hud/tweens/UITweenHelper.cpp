/*
 * Spawns effect templates under the scene's "MainCanvas" and starts them. CreateUITweenSceneObject
 * picks the template, Place sets scale and position, and the other functions pass their values on
 * to components of the copy. A null object is handed through these steps, so a template that can't
 * be loaded just means no effect.
 */
#include "game/hud/tweens/UITweenHelper.h"

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "game/shell/localisation/TextTweenComponent.h"

namespace {

// The order must match Type in the header, because its value is the index here: Booster is 2 and
// gives "UIBoosterTween".
constexpr const char* kTemplates[] = {"UINotSkinnableItemTextTween", "UISkinPurchaseTween", "UIBoosterTween"};

GameObject* Spawn(std::string_view name) {
  const auto source = Assets::Load<Template>(Concat("Prefabs/Tween/", name));
  return source ? &source->Spawn(Scenes::Find("MainCanvas")) : nullptr;
}

GameObject* Place(GameObject* object, Vec3 position) {
  if (!object) return nullptr;
  object->SetLocalScale(1);
  object->SetPosition(position);
  return object;
}

}  // namespace

GameObject* UITweenHelper::CreateUITweenSceneObject(Type type) {
  // The cast turns a negative value into a huge one, so this one test covers both ends of the
  // range.
  return size_t(type) < std::size(kTemplates) ? Spawn(kTemplates[size_t(type)]) : nullptr;
}

TextTweenComponent* UITweenHelper::CreateUITextTween(Type type, Vec3 position, std::string text, int yShift,
                                                     float duration) {
  const GameObject* const object = Place(CreateUITweenSceneObject(type), position);
  TextTweenComponent* const tween = object ? object->Get<TextTweenComponent>() : nullptr;
  if (tween) tween->SetTween(std::move(text), yShift, duration);
  return tween;
}

TextTweenComponent* UITweenHelper::CreateSkinPurchaseTween(Type type, Vec3 position, std::string text, int yShift,
                                                           float duration) {
  TextTweenComponent* const tween = CreateUITextTween(type, position, std::move(text), yShift, duration);
  if (tween) Tween::Fade(tween->Object().GetFirstBelow<Image>(), 0, duration);
  return tween;
}

void UITweenHelper::CreateBoosterTween(Match3BoosterType booster, Vec3 position, int /*amount*/) {
  const GameObject* const object = Place(CreateUITweenSceneObject(Type::Booster), position);
  if (!object) return;
  // The method is named by a string, so the compiler won't notice if it is renamed in a component.
  for (const auto& part : object->Components()) part->Call("SetTween", int(booster));
}
