#include "game/board/pieces/obstacles/ObstacleFamilies.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/ObstacleModels.h"

namespace {

using enum ObstacleItemType;
using enum ObstacleFamilies::Trait;
using Goal = Match3TargetItemEnum;

constexpr int kEndlessDurability = std::numeric_limits<int>::max();

template <class Family>
ObstacleModelPtr Make() {
  return std::make_shared<Family>();
}

// A layer consists of its type, the hits until the obstacle is gone, its priority on the square, the type that a hit
// leaves, the propeller's score, and traits of its own. Propellers fly to the highest score. It is multiplied by 300 if
// an open goal needs the obstacle.
constexpr ObstacleFamily kFamilies[] = {
    {.look = "blockPlaceholderTemplate",
     .makeModel = Make<SquareGroupBlockPlaceholderObstacleModel>,
     .traits = HidesPiece,
     .layers = {{ItemBlockPlaceholderEnum, 999999, 999999, None}}},

    {.goal = Goal::IceLayer,
     .goalPicture = "goal/ice",
     .makeModel = Make<IceLayerObstacleModel>,
     .traits = StaysBehind | AllowsSame | AllowsMultiColor | SortedFromBottom | HoldsArea | HintsCountHits,
     .layers = {{IceLayer1, 1, 11, None, 31}, {IceLayer2, 2, 12, IceLayer1, 30}, {IceLayer3, 3, 13, IceLayer2, 29}}},

    {.goal = Goal::IceLayer2,
     .goalPicture = "goal/ice",
     .makeModel = Make<IceLayerObstacleModel>,
     .traits = StaysBehind | AllowsSame | AllowsMultiColor | SortedFromBottom,
     .layers = {{IceLayer4, 2, 12, IceLayer1}}},

    {.goal = Goal::SimpleBox,
     .goalPicture = "block/crate-1",
     .look = "simpleBoxObstacleTemplate",
     .lookOverPowerUp = "simpleBoxPowerUpObstacleTemplate",
     .makeModel = Make<SimpleBoxObstacleModel>,
     .traits = HidesPiece | HidesLolly | SortedFromBottom | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits,
     .layers = {{SimpleBox1, 1, 201, None, 74},
                {SimpleBox2, 2, 202, SimpleBox1, 73},
                {SimpleBox3, 3, 203, SimpleBox2, 72},
                {SimpleBox3B, 3, 203, SimpleBox2, 72},
                {SimpleBox4, 4, 204, SimpleBox3, 71},
                {SimpleBox4B, 4, 204, SimpleBox3, 71},
                {SimpleBox5, 5, 205, SimpleBox4, 70}}},

    {.goal = Goal::CrossRope,
     .goalPicture = "goal/cord",
     .look = "CrossRopeObstacleTemplate",
     .secondLook = "CrossRopeObstacleTemplateB",
     .makeModel = Make<RopeTrapObstacleModel>,
     .traits = AllowsSame | AllowsMultiColor | HaltsPiece | FliesToGoal | HoldsArea,
     .layers = {{CrossRope1, 1, 300, None, 151, AllowsCarpet},
                {CrossRope1B, 1, 300, None, 151, AllowsCarpet | SecondLook},
                {CrossRope2, 2, 301, CrossRope1, 150},
                {CrossRope2B, 2, 302, CrossRope1B, 150, SecondLook}}},

    {.goal = Goal::WaterMelon,
     .goalPicture = "block/melon",
     .look = "waterMelonObstacleTemplate",
     .makeModel = Make<WaterMelonObstacleModel>,
     .traits = Movable | Swapable | BlocksRocket | HidesPiece | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits |
               GrowsFromGenerator | ShownOnSpawner,
     .triggerDelay = 0.75f,
     .layers = {{WaterMelon1, 1, 31, None, 92},
                {WaterMelon2, 2, 32, WaterMelon1, 91},
                {WaterMelon3, 2, 33, WaterMelon2, 90}}},

    {.goal = Goal::HoneyBee,
     .goalPicture = "goal/bee",
     .look = "honeyBeeObstacleTemplate",
     .makeModel = Make<HoneyBeeObstacleModel>,
     .traits = HidesPiece | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits,
     .triggerDelay = 0.65f,
     .layers = {{HoneyBee1, 1, 51, None, 181}, {HoneyBee2, 2, 52, HoneyBee1, 180}}},

    {.goal = Goal::IceCubeLayer,
     .goalPicture = "goal/icecube",
     .look = "IceObstacleLayerObstacleTemplate",
     .makeModel = Make<IceObstacleLayerObstacleModel>,
     .traits = Movable | AllowsSame | AllowsMultiColor | HaltsPiece | SortedFromBottom | RidesBelts | FliesToGoal |
               HoldsArea | HintsCountHits | ShownOnSpawner,
     .layers = {{IceObstacleLayer1, 1, 61, None, 121, AllowsCarpet},
                {IceObstacleLayer2, 2, 62, IceObstacleLayer1, 120}}},

    {.goal = Goal::SunFlower,
     .goalPicture = "part/sunflower",
     .look = "SunFlowerSingleObstacleTemplate",
     .makeModel = Make<SunFlowerObstacleModel>,
     .traits = HidesPiece | HaltsWhenCovered | SortedFromTop | RidesBelts | NeverLeaves,
     .layers = {{SunFlower1, 2, 31, SunFlower2, 400, Undrawn},
                {SunFlower2, 2, 32, SunFlower1, 400, Undrawn},
                {SunFlower3, 2, 31, SunFlower3, 400}}},

    {.goal = Goal::PinkJelly,
     .goalPicture = "block/pinkjelly-3",
     .look = "PinkJellyObstacleTemplate",
     .makeModel = Make<PinkJellyObstacleModel>,
     .traits = HidesLolly | RidesBelts | HoldsArea | HintsCountHits,
     .layers = {{PinkJelly1, 1, 51, None, 55, HaltsPiece},
                {PinkJelly2, 2, 52, PinkJelly1, 54, HaltsPiece},
                {PinkJelly3, 3, 53, PinkJelly2, 53, HidesPiece},
                {PinkJelly4, 4, 54, PinkJelly3, 52, HidesPiece},
                {PinkJelly5, 5, 55, PinkJelly4, 51, HidesPiece},
                {PinkJelly6, 6, 56, PinkJelly5, 50, HidesPiece}}},

    {.goal = Goal::WhiteCream,
     .goalPicture = "block/cream",
     .look = "CreamObstacleTemplate",
     .makeModel = Make<CreamCandyObstacleModel>,
     .traits = Movable | Swapable | HidesPiece | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits |
               GrowsFromGenerator | ShownOnSpawner,
     .layers = {{WhiteCream1, 1, 31, None, 301}, {WhiteCream2, 2, 32, WhiteCream1, 300}}},

    {.goal = Goal::YellowJelly,
     .goalPicture = "goal/lemonjelly",
     .look = "jamObstacleTemplate",
     .makeModel = Make<YellowJellyObstacleModel>,
     .traits = HidesPiece | HidesLolly | FliesToGoal | HoldsArea,
     .layers = {{YellowJelly1, 1, 50, None, 250}}},

    {.goal = Goal::BackCarpet, .goalPicture = "goal/carpet", .traits = CountedElsewhere, .layers = {{BackCarpet}}},

    {.look = "RibbonObstacleTemplate",
     .makeModel = Make<RibbonObstacleModel>,
     .traits = HidesPiece,
     .layers = {{Ribbon1, 1, 51, None, 223},
                {Ribbon2, 2, 52, Ribbon1, 222},
                {Ribbon3, 3, 53, Ribbon2, 221},
                {Ribbon4, 4, 54, Ribbon3, 220}}},

    {.goal = Goal::YellowCream,
     .goalPicture = "block/custard-1",
     .look = "CreamObstacleTemplate",
     .makeModel = Make<CreamCandyObstacleModel>,
     .traits = Movable | Swapable | HidesPiece | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits |
               GrowsFromGenerator | ShownOnSpawner,
     .layers = {{YellowCream1, 1, 31, None, 302}, {YellowCream2, 2, 32, YellowCream1, 300}}},

    {.goal = Goal::DiamondRing,
     .goalPicture = "part/ring",
     .look = "DiamondRingObstacleTemplate",
     .makeModel = Make<CandyDiamondRingObstacleModel>,
     .traits = HidesPiece | SortedFromBottom | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits,
     .layers = {{DiamondRing1, 1, 31, DiamondRing2, 621}, {DiamondRing2, 2, 32, DiamondRing1, 620}}},

    {.look = "MoneyBankObstacleTemplate",
     .makeModel = Make<MoneyBankObstacleModel>,
     .traits = Movable | HidesPiece | RidesBelts | GrowsFromGenerator | ShownOnSpawner | PaysCoins,
     .layers = {{MoneyBankObstacle, 1, 31, None, 1000}}},

    {.look = "ChestObstacleTemplate",
     .makeModel = Make<BalanceChestObstacleModel>,
     .traits = HidesPiece | HaltsWhenCovered | SortedFromTop | RidesBelts | PaysCoins | NeverLeaves,
     .layers = {{ChestObstacle1, 2, 31, ChestObstacle3, 1000},
                {ChestObstacle2, 2, 33, ChestObstacle1},
                {ChestObstacle3, 2, 32, ChestObstacle2}}},

    {.goal = Goal::Tshirt,
     .goalPicture = "block/shirt-1",
     .look = "TshirtObstacleTemplate",
     .makeModel = Make<TshirtObstacleModel>,
     .traits = Movable | Swapable | HidesPiece | SortedFromTop | RidesBelts | FliesToGoal | HoldsArea | HintsCountHits |
               ShownOnSpawner,
     .layers = {{Tshirt1, 1, 31, None, 231}, {Tshirt2, 2, 32, Tshirt1, 230}}},

    {.goal = Goal::LetterBox,
     .goalPicture = "part/letter",
     .look = "LetterBoxObstacleTemplate",
     .makeModel = Make<LetterBoxObstacleModel>,
     .traits = RidesBelts | AnyLayerCounts | NeverLeaves,
     .layers = {{LetterBoxCandy1, kEndlessDurability, 32, LetterBoxCandy2, 250},
                {LetterBoxCandy2, kEndlessDurability, 32, LetterBoxCandy3},
                {LetterBoxCandy3, kEndlessDurability, 32, LetterBoxCandy1}}},

    {.look = "ChickenFlyTemplate",
     .makeModel = Make<ChickenEggFlyObstacleModel>,
     .layers = {{ChickenFlyBird1, 2, 256, ChickenFlyBird2, 500000}}},

    {.look = "ChickenFlyTemplate",
     .makeModel = Make<ChickenEggFlyObstacleModel1>,
     .layers = {{ChickenFlyBird2, kEndlessDurability, 101, ChickenFlyBird2}}},

    {.goal = Goal::JarRedBug,
     .goalPicture = "part/ladybird",
     .look = "JarRedBugTemplate",
     .makeModel = Make<JarRedBugObstacleModel>,
     .traits = HidesPiece | SortedFromTop | RidesBelts | CountedElsewhere | HoldsArea,
     .layers = {{JarRedBug1, 1, 31, None, 350},
                {JarRedBug2, 2, 31, JarRedBug1, 350},
                {JarRedBug3, 3, 31, JarRedBug2, 350},
                {JarRedBug4, 4, 31, JarRedBug3, 350},
                {JarRedBug5, 0, 0, None, 350}}},

    {.goal = Goal::WoodenBox,
     .goalPicture = "block/toybox-1",
     .look = "WoodenBoxTemplate",
     .secondLook = "WoodenBoxMirreredTemplate",
     .makeModel = Make<WoodenBoxItemModel>,
     .traits = HidesPiece | HidesLolly | SortedFromBottom | RidesBelts | AnyLayerCounts | HoldsArea | HintsCountHits,
     .layers = {{WoodenBox1, 1, 201, None, 501},
                {WoodenBox2, 2, 202, WoodenBox1, 502},
                {WoodenBox2B, 2, 202, WoodenBox1, 502, SecondLook},
                {WoodenBox3, 3, 203, WoodenBox2, 503},
                {WoodenBox3B, 3, 203, WoodenBox2B, 503, SecondLook},
                {WoodenBox4, 4, 204, WoodenBox3, 504},
                {WoodenBox4B, 4, 204, WoodenBox3B, 504, SecondLook}}},

    {.goal = Goal::PurpleChocolate,
     .goalPicture = "block/chocolate",
     .look = "ChocolatePieceTemplate",
     .makeModel = Make<ChocolatePieceObstacleModel>,
     .traits = Movable | Swapable | RidesBelts | FliesToGoal | HoldsArea,
     .layers = {{PurpleChocolate1, 1, 0, PurpleChocolate1, 30}}},

    {.goal = Goal::Clock,
     .goalPicture = "block/clock-1",
     .look = "ClockTemplate",
     .makeModel = Make<ClockObstacleModel>,
     .traits = HidesPiece | SortedFromTop | RidesBelts | AnyLayerCounts | NeverLeaves,
     .layers = {{Clock1, 2, 31, Clock2, 121}, {Clock2, 1, 31, Clock2, 121}, {Clock3, 1, 31, Clock3, 121}}},

    {.goal = Goal::Akhrot,
     .goalPicture = "block/walnut-1",
     .look = "AkhrotTemplate",
     .makeModel = Make<AkhrotObstacleModel>,
     .traits = RidesBelts | FliesToGoal | AnyLayerCounts | HoldsArea,
     .triggerDelay = 0,
     .layers = {{Akhrot1, 1, 0, None, 500}, {Akhrot2, 2, 0, Akhrot1, 500}}},

    {.look = "LeafAndTeddyTemplate",
     .makeModel = Make<LeafAndTeddyItemModel>,
     .traits = HidesPiece | HidesLolly | SortedFromBottom | RidesBelts,
     .layers = {{LeafAndTeddy1, 1, 201, None, 500},
                {LeafAndTeddy2, 2, 202, LeafAndTeddy1, 500},
                {LeafAndTeddy3, 3, 203, LeafAndTeddy2, 500}}},

    {.goal = Goal::CoinObstacle,
     .goalPicture = "item/coin",
     .look = "CoinObstacleTemplate",
     .makeModel = Make<CoinObstacleModel>,
     .traits =
         Movable | Swapable | HidesPiece | RidesBelts | HoldsArea | HintsCountHits | GrowsFromGenerator | PaysCoins,
     .layers = {{CoinObstacle, 1, 31, None, 301}}},
};

struct Place {
  const ObstacleFamily* family = nullptr;
  const ObstacleLayer* layer = nullptr;
};

Place PlaceOf(ObstacleItemType type) {
  static const auto kPlaces = [] {
    std::unordered_map<ObstacleItemType, Place> places;
    for (const ObstacleFamily& family : kFamilies) {
      for (const ObstacleLayer& layer : ObstacleFamilies::LayersOf(family)) places[layer.type] = {&family, &layer};
    }
    return places;
  }();
  const auto found = kPlaces.find(type);
  return found == kPlaces.end() ? Place() : found->second;
}

}  // namespace

std::span<const ObstacleFamily> ObstacleFamilies::All() { return kFamilies; }

const ObstacleFamily* ObstacleFamilies::Of(ObstacleItemType type) { return PlaceOf(type).family; }

const ObstacleLayer* ObstacleFamilies::LayerOf(ObstacleItemType type) { return PlaceOf(type).layer; }

const ObstacleFamily* ObstacleFamilies::OfGoal(Match3TargetItemEnum goal) {
  const auto* const found = std::ranges::find(kFamilies, goal, &ObstacleFamily::goal);
  return goal == Goal::None || found == std::end(kFamilies) ? nullptr : found;
}

std::span<const ObstacleLayer> ObstacleFamilies::LayersOf(const ObstacleFamily& family) {
  const auto* const end = std::ranges::find(family.layers, None, &ObstacleLayer::type);
  return {family.layers, end};
}

bool ObstacleFamilies::Has(ObstacleItemType type, Trait trait) {
  const auto [family, layer] = PlaceOf(type);
  return family && ((family->traits | layer->traits) & trait) != 0;
}
