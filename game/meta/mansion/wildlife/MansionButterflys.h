#pragma once

#include <memory>
#include "game/meta/mansion/wildlife/WildlifeAI.h"

class SpriteView;
struct Sprite;

// Moves a butterfly. `leftSprite` and `rightSprite` are its wings. Both get the same picture, chosen at random from
// `variants`.
class MansionButterflys final : public WildlifeAI {
 public:
  static void Describe(Description<MansionButterflys>& type);

  void Init(const WildlifeData& wildlifeData) override;

 private:
  void Rest();
  void SetOffFor(Vec3 waypoint);

  Ref<SpriteView> leftSprite;
  Ref<SpriteView> rightSprite;
  std::vector<std::shared_ptr<const Sprite>> variants;
};
