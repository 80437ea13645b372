/*
 * Shows a dark cover with a soft hole and can keep that hole on a moving object. `Init` turns the
 * settings into `_material`, or empties it to hide the vignette. `Follow` then rewrites the offset
 * every frame, and `Paint` converts the material to the image's lengths. `Paint` doesn't check
 * `_material`, so it may only be called while that is filled.
 */
#include "game/meta/cutscenes/transitions/VignetteView.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Cover.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Rect.h"

REGISTER(VignetteEffectTargetObject);
REGISTER(VignetteView);

void VignetteView::Describe(Description<VignetteView>& type) { type.Field("_image", &VignetteView::_image); }

void VignetteView::Init(const VignetteEffect::VignetteEffectData& effectData) {
  // The old routine must stop first, because it writes to `_material`, which is emptied below when
  // the vignette hides.
  _followRoutine.Stop();
  _canFollow = effectData.isShow && effectData.canFollow;
  _followOffset = _canFollow ? Vec2(effectData.offsetX, effectData.offsetY) : Vec2();
  Object().SetLocalAngle(effectData.isShow ? effectData.rotationZ : 0);
  Object().SetActive(effectData.isShow);
  if (!effectData.isShow) return _material.reset();

  _material = Material{effectData.intensity,
                       effectData.smoothness,
                       effectData.scaleMultiplier,
                       {effectData.offsetX, effectData.offsetY},
                       {effectData.stretchX, effectData.stretchY}};
  _initialCameraSize = Ref<Camera>(Camera::Main())->Size();
  Paint();
  if (!_canFollow) return;
  if (!_objToFollow || _objToFollow->Name() != effectData.objToFollowName) {
    // If this finds nothing, `Follow` ends at once and the spot stays where `Paint` has just put
    // it.
    _objToFollow = GetObjectToFollow(effectData.objToFollowName);
  }
  FollowObject();
}

GameObject* VignetteView::GetObjectToFollow(const std::string& name) {
  if (_objToFollowDict.empty()) {
    for (const auto* const target : Scenes::FindAll<VignetteEffectTargetObject>()) {
      // If two targets share a name, the last one found is kept.
      _objToFollowDict[target->Object().Name()] = &target->Object();
    }
  }
  const auto found = _objToFollowDict.find(name);
  return found == _objToFollowDict.end() ? nullptr : found->second.Get();
}

void VignetteView::FollowObject() {
  _followRoutine.Stop();
  _followRoutine = Run(Follow());
}

Routine VignetteView::Follow() {
  while (_canFollow && _objToFollow && Camera::Main()) {
    const Vec2 screen = Camera::Main()->ScreenBox().Size();
    const Vec2 fromMiddle = Camera::Main()->WorldToScreen(_objToFollow->Position()) - screen / 2;
    const float distance = fromMiddle.Length() / std::min(screen.x, screen.y);
    // The offset grows with the square of the distance. On a 1920 x 1080 screen, an object 540
    // pixels from the middle has distance 0.5 and gets a quarter of the offset; from 1080 pixels
    // on it gets all of it.
    const float share = std::min(distance * distance, 1.0f);
    // `fromMiddle` is in pixels. Convert it to halves of the screen's height.
    _material->_TextureOffset =
        Vec2(_followOffset.x / screen.x, _followOffset.y / screen.y) * share - fromMiddle * (2 / screen.y);
    Paint();
    co_await EndOfFrame();
  }
}

void VignetteView::SetEffectSizeOnCameraZoomCommand(float cameraSize) {
  if (!_material || cameraSize <= 0) return;
  // `exchange` stores the new size and returns the old one, so successive zooms multiply up
  // correctly: 5 to 4 gives a factor of 1.25, and back to 5 gives 0.8.
  _material->_ScaleMultiplier *= std::exchange(_initialCameraSize, cameraSize) / cameraSize;
  Paint();
}

void VignetteView::Paint() {
  const float unit = Object().Get<Rect>()->ParentRect()->Height() / 2;
  const Material& look = *_material;
  _image->SetAlpha(Clamp01(look._VignetteIntensity));
  _image->SetSoftness(look._VignetteRadius * unit);
  // The minus undoes the reversed sign of the offset: with a unit of 540, an x of -1 puts the
  // centre 540 to the right.
  _image->SetCenter(look._TextureOffset * -unit);
  _image->SetHoleSize((Vec2(1, 1) + look._TextureStretch) * (look._ScaleMultiplier * unit));
}
