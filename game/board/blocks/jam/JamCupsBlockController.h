#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class JamCupsItem;
class Particles;

class JamCupsAnimationComponent : public BlockAnimationComponent {};
class JamCupsBlockView final : public LayeredBlockView {};

struct ColorDropPair {
  static void Describe(Description<ColorDropPair>& type);

  DropItemType itemType = DropItemType::None;
  Color color;
};

// A shelf with up to three cups of jam. Each hit has a colour, and sends the first cup of this colour to the goal. The
// empty shelf flies off.
class JamCupsBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<JamCupsBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void PlayParticle(DropItemType type, Vec3 pos);

  // The cups that are still on the shelf.
  std::vector<Ref<JamCupsItem>> JamCups;
  Ref<Particles> mainParticle;
  // Particles that take the cup's colour.
  std::vector<Ref<Particles>> particles;
  std::vector<ColorDropPair> colorDropPairs;
};
