#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"

#include "game/board/core/kinds/KindRange.h"

namespace {

using enum ObstacleItemType;
using Goal = Match3TargetItemEnum;

struct Family {
  ObstacleItemType first;
  ObstacleItemType last;
  Goal goal;
};

constexpr Family kFamilies[] = {
    {IceLayer1, IceLayer3, Goal::IceLayer},
    {SimpleBox1, SimpleBox4B, Goal::SimpleBox},
    {CrossRope1, CrossRope2B, Goal::CrossRope},
    {WaterMelon1, WaterMelon3, Goal::WaterMelon},
    {HoneyBee1, HoneyBee2, Goal::HoneyBee},
    {IceObstacleLayer1, IceObstacleLayer2, Goal::IceCubeLayer},
    {SunFlower1, SunFlower3, Goal::SunFlower},
    {PinkJelly1, PinkJelly6, Goal::PinkJelly},
    {WhiteCream1, WhiteCream2, Goal::WhiteCream},
    {YellowJelly1, YellowJelly1, Goal::YellowJelly},
    {BackCarpet, BackCarpet, Goal::BackCarpet},
    {YellowCream1, YellowCream2, Goal::YellowCream},
    {DiamondRing1, DiamondRing2, Goal::DiamondRing},
    {Tshirt1, Tshirt2, Goal::Tshirt},
    {LetterBoxCandy1, LetterBoxCandy3, Goal::LetterBox},
    {JarRedBug1, JarRedBug5, Goal::JarRedBug},
    {WoodenBox1, WoodenBox4B, Goal::WoodenBox},
    {PurpleChocolate1, PurpleChocolate1, Goal::PurpleChocolate},
    {IceLayer4, IceLayer4, Goal::IceLayer2},
    {Clock1, Clock3, Goal::Clock},
    {Akhrot1, Akhrot2, Goal::Akhrot},
    {CoinObstacle, CoinObstacle, Goal::CoinObstacle},
};

}  // namespace

namespace BoardCandyObstacleItemTypeExtension {

ObstacleItemType GetBaseItemObstacleType(ObstacleItemType type) {
  return type == None ? None : ObstacleItemType(int(type) / 10 * 10 + 1);
}

bool CheckIsBreakableRope(ObstacleItemType type) { return IsBetween(type, BreakableRopeLeft, BreakableRopeDown); }
bool CheckIsRope(ObstacleItemType type) { return IsBetween(type, RopeLeft, RopeDown); }
bool CheckIsTransporterObstacle(ObstacleItemType type) {
  return IsBetween(type, TransporterObstacleUp, TransporterObstacleLeft);
}
bool CheckIsIceLayer(ObstacleItemType type) { return IsBetween(type, IceLayer1, IceLayer3) || type == IceLayer4; }
bool CheckIsJelly(ObstacleItemType type) { return IsBetween(type, PinkJelly1, PinkJelly6); }
bool CheckIsRibbon(ObstacleItemType type) { return IsBetween(type, Ribbon1, Ribbon4); }

Goal GetTargetTypeForObstacle(ObstacleItemType type) {
  for (const Family& family : kFamilies) {
    if (IsBetween(type, family.first, family.last)) return family.goal;
  }
  return Goal::None;
}

}  // namespace BoardCandyObstacleItemTypeExtension
