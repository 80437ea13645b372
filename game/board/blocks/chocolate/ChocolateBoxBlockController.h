#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/board/blocks/BlockThrow.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class ChocolateBoxBlockView final : public LayeredBlockView {};

// The first hit takes the lid off. After the second the box waits for room on the board and throws its pieces there;
// a piece that finds no square flies to the goal.
class ChocolateBoxBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<ChocolateBoxBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;

  // The template draws the box lying; these are for one that stands.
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
  // Before the next piece that flies to the goal.
  float delay = 0;
};
