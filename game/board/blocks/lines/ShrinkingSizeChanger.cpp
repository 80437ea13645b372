/*
 * Shortens the picture of a block step by step, and tells the caller when each square may be
 * freed. Initialize sets the length and the slide time. AnimateDecrease then lowers
 * CurrentDecreasedBlock, looks up the row of the new length and hands its height to SlideTo. The
 * active state of the particle object doubles as the sign that a slide is running, and
 * AnimateDecrease reads it to stretch slides that overlap.
 */
#include "game/board/blocks/lines/ShrinkingSizeChanger.h"

#include <algorithm>

#include "engine/draw/Particles.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"

namespace {

constexpr float kLongestSlide = 1.5f;
// How long before the end of its slide a cut frees its square, in seconds. The second value is for the last cut.
constexpr float kReportLead = 0.6f;
constexpr float kLastReportLead = 0.4f;

}  // namespace

void BlocksPositionData::Describe(Description<BlocksPositionData>& type) {
  type.Field("BlockSize", &BlocksPositionData::BlockSize)
      .Field("PipeTopPos", &BlocksPositionData::PipeTopPos)
      .Field("PensilePointPose", &BlocksPositionData::PensilePointPose)
      .Field("CenterImageHeight", &BlocksPositionData::CenterImageHeight)
      .Field("CenterImagePosition", &BlocksPositionData::CenterImagePosition);
}

void ShrinkingSizeChanger::Describe(Description<ShrinkingSizeChanger>& type) {
  using Self = ShrinkingSizeChanger;
  type.Base<DirectedLine>()
      .Field("PipeTopPos", &Self::PipeTopPos)
      .Field("CutterWood", &Self::CutterWood)
      .Field("BlockRemoveTime", &Self::BlockRemoveTime)
      .Field("ParticlesToPlayDuringMove", &Self::ParticlesToPlayDuringMove)
      .Field("AllData", &Self::AllData)
      .Call("TestInit", &Self::TestInit)
      .Call("TestDirectionPlay", &Self::TestDirectionPlay);
}

void ShrinkingSizeChanger::Initialize(int CutterLength, BlockDirection direction) {
  Direction = direction;
  RotateToDirection(direction);
  if (const BlocksPositionData* const size = RowOf(CutterLength)) ShowSize(*size);
  MaxRemoveTime = kLongestSlide;
  CurrentDecreasedBlock = CutterLength;
  RemoveTime = BlockRemoveTime;
}

const BlocksPositionData* ShrinkingSizeChanger::RowOf(int length) const {
  const auto row = std::ranges::find(AllData, length, &BlocksPositionData::BlockSize);
  return row == AllData.end() ? nullptr : &*row;
}

void ShrinkingSizeChanger::SetHeight(GameObject& part, float height) {
  part.SetLocalPosition({part.LocalPosition().x, height, 0});
}

void ShrinkingSizeChanger::ShowSize(const BlocksPositionData& size) { SetHeight(*PipeTopPos, size.PipeTopPos); }

bool ShrinkingSizeChanger::AnimateDecrease(Callback<bool> DestroyCallBack) {
  // A length of 3 allows two cuts, to 2 and to 1. The third call reaches 0 and is refused, like
  // those after it until the next Initialize.
  if (--CurrentDecreasedBlock <= 0) return false;
  const auto report = [this, DestroyCallBack](bool finished) {
    CandyAudioPoolManager::Play(destroySound);
    DestroyCallBack(finished);
  };
  const BlocksPositionData* const size = RowOf(CurrentDecreasedBlock);
  if (!size) {
    // Without a row there is no height to slide to, so the cut counts as the last one and reports
    // before this method returns.
    report(true);
    return true;
  }
  CandyAudioPoolManager::Play(decreaseSound);
  const bool overtakes = ParticlesToPlayDuringMove->Object().IsActive();
  // With a BlockRemoveTime of 0.7, a second cut during the first slide takes 1.4 s, and a third
  // one during that takes 1.5 s, the maximum. A cut after the slide has ended is back at 0.7 s. A
  // BlockRemoveTime above the maximum wins over it.
  RemoveTime = std::max(BlockRemoveTime, std::min(overtakes ? RemoveTime * 2 : BlockRemoveTime, MaxRemoveTime));
  // Heights are compared, not lengths, so a further row with the height of the first one would
  // also end the block.
  const bool finished = size->PipeTopPos == AllData.front().PipeTopPos;
  // If BlockRemoveTime is 1 and no slides overlap, an ordinary cut reports after 0.4 s and the
  // last one after 0.6 s.
  Tween::After(this, finished ? BlockRemoveTime - kLastReportLead : RemoveTime - kReportLead,
               [report, finished] { report(finished); });
  SlideTo(size->PipeTopPos);
  return true;
}

void ShrinkingSizeChanger::SlideTo(float height) {
  // The old slide has to stop first, or two tweens would pull CutterWood to different heights.
  slide.Kill();
  slide = Tween::MoveLocalY(CutterWood, height, RemoveTime).OnStart([this] { SetWorking(true); }).OnComplete([this] {
    SetWorking(false);
  });
}

void ShrinkingSizeChanger::SetWorking(bool working) {
  if (ParticlesToPlayDuringMove->Object().IsActive() == working) return;
  ParticlesToPlayDuringMove->Object().SetActive(working);
  ShowWorking(working);
}
