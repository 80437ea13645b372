/*
 * Moves an object to a pose from its list and raises that pose's calls at the start and at the end
 * of the movement.
 */
#include "game/meta/shelf/ChangePositionRotation.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(ChangePositionRotation);

void ChangePositionRotation::PositionRotationData::Describe(Description<PositionRotationData>& type) {
  type.Field("position", &PositionRotationData::position)
      .Field("rotation", &PositionRotationData::rotation)
      .Field("OnPositionChangeStart", &PositionRotationData::OnPositionChangeStart)
      .Field("OnPositionChanged", &PositionRotationData::OnPositionChanged);
}

void ChangePositionRotation::Describe(Description<ChangePositionRotation>& type) {
  type.Field("positionRotationDatas", &ChangePositionRotation::positionRotationDatas)
      .Call("SetPositionFromIndex", &ChangePositionRotation::SetPositionFromIndex);
}

void ChangePositionRotation::SetPositionFromIndex(int index) {
  // With three poses, 1 to 3 are valid, and 3 reads the element at position 2. For 0 or 4 nothing
  // moves and no calls are raised.
  if (index < 1 || index > int(positionRotationDatas.size())) return;
  const PositionRotationData& pose = positionRotationDatas[index - 1];
  pose.OnPositionChangeStart.Raise();
  // The callback keeps a reference to the list's element, so the list mustn't change until the
  // movement is over.
  Tween::MoveLocal(Object(), pose.position, kSeconds).SetEase(Ease::InOutSine).OnComplete(this, [&pose] {
    pose.OnPositionChanged.Raise();
  });
  // The turn has the same length as the move, whose end alone raises `OnPositionChanged`.
  Tween::Turn(Object(), pose.rotation, kSeconds).SetEase(Ease::InOutSine);
}
