/*
 * Callers get the effect from Create, which spawns and fills it; OnStart then plays it and
 * destroys the object.
 */
#pragma once

#include <string_view>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// A coin with a text that rises, waits and fades out.
class TableCoinCollectTween final : public Component {
 public:
  struct Parameters {
    // Added to the local y at the start, so 50 lifts a coin from y 100 to 150.
    float DeltaY = 50;
    float IdleDuration = 0.25f;
  };

  static void Describe(Description<TableCoinCollectTween>& type);
  static TableCoinCollectTween* Create(GameObject* parent, Vec3 position, std::string_view text);
  static TableCoinCollectTween* Create(GameObject* parent, Vec3 position, std::string_view text, Parameters parameters);

  void OnStart() override;

 private:
  Ref<Image> CoinImage;
  Ref<::Text> Text;
  Parameters _customParameters;
};
