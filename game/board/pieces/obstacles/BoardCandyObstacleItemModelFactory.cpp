#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"

#include <limits>

#include "engine/objects/Log.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/pieces/obstacles/ObstacleModels.h"

namespace {

using enum ObstacleItemType;
using Model = BoardCandyObstacleItemModel;

constexpr int kForever = std::numeric_limits<int>::max();

constexpr std::pair<char, bool Model::*> kFlags[] = {
    {'S', &Model::isStaticObstacle},
    {'M', &Model::isMovableObstacle},
    {'W', &Model::isSwapableObstacle},
    {'A', &Model::allowSame},
    {'C', &Model::allowMultiColorBoosterSelection},
    {'R', &Model::blockRocket},
    {'D', &Model::hideDrop},
    {'K', &Model::hideChocoKulfi},
    {'H', &Model::haltAnimWhenNotPrior},
    {'F', &Model::haltDropAnim},
    {'B', &Model::enableCumulativeLayerOrderBL2TR},
    {'T', &Model::enableCumulativeLayerOrderTL2BR},
    {'P', &Model::allowBackCarpetSpread},
    {'V', &Model::ismovableOnTransporterObstacle},
};

template <class Family>
ObstacleModelPtr Make() {
  return std::make_shared<Family>();
}

struct Layer {
  ObstacleItemType type;
  ObstacleModelPtr (*make)();
  int durability;
  int priority;
  ObstacleItemType decreasedType;
  std::string_view flags;  // letters of kFlags
  float triggerDelay = Model::kUsualTriggerDelay;
};

constexpr Layer kLayers[] = {
    {ItemBlockPlaceholderEnum, Make<SquareGroupBlockPlaceholderObstacleModel>, 999999, 999999, None, "D"},
    {IceLayer1, Make<IceLayerObstacleModel>, 1, 11, None, "SACB"},
    {IceLayer2, Make<IceLayerObstacleModel>, 2, 12, IceLayer1, "SACB"},
    {IceLayer3, Make<IceLayerObstacleModel>, 3, 13, IceLayer2, "SACB"},
    {SimpleBox1, Make<SimpleBoxObstacleModel>, 1, 201, None, "DKBV"},
    {SimpleBox2, Make<SimpleBoxObstacleModel>, 2, 202, SimpleBox1, "DKBV"},
    {SimpleBox3, Make<SimpleBoxObstacleModel>, 3, 203, SimpleBox2, "DKBV"},
    {SimpleBox4, Make<SimpleBoxObstacleModel>, 4, 204, SimpleBox3, "DKBV"},
    {SimpleBox5, Make<SimpleBoxObstacleModel>, 5, 205, SimpleBox4, "DKBV"},
    {SimpleBox3B, Make<SimpleBoxObstacleModel>, 3, 203, SimpleBox2, "DKBV"},
    {SimpleBox4B, Make<SimpleBoxObstacleModel>, 4, 204, SimpleBox3, "DKBV"},
    {CrossRope1, Make<RopeTrapObstacleModel>, 1, 300, None, "ACFP"},
    {CrossRope2, Make<RopeTrapObstacleModel>, 2, 301, CrossRope1, "ACF"},
    {CrossRope1B, Make<RopeTrapObstacleModel>, 1, 300, None, "ACFP"},
    {CrossRope2B, Make<RopeTrapObstacleModel>, 2, 302, CrossRope1B, "ACF"},
    {WaterMelon1, Make<WaterMelonObstacleModel>, 1, 31, None, "MWRDV", 0.75f},
    {WaterMelon2, Make<WaterMelonObstacleModel>, 2, 32, WaterMelon1, "MWRDV", 0.75f},
    {WaterMelon3, Make<WaterMelonObstacleModel>, 2, 33, WaterMelon2, "MWRDV", 0.75f},
    {HoneyBee1, Make<HoneyBeeObstacleModel>, 1, 51, None, "DV", 0.65f},
    {HoneyBee2, Make<HoneyBeeObstacleModel>, 2, 52, HoneyBee1, "DV", 0.65f},
    {IceObstacleLayer1, Make<IceObstacleLayerObstacleModel>, 1, 61, None, "MACFBPV"},
    {IceObstacleLayer2, Make<IceObstacleLayerObstacleModel>, 2, 62, IceObstacleLayer1, "MACFBV"},
    {SunFlower1, Make<SunFlowerObstacleModel>, 2, 31, SunFlower2, "DHTV"},
    {SunFlower2, Make<SunFlowerObstacleModel>, 2, 32, SunFlower1, "DHTV"},
    {SunFlower3, Make<SunFlowerObstacleModel>, 2, 31, SunFlower3, "DHTV"},
    {PinkJelly1, Make<PinkJellyObstacleModel>, 1, 51, None, "KFV"},
    {PinkJelly2, Make<PinkJellyObstacleModel>, 2, 52, PinkJelly1, "KFV"},
    {PinkJelly3, Make<PinkJellyObstacleModel>, 3, 53, PinkJelly2, "DKV"},
    {PinkJelly4, Make<PinkJellyObstacleModel>, 4, 54, PinkJelly3, "DKV"},
    {PinkJelly5, Make<PinkJellyObstacleModel>, 5, 55, PinkJelly4, "DKV"},
    {PinkJelly6, Make<PinkJellyObstacleModel>, 6, 56, PinkJelly5, "DKV"},
    {WhiteCream1, Make<CreamCandyObstacleModel>, 1, 31, None, "MWDV"},
    {WhiteCream2, Make<CreamCandyObstacleModel>, 2, 32, WhiteCream1, "MWDV"},
    {YellowJelly1, Make<YellowJellyObstacleModel>, 1, 50, None, "DK"},
    {Ribbon1, Make<RibbonObstacleModel>, 1, 51, None, "D"},
    {Ribbon2, Make<RibbonObstacleModel>, 2, 52, Ribbon1, "D"},
    {Ribbon3, Make<RibbonObstacleModel>, 3, 53, Ribbon2, "D"},
    {Ribbon4, Make<RibbonObstacleModel>, 4, 54, Ribbon3, "D"},
    {YellowCream1, Make<CreamCandyObstacleModel>, 1, 31, None, "MWDV"},
    {YellowCream2, Make<CreamCandyObstacleModel>, 2, 32, YellowCream1, "MWDV"},
    {DiamondRing1, Make<CandyDiamondRingObstacleModel>, 1, 31, DiamondRing2, "DBV"},
    {DiamondRing2, Make<CandyDiamondRingObstacleModel>, 2, 32, DiamondRing1, "DBV"},
    {MoneyBankObstacle, Make<MoneyBankObstacleModel>, 1, 31, None, "MDV"},
    {ChestObstacle1, Make<BalanceChestObstacleModel>, 2, 31, ChestObstacle3, "DHTV"},
    {ChestObstacle2, Make<BalanceChestObstacleModel>, 2, 33, ChestObstacle1, "DHTV"},
    {ChestObstacle3, Make<BalanceChestObstacleModel>, 2, 32, ChestObstacle2, "DHTV"},
    {Tshirt1, Make<TshirtObstacleModel>, 1, 31, None, "MWDTV"},
    {Tshirt2, Make<TshirtObstacleModel>, 2, 32, Tshirt1, "MWDTV"},
    {LetterBoxCandy1, Make<LetterBoxObstacleModel>, kForever, 32, LetterBoxCandy2, "V"},
    {LetterBoxCandy2, Make<LetterBoxObstacleModel>, kForever, 32, LetterBoxCandy3, "V"},
    {LetterBoxCandy3, Make<LetterBoxObstacleModel>, kForever, 32, LetterBoxCandy1, "V"},
    {ChickenFlyBird1, Make<ChickenEggFlyObstacleModel>, 2, 256, ChickenFlyBird2, ""},
    {ChickenFlyBird2, Make<ChickenEggFlyObstacleModel1>, kForever, 101, ChickenFlyBird2, ""},
    {JarRedBug1, Make<JarRedBugObstacleModel>, 1, 31, None, "DTV"},
    {JarRedBug2, Make<JarRedBugObstacleModel>, 2, 31, JarRedBug1, "DTV"},
    {JarRedBug3, Make<JarRedBugObstacleModel>, 3, 31, JarRedBug2, "DTV"},
    {JarRedBug4, Make<JarRedBugObstacleModel>, 4, 31, JarRedBug3, "DTV"},
    {WoodenBox1, Make<WoodenBoxItemModel>, 1, 201, None, "DKBV"},
    {WoodenBox2, Make<WoodenBoxItemModel>, 2, 202, WoodenBox1, "DKBV"},
    {WoodenBox3, Make<WoodenBoxItemModel>, 3, 203, WoodenBox2, "DKBV"},
    {WoodenBox4, Make<WoodenBoxItemModel>, 4, 204, WoodenBox3, "DKBV"},
    {WoodenBox2B, Make<WoodenBoxItemModel>, 2, 202, WoodenBox1, "DKBV"},
    {WoodenBox3B, Make<WoodenBoxItemModel>, 3, 203, WoodenBox2B, "DKBV"},
    {WoodenBox4B, Make<WoodenBoxItemModel>, 4, 204, WoodenBox3B, "DKBV"},
    {PurpleChocolate1, Make<ChocolatePieceObstacleModel>, 1, 0, PurpleChocolate1, "MWV"},
    {IceLayer4, Make<IceLayerObstacleModel>, 2, 12, IceLayer1, "SACB"},
    {Clock1, Make<ClockObstacleModel>, 2, 31, Clock2, "DTV"},
    {Clock2, Make<ClockObstacleModel>, 1, 31, Clock2, "DTV"},
    {Clock3, Make<ClockObstacleModel>, 1, 31, Clock3, "DTV"},
    {Akhrot1, Make<AkhrotObstacleModel>, 1, 0, None, "V", 0},
    {Akhrot2, Make<AkhrotObstacleModel>, 2, 0, Akhrot1, "V", 0},
    {LeafAndTeddy1, Make<LeafAndTeddyItemModel>, 1, 201, None, "DKBV"},
    {LeafAndTeddy2, Make<LeafAndTeddyItemModel>, 2, 202, LeafAndTeddy1, "DKBV"},
    {LeafAndTeddy3, Make<LeafAndTeddyItemModel>, 3, 203, LeafAndTeddy2, "DKBV"},
    {CoinObstacle, Make<CoinObstacleModel>, 1, 31, None, "MWDV"},
};

}  // namespace

ObstacleModelPtr BoardCandyObstacleItemModelFactory::Create(ObstacleItemType obstacleItemType, SquarePos position) {
  const auto layer = std::ranges::find(kLayers, obstacleItemType, &Layer::type);
  if (layer == std::end(kLayers)) {
    Log::Error("Found null model for item type ", EnumName(obstacleItemType));
    return nullptr;
  }
  ObstacleModelPtr model = layer->make();
  model->type = layer->type;
  model->durability = layer->durability;
  model->priority = layer->priority;
  model->decreasedType = layer->decreasedType;
  model->triggerDelay = layer->triggerDelay;
  model->position = position;
  for (const auto& [letter, flag] : kFlags) (*model).*flag = layer->flags.find(letter) != std::string_view::npos;

  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (square && IsBetween(obstacleItemType, Clock1, Clock3)) model->rotationValue = square->rotationValue;
  return model;
}
