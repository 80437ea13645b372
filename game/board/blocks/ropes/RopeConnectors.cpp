/*
 * Draws the posts where ropes meet, by asking a rope manager about the four sides that touch a
 * corner. SetConnector adds up one bit for each side with a rope, looks the sum up in kJoints, and
 * sets the picture and turn found there. The breakable kind reuses this and overrides just
 * IsWallBetween to ask its own manager. Posts have to be refreshed after a rope comes or goes.
 */
#include "game/board/blocks/ropes/RopeConnectors.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/blocks/ropes/MyRopeManager.h"

REGISTER(RopeConnectingItemView);
REGISTER(RopeConnectingView);
REGISTER(RopeConnectorsHandler);
REGISTER(BreakableRopeConnectingItemView);
REGISTER(BreakableRopeConnectingView);
REGISTER(BreakableRopeConnectorsHandler);

namespace {

using Post = RopeConnectingItemView;

enum Arm { kBelow = 1, kRight = 2, kAbove = 4, kLeft = 8, kAll = 15 };

struct ArmSquares {
  Arm arm;
  SquarePos a;
  SquarePos b;
};

// The post stands on the top right corner of its square. Each arm runs between two of the four
// squares around it: the arm below parts the square itself from the one on its right.
constexpr ArmSquares kArms[] = {{kBelow, SquarePos::Self, SquarePos::Right},
                                {kRight, SquarePos::Right, SquarePos::TopRight},
                                {kAbove, SquarePos::TopRight, SquarePos::Up},
                                {kLeft, SquarePos::Up, SquarePos::Self}};

struct Joint {
  int arms;
  SpritePtr Post::* picture;
  float aboutY;
  float aboutZ;
};

// Turning about Z by 90 moves an arm from below to the right, and from the right to above. The
// corner of below and left is mirrored about Y instead. Sums 0, 1, 2, 4 and 8 are absent, so fewer
// than two arms find no joint.
constexpr Joint kJoints[] = {
    {kAll, &Post::fourSided, 0, 0},
    {kAll - kBelow, &Post::threeSided, 0, 0},
    {kAll - kRight, &Post::threeSided, 0, 90},
    {kAll - kAbove, &Post::threeSided, 0, 180},
    {kAll - kLeft, &Post::threeSided, 0, 270},
    {kBelow + kRight, &Post::twoSidedCorner, 0, 0},
    {kBelow + kAbove, &Post::twoSidedStraight, 0, 90},
    {kBelow + kLeft, &Post::twoSidedCorner, 180, 0},
    {kRight + kAbove, &Post::twoSidedCorner, 0, 90},
    {kRight + kLeft, &Post::twoSidedStraight, 0, 0},
    {kAbove + kLeft, &Post::twoSidedCorner, 0, 180},
};

}  // namespace

void RopeConnectingItemView::Describe(Description<RopeConnectingItemView>& type) {
  type.Field("fourSided", &Post::fourSided)
      .Field("threeSided", &Post::threeSided)
      .Field("twoSidedCorner", &Post::twoSidedCorner)
      .Field("twoSidedStraight", &Post::twoSidedStraight)
      .Field("spriteRenderer", &Post::spriteRenderer)
      .Field("isVisibleForMansion", &Post::isVisibleForMansion);
}

void RopeConnectingItemView::SetConnector() {
  int arms = 0;
  for (const auto& [arm, a, b] : kArms) {
    if (IsWallBetween(pos + a, pos + b)) arms += arm;
  }
  // Ropes below and above give 1 + 4 = 5, which finds the straight picture turned by 90 degrees.
  const Joint* const joint = std::ranges::find(kJoints, arms, &Joint::arms);
  const bool isJoint = joint != std::end(kJoints);
  // Without a joint the old turn stays, which does not show because the picture is taken away.
  if (isJoint) Object().SetAngles({0, joint->aboutY, joint->aboutZ});
  spriteRenderer->SetSprite(isJoint && isVisibleForMansion ? this->*joint->picture : nullptr);
}

bool RopeConnectingItemView::IsWallBetween(SquarePos a, SquarePos b) const {
  return MyRopeManager::Instance->IsRopeBlockingBetween(a, b);
}

bool BreakableRopeConnectingItemView::IsWallBetween(SquarePos a, SquarePos b) const {
  return BreakableRopeManager::Instance->IsBreakableRopeBlockingBetween(a, b);
}

void RopeConnectingView::Describe(Description<RopeConnectingView>& type) {
  type.Field("connectorTemplate", &RopeConnectingView::pieceTemplate)
      .Field("connectorRoot", &RopeConnectingView::pieceRoot);
}

void RopeConnectorsHandler::Describe(Description<RopeConnectorsHandler>& type) {
  type.Field("view", &RopeConnectorsHandler::view);
}
