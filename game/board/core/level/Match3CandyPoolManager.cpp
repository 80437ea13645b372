/*
 * Counts what a level contains and sizes the pool's bins to match. Prepare registers the bins
 * listed in poolDict, counts squares and obstacles, and then refills one bin after another. The
 * counts stay in obstacleAmounts, which the two public particle functions read, so those give
 * useful results only after Prepare has run for the level.
 */
#include "game/board/core/level/Match3CandyPoolManager.h"

#include "engine/files/Assets.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/shell/screens/device/DeviceQualityHandler.h"

REGISTER(Match3CandyPoolManager);

namespace {

using enum ObstacleItemType;

// Upper limits for the copies in a bin. Prepare picks one of the two by the quality of the device.
struct BinSize {
  int normal;
  int lowQuality;
};

constexpr BinSize kLarge{50, 25};
constexpr BinSize kSmall{10, 5};
constexpr BinSize kTiny{5, 2};
constexpr int kMaxRopeParticles = 10;

// One row of the table below. The family is the key under which Prepare has counted the obstacles,
// so particles and sounds of one obstacle can have separate rows with separate limits.
struct ObstacleBin {
  ObstacleItemType family;
  std::string_view name;
  BinSize size;
  // Rows without an earlier name use the same name in both kinds of scene.
  std::string_view earlierName = name;
};

// If the same bin is listed twice, the later row decides how many copies it gets.
constexpr ObstacleBin kObstacleBins[] = {
    {IceLayer1, "IceParticle", kLarge},
    {SimpleBox1, "SimpleBoxParticle", kLarge, "BoxParticle"},
    {CrossRope1, "CrossRopeParticle", kLarge},
    {CrossRope1B, "CrossRopeParticle", kLarge},
    {WaterMelon1, "WaterMelonParticle", kLarge},
    {PinkJelly1, "PinkJellyParticle", kLarge},
    {WhiteCream1, "CreamParticle", kLarge},
    {CoinObstacle, "CoinParticle", kLarge},
    {IceObstacleLayer1, "IceObstacleLayerParticle", kLarge},
    {YellowJelly1, "YellowJellyParticle", kSmall},
    {Ribbon1, "RibbonParticle", kLarge},
    {YellowCream1, "CreamParticle", kLarge},
    {MoneyBankObstacle, "MoneyBankParticle", kSmall, "PiggyBankParticle"},
    {Tshirt1, "TshirtParticle", kSmall},
    {IceLayer1, "IceDestroy1Audio", kSmall},
    {IceLayer1, "IceDestroy2Audio", kSmall},
    {SimpleBox1, "SimpleBoxDestroy1Audio", kSmall},
    {SimpleBox1, "SimpleBoxDestroy2Audio", kSmall},
    {CrossRope1, "RopeDestroyAudio", kSmall, "CrossRopeDestroyAudio"},
    {CrossRope1B, "RopeDestroyAudio", kSmall, "CrossRopeDestroyAudio"},
    {HoneyBee1, "HoneyBee1Audio", kSmall, "HoneyBeeDestroy1Audio"},
    {HoneyBee1, "HoneyBee2Audio", kSmall, "HoneyBeeDestroy2Audio"},
    {WaterMelon1, "WaterMelonDestroy1Audio", kSmall},
    {WaterMelon1, "WaterMelonDestroy2Audio", kSmall},
    {PinkJelly1, "PinkJellyDestroyAudio", kSmall},
    {WhiteCream1, "IceDestroy1Audio", kSmall, "CreamDestroy1Audio"},
    {IceObstacleLayer1, "IceLayerDestroyAudio", kSmall, "IceObstacleLayerDestroyAudio"},
    {YellowJelly1, "YellowJellyCupsDestroyAudio", kTiny, "YellowJellyDestroyAudio"},
    {SunFlower1, "SunFlowerAudio", kTiny},
    {Ribbon1, "RibbonDestroyAudio", kSmall},
};

void Refill(std::string_view name, int count) {
  const RecycleBinPtr bin = GarbageBoy::RecycleBinForSceneObjectName(name);
  if (!bin) return;
  bin->ClearTrashesOfBin(true);
  bin->instancesCountToPreallocate = count;
  bin->ini();
}

}  // namespace

