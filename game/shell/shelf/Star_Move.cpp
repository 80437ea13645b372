/*
 * Plays one sequence of half a second in which the star jumps, shrinks and turns at the same time.
 */
#include "game/shell/shelf/Star_Move.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(Star_Move);

namespace {

constexpr float kSeconds = 0.5f;
// How far the star's arc hangs down, in units of the star's parent.
constexpr float kJumpPower = -50;
constexpr float kEndScale = 0.5f;
constexpr float kEndDegrees = -285;

}  // namespace

void Star_Move::Describe(Description<Star_Move>& type) {
  type.Field("startpos", &Star_Move::startpos)
      .Field("endpos", &Star_Move::endpos)
      .Call("StarMove", &Star_Move::StarMove)
      .Call("ClickMe", &Star_Move::ClickMe);
}

void Star_Move::StarMove() {
  // The jump ends at a world position, but kJumpPower is in the parent's units, so the parent's
  // scale converts it: a scale of 0.01 turns -50 into -0.5. Without a parent the factor is 1.
  const float unit = startpos->Parent() ? startpos->Parent()->Scale().y : 1;
  Tween::Sequence(this)
      .Append(Tween::Jump(startpos, endpos->Position(), kJumpPower * unit, 1, kSeconds))
      .Join(Tween::Scale(startpos, kEndScale, kSeconds))
      .Join(Tween::Turn(startpos, kEndDegrees, kSeconds));
}
