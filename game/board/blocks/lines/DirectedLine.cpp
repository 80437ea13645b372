/*
 * Turns the picture of a long block into the block's direction while its upright parts keep their
 * stance. RotateToDirection first lets the UprightParts of the root face the direction, then turns
 * the root, and ends in the hook OnTurned, either at once or when the turn is complete. Root and
 * parts take their angles from `kTurns` with opposite signs, so the two turns cancel out.
 */
#include "game/board/blocks/lines/DirectedLine.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(UprightPart);

namespace {

// The angles for the directions up, down, left and right.
constexpr float kTurns[] = {0, 180, 90, -90};

}  // namespace

void DirectedLine::Describe(Description<DirectedLine>& type) {
  type.Field("RotationRoot", &DirectedLine::RotationRoot)
      .Field("SetRotationSpeed", &DirectedLine::SetRotationSpeed)
      .Field("Direction", &DirectedLine::Direction)
      .Field("TestCurrentLength", &DirectedLine::TestCurrentLength)
      .Field("TestDirection", &DirectedLine::TestDirection);
}

void DirectedLine::RotateToDirection(BlockDirection direction) {
  // An unknown direction changes nothing. Face relies on this check, since it reads `kTurns`
  // without one of its own.
  if (size_t(direction) >= std::size(kTurns)) return;
  for (UprightPart* const part : RotationRoot->GetBelow<UprightPart>(true)) part->Face(direction);
  const Tween turn = Tween::Turn(RotationRoot, kTurns[size_t(direction)], SetRotationSpeed);
  if (SetRotationSpeed <= 0) return OnTurned();
  turn.OnComplete(this, &DirectedLine::OnTurned);
}

void UprightPart::Describe(Description<UprightPart>& type) {
  type.Field("sprites", &UprightPart::sprites).Field("length", &UprightPart::length);
}

void UprightPart::Face(BlockDirection direction) {
  const size_t index = size_t(direction);
  liesAcross = direction == BlockDirection::Left || direction == BlockDirection::Right;
  // For left, the root turns by 90 and the part by -90, which leaves 0.
  Object().SetLocalAngle(-kTurns[index]);
  if (index >= sprites.size()) return;
  SpriteView& picture = *Object().Get<SpriteView>();
  picture.SetSprite(sprites[index]);
  picture.SetFlipX(direction == BlockDirection::Left && sprites[index] == sprites.back());
  if (length > 0) SetLength(length);
}

// The axis comes from the last call of Face. 3 squares give a size of 3 by 1 for left, but 1 by 3
// for up.
void UprightPart::SetLength(float squares) {
  Object().Get<SpriteView>()->SetSize(liesAcross ? Vec2{squares, 1} : Vec2{1, squares});
}
