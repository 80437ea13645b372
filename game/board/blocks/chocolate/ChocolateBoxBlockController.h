#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/board/blocks/BlockThrow.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class ChocolateBoxBlockView final : public LayeredBlockView {};

// A box of chocolate. The first hit takes off its lid. After the second hit the box waits until the board has room, and
// throws its pieces there. A piece that finds no free square flies to the goal.
class ChocolateBoxBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<ChocolateBoxBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;

  // The template shows a box that lies across two columns. For an upright box, StandUp moves `middle`, and sets the
  // sprites of the next two to `uprightBox` and `uprightLid`.
  Ref<GameObject> middle;
  Ref<SpriteView> boxSprite;
  Ref<SpriteView> topSprite;
  SpritePtr uprightBox;
  SpritePtr uprightLid;

  std::vector<Ref<GameObject>> choclatePieces;
  std::shared_ptr<const Template> flyingPiece;
  std::shared_ptr<const Template> chocolateBoxBlastParticale;
  Ref<GameObject> chocolateBoxBlastParticale_spawnPos;
  ThrowStyle throwStyle{.tweenSpeed = 25};

 private:
  void StandUp();
  void TunrOffLid();
  Routine WaitForBlastAnimationFinish();
  void SpawnChocolateBags(GameObject& piece);
  void PlayParticale();

  bool isLidOff = false;
  bool isPlayingLidOffAnimation = false;
  // The delay before the next piece flies to the goal, in seconds.
  float delay = 0;
};
