#pragma once

#include <map>
#include <optional>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/transitions/VignetteEffect.h"

class Cover;

// Marks an object that the vignette's spot may follow.
class VignetteEffectTargetObject final : public Component {};

// Darkens the screen around a spot. Field: _image (a Cover).
class VignetteView final : public Component {
 public:
  // Lengths count in half heights of the screen; the spot lies opposite the offset.
  struct Material {
    float _VignetteIntensity = 0;
    float _VignetteRadius = 0;
    float _ScaleMultiplier = 0;
    Vec2 _TextureOffset;
    Vec2 _TextureStretch;
  };

  static void Describe(Description<VignetteView>& type);

  void Init(const VignetteEffect::VignetteEffectData& effectData);
  // Among the targets that were active at the first call; none for an unknown one.
  GameObject* GetObjectToFollow(const std::string& name);
  void FollowObject();
  // The spot grows with what it shows.
  void SetEffectSizeOnCameraZoomCommand(float cameraSize);

  // None while it is hidden.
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
