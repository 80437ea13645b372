#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Vec.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "game/minigames/shelf/Duo.h"

namespace tilematch {

struct BurstSettings {
  static void Describe(Description<BurstSettings>& type) {
    type.Field("count", &BurstSettings::count)
        .Field("loopsCount", &BurstSettings::loopsCount)
        .Field("interval", &BurstSettings::interval)
        .Field("delay", &BurstSettings::delay);
  }

  int count = 0;
  // The number of bursts. A negative number means that they never end.
  int loopsCount = 1;
  float interval = 1;
  float delay = 0;
};

// Lengths are in canvas units, times in seconds, angles in degrees.
struct UIParticleSettings {
  NAMED_ENUM_IN_CLASS(Shape, Point, Circle, Rect);

  static void Describe(Description<UIParticleSettings>& type);

  TemplatePtr uiParticleTemplate;
  SpritePtr sprite;
  bool playOnAwake = true;
  float startDelay = 0;
  DuoFloat startSize{50, 50};
  DuoColor startDuoColor;
  float gravityModifier = 0;
  Shape shape = Shape::Point;
  float circleRadius = 0;
  Vec2 rectSize;
  // From 0 to 1. With 0, particles keep their own direction. With 1, they fly straight away from the middle.
  float spherizeDirection = 0;
  DuoFloat lifetime{1, 1};
  float emissionPerSecond = 0;
  std::vector<BurstSettings> bursts;
  DuoFloat angle;
  bool speed3d = false;
  DuoFloat speed;
  DuoVector3 speed3dValues;
  Curve scaleCurve = Curve::Constant(1);
  bool rotationOverLifetime = false;
  DuoFloat angularSpeed;
  bool colorOverLifetime = false;
  Gradient colorOverLifetimeGradient;
};

}  // namespace tilematch