void Match3CandyPoolManager::Describe(Description<Match3CandyPoolManager>& type) {
  type.Field("poolDict", &Match3CandyPoolManager::poolDict).Inject(&Match3CandyPoolManager::m_deviceQualityController);
}

void Match3CandyPoolManager::Prepare(const CandyLevelData& level, Names names) {
  obstacleAmounts.clear();
  // If a template can't be loaded, no bin is refilled and the counts stay empty.
  if (!RegisterBins()) return;
  int squares = 0;
  for (const MyBoardItemSquareData& square : level.squaresItem) {
    if (square.squareType == SquareEnum::None) continue;
    ++squares;
    for (const BoardCandyObstacleItemData& obstacle : square.obstaclesItemData) {
      // Counting by base type lets one row of the table cover all obstacle types that share that
      // base.
      ++obstacleAmounts[BoardCandyObstacleItemTypeExtension::GetBaseItemObstacleType(obstacle.obstacleType)];
    }
  }
  const bool earlier = names == Names::Earlier;
  // These bins get one copy for each square that isn't None, without a limit: 64 for a full board
  // of 8 by 8.
  for (const char* const name : {earlier ? "ColorDrop" : "SimpleColorDrop", "Container", "SquareHighlightAnimation"})
    Refill(name, squares);
  for (const ObstacleBin& bin : kObstacleBins) {
    const int most = m_deviceQualityController->IsLowQuality() ? bin.size.lowQuality : bin.size.normal;
    InitilizeObstacleParticlePool(bin.family, earlier ? bin.earlierName : bin.name, most);
  }
  InitilizeBreakableRopeParticlePool();
}

// Stops at the first template that can't be loaded. Bins registered before it stay registered.
bool Match3CandyPoolManager::RegisterBins() const {
  for (const auto& [path, config] : poolDict) {
    const TemplatePtr source = Assets::Load<Template>(path);
    if (!source) {
      Fault::Report("poolDict: no template " + path);
      return false;
    }
    // This runs for each level, so templates that already have a bin are skipped.
    if (!GarbageBoy::RecycleBinForSceneObject(source))
      GarbageBoy::ManageRecycleBin(GarbageBoyRecycleBin::For(source, config));
  }
  return true;
}

void Match3CandyPoolManager::InitilizeObstacleParticlePool(ObstacleItemType obstacletype,
                                                           std::string_view recylebinName, int maxAmount) {
  // With 40 obstacles counted under IceLayer1 and the kLarge limits, this gives 40 on a normal
  // device and 25 on a low-quality one.
  const int count = std::min(obstacleAmounts[obstacletype], maxAmount);
  if (const RecycleBinPtr bin = GarbageBoy::RecycleBinForSceneObjectName(recylebinName)) {
    // Set to the limit, not to the count, so it doesn't depend on how many obstacles this level
    // has. It has to come before Refill, which sets up the bin again.
    bin->instancesToMaintainInPool = maxAmount;
    // Runs for a count of zero too, so a bin filled for an earlier level is reset when this level
    // lacks the obstacle.
    Refill(recylebinName, count);
  } else if (count > 0) {
    // A missing bin is worth a message only if the level contains its obstacle.
    Log::Info("InitilizeObstacleParticlePool :: Missing Particles", recylebinName);
  }
}

void Match3CandyPoolManager::InitilizeBreakableRopeParticlePool() {
  // The count doesn't tell horizontal ropes from vertical ones, so both bins get the full number:
  // 4 ropes give 4 copies in each, and 15 give 10.
  const int count = std::min(obstacleAmounts[BreakableRopeLeft], kMaxRopeParticles);
  if (count <= 0) return;
  Refill("BreakableRopeParticlesHorizontal", count);
  Refill("BreakableRopeParticlesVertical", count);
}
