/*
 * Fits the log to a given size and switches the saw's animation between its start and stop states.
 * ShowSize adds the saw end and the trunk to what the base class already places.
 */
#include "game/board/blocks/lines/DynamicBlockSizeChanger.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(DynamicBlockSizeChanger);

void DynamicBlockSizeChanger::Describe(Description<DynamicBlockSizeChanger>& type) {
  using Self = DynamicBlockSizeChanger;
  type.Base<ShrinkingSizeChanger>()
      .Field("PensilePointPos", &Self::PensilePointPos)
      .Field("CenterSprite", &Self::CenterSprite)
      .Field("BlockAnimator", &Self::BlockAnimator)
      .Field("MachineStartAnimName", &Self::MachineStartAnimName)
      .Field("MachineStopAnimName", &Self::MachineStopAnimName);
}

void DynamicBlockSizeChanger::ShowSize(const BlocksPositionData& size) {
  ShrinkingSizeChanger::ShowSize(size);
  SetHeight(*PensilePointPos, size.PensilePointPose);
  SetHeight(CenterSprite->Object(), size.CenterImagePosition);
  // SetLength uses the axis from the trunk's last Face, so the picture must be turned to its
  // direction before a size is shown. Otherwise a log that lies across would be stretched upwards.
  CenterSprite->SetLength(size.CenterImageHeight);
}

void DynamicBlockSizeChanger::ShowWorking(bool working) {
  BlockAnimator->Play(working ? MachineStartAnimName : MachineStopAnimName);
}
