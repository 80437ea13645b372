/*
 * Poses the creature for the block's direction and switches its animation between biting and
 * idling. OnTurned runs at the end of RotateToDirection and reads the field `Direction`, so that
 * field must be set before the turn begins.
 */
#include "game/board/blocks/lines/DynamicBlueCartoonBlockSizeChanger.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(DynamicBlueCartoonBlockSizeChanger);

namespace {

struct CreaturePose {
  Vec3 angles;
  float x;
};

constexpr CreaturePose kUsualPose{{0, 0, 90}, 0.07f};
constexpr CreaturePose kMirroredPose{{180, 0, -90}, -0.035f};

}  // namespace

void DynamicBlueCartoonBlockSizeChanger::Describe(Description<DynamicBlueCartoonBlockSizeChanger>& type) {
  using Self = DynamicBlueCartoonBlockSizeChanger;
  type.Base<ShrinkingSizeChanger>()
      .Field("BlueCartoonRotationRoot", &Self::BlueCartoonRotationRoot)
      .Field("spineToPlayAnimation", &Self::spineToPlayAnimation)
      .Field("IdleCartoon", &Self::IdleCartoon)
      .Field("CartoonBite", &Self::CartoonBite)
      .Field("ImageToTurnOffOnCuttingStart", &Self::ImageToTurnOffOnCuttingStart);
}

void DynamicBlueCartoonBlockSizeChanger::OnTurned() {
  // For right, the root's -90 and the usual 90 add up to 0, and the creature stands upright. For
  // left, 90 and 90 would make 180 and put it on its head, so it gets a pose that is also flipped
  // about the x axis.
  const CreaturePose& pose = Direction == BlockDirection::Left ? kMirroredPose : kUsualPose;
  BlueCartoonRotationRoot->SetLocalAngles(pose.angles);
  BlueCartoonRotationRoot->SetLocalPosition({pose.x, BlueCartoonRotationRoot->LocalPosition().y, 0});
  spineToPlayAnimation->SetSkin(EnumName(Direction));
}

void DynamicBlueCartoonBlockSizeChanger::ShowWorking(bool working) {
  if (ImageToTurnOffOnCuttingStart) ImageToTurnOffOnCuttingStart->SetActive(false);
  spineToPlayAnimation->Play(0, working ? CartoonBite : IdleCartoon, true);
}
