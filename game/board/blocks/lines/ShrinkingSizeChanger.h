#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "game/board/blocks/lines/DirectedLine.h"
#include "game/board/core/kinds/Match3BoardSoundEnums.h"

class Particles;

// Where the parts of a shrinking block are when it has the length `BlockSize`. The positions are local y coordinates.
struct BlocksPositionData {
  static void Describe(Description<BlocksPositionData>& type);

  int BlockSize = 0;
  float PipeTopPos = 0;
  float PensilePointPose = 0;
  float CenterImageHeight = 0;
  float CenterImagePosition = 0;
};

// The picture of a block whose body slides into its base, by one square with each hit. It knows nothing about the
// board.
class ShrinkingSizeChanger : public DirectedLine {
 public:
  static void Describe(Description<ShrinkingSizeChanger>& type);

  void Initialize(int CutterLength, BlockDirection direction);
  // Lets the body slide in by one square. Calls `DestroyCallBack` when the square at the far end may be refilled, with
  // true if the block has reached its last length.
  // Returns false if nothing is left to cut; `DestroyCallBack` is not called then.
  bool AnimateDecrease(Callback<bool> DestroyCallBack);
  void TestInit() { Initialize(TestCurrentLength, TestDirection); }
  void TestDirectionPlay() { AnimateDecrease({}); }

  // The far end of the body, and the part that slides.
  Ref<GameObject> PipeTopPos;
  Ref<GameObject> CutterWood;
  // In seconds: the usual duration of a slide, the duration of the current one, and the maximum. A slide that begins
  // during another one takes longer.
  float BlockRemoveTime = 0;
  float RemoveTime = 0;
  float MaxRemoveTime = 0;
  Ref<Particles> ParticlesToPlayDuringMove;
  // The current length, in squares.
  int CurrentDecreasedBlock = 0;
  // One row for each length. The row of the last length, at which the block disappears, comes first.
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
