#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/BlendMode.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/time/Keyframes.h"

// A number, or a range from which each particle gets a random value. In content: 3 or [2, 4].
struct Spread {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
  float At(float lot) const { return Lerp(least, most, lot); }

  float least = 0;
  float most = 0;
};

// A Spread, or keys that change the value during a particle's life. Their times run from 0 (birth) to 1 (death).
struct NumberOverLife {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
  float At(float lot, float age) const { return keys.IsEmpty() ? spread.At(lot) : keys.At(age); }

  Spread spread{1, 1};
  Keyframes<float> keys = {};
};

// The colour of particles. In content it is one of:
//
//   one colour        for all particles
//   two colours       each particle gets a random colour between them
//   more colours      each particle gets one of them
//   keys              the colour changes during a particle's life
struct ColorOverLife {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
  Color At(float lot, float age) const;

  std::vector<Color> choices{Color()};
  Keyframes<Color> keys;
};

// One kind of particles in a burst; content/README.md explains the fields.
struct Emitter {
  NAMED_ENUM_IN_CLASS(Space, Local, World);
  struct Pictures {
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const;

    std::vector<SpritePtr> sprites;
  };
  struct Shape {
    static void Describe(Description<Shape>& type);

    float circle = 0;
    float ring = 0;
    Vec2 box;
  };
  // The acceleration by gravity. In content it is [x, y], or a single number for y.
  struct Pull {
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const { return ValueForm<Vec2>::Write(value); }

    Vec2 value;
  };

  static void Describe(Description<Emitter>& type);

  // Returns when the last particle of a round is born, in seconds after the round's start. A loop repeats the round.
  float End() const { return delay + (loop || rate > 0 || perUnit > 0 ? duration : 0); }

  std::string name;
  Pictures image;
  std::array<int, 2> cells{1, 1};
  float animate = 0;
  BlendMode blend = BlendMode::Normal;
  Space space = Space::Local;

  Spread count;
  float rate = 0;
  float perUnit = 0;
  float delay = 0;
  float duration = 1;
  bool loop = false;
  bool prewarm = false;

  Vec2 at;
  Shape shape;
  Spread life{1, 1};
  Spread speed;
  Spread angle{0, 360};
  bool outward = false;
  Pull gravity;
  float drag = 0;
  float sway = 0;

  Spread rotation;
  Spread spin;
  Spread tumble;
  bool align = false;
  // The width. If it isn't set, a particle is as wide as its picture.
  std::optional<NumberOverLife> size;
  Spread scale{1, 1};
  float aspect = 1;
  ColorOverLife color;
  NumberOverLife alpha;
};

// A particle effect, read from a file in content/bursts/.
struct Burst {
  static const AssetKind kAsset;

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const { return {}; }
  // Returns the seconds from the start until the last particle is gone. For a loop, this is one round and a particle's
  // life.
  float Duration() const;

  // Sorted from back to front.
  std::vector<Emitter> emitters;
};

using BurstPtr = std::shared_ptr<const Burst>;
