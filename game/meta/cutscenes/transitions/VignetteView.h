#pragma once

#include <map>
#include <optional>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/transitions/VignetteEffect.h"

class Cover;

// Marks an object that the vignette's bright spot can follow.
class VignetteEffectTargetObject final : public Component {};

// Darkens the screen, except for a bright spot.
class VignetteView final : public Component {
 public:
  // Lengths are in halves of the screen's height. The offset has the opposite sign: a positive x moves the spot to the
  // left.
  struct Material {
    float _VignetteIntensity = 0;
    float _VignetteRadius = 0;
    float _ScaleMultiplier = 0;
    Vec2 _TextureOffset;
    Vec2 _TextureStretch;
  };

  static void Describe(Description<VignetteView>& type);

  void Init(const VignetteEffect::VignetteEffectData& effectData);
  // Returns the object with this name that has a VignetteEffectTargetObject, or null. The first call collects these
  // objects, so one that becomes active later is not found.
  GameObject* GetObjectToFollow(const std::string& name);
  void FollowObject();
  // Call this when the camera zooms. The spot then grows or shrinks with what it shows.
  void SetEffectSizeOnCameraZoomCommand(float cameraSize);

  // Empty while the vignette is hidden.
  std::optional<Material> _material;

 private:
  Routine Follow();
  void Paint();

  Ref<Cover> _image;
  bool _canFollow = false;
  Ref<GameObject> _objToFollow;
  Vec2 _followOffset;
  Running _followRoutine;
  float _initialCameraSize = 1;
  std::map<std::string, Ref<GameObject>> _objToFollowDict;
};
