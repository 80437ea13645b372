#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "game/board/blocks/lines/DirectedLine.h"
#include "game/board/core/kinds/Match3BoardSoundEnums.h"

class Particles;

// Where the parts of a shrinking block lie at one length. All are local heights.
struct BlocksPositionData {
  static void Describe(Description<BlocksPositionData>& type);

  int BlockSize = 0;
  float PipeTopPos = 0;
  float PensilePointPose = 0;
  float CenterImageHeight = 0;
  float CenterImagePosition = 0;
};

// The picture of a block whose body slides into its base, one square a hit. It knows nothing of the board.
class ShrinkingSizeChanger : public DirectedLine {
 public:
  static void Describe(Description<ShrinkingSizeChanger>& type);

  void Initialize(int CutterLength, BlockDirection direction);
  // Reports once the far square is free enough to be refilled, and tells whether the last size has been reached.
  // False when nothing is left to take: then no report comes.
  bool AnimateDecrease(Callback<bool> DestroyCallBack);
  void TestInit() { Initialize(TestCurrentLength, TestDirection); }
  void TestDirectionPlay() { AnimateDecrease({}); }

  // The far end, and what slides.
  Ref<GameObject> PipeTopPos;
  Ref<GameObject> CutterWood;
  // The seconds of a slide; of the present one, which is longer when it overtakes another; at most.
  float BlockRemoveTime = 0;
  float RemoveTime = 0;
  float MaxRemoveTime = 0;
  Ref<Particles> ParticlesToPlayDuringMove;
  // The present length.
  int CurrentDecreasedBlock = 0;
  // The last size comes first.
  std::vector<BlocksPositionData> AllData;

 protected:
  ShrinkingSizeChanger(Match3BoardSoundEnums decreaseSound, Match3BoardSoundEnums destroySound)
      : decreaseSound(decreaseSound), destroySound(destroySound) {}

  static void SetHeight(GameObject& part, float height);
  virtual void ShowSize(const BlocksPositionData& size);
  virtual void ShowWorking(bool working) = 0;

 private:
  const BlocksPositionData* RowOf(int length) const;
  void SlideTo(float height);
  void SetWorking(bool working);

  const Match3BoardSoundEnums decreaseSound;
  const Match3BoardSoundEnums destroySound;
  Tween slide;
};
