#include "game/board/core/level/AllBoardManagers.h"

#include "game/board/core/level/BoardManager.h"

namespace {

constexpr std::string_view kClearing[] = {
    "MyMatch3BoosterManager",
    "MyBoardManager",
    "DropCandyItemContainerController",
    "MyChocoKulfiManager",
    "BoardCandyObstacleItemHandler",
    "SquareGroupBlockManager",
    "Match3MyTargetItemManager",
    "BoardAnimationTrackMaster",
    "GameplayCandyHintsManager",
    "MyPowerBoostHandler",
    "Match3GameplayStateManager",
    "MyMatch3ItemSpawnController",
    "BreakableRopeManager",
    "JarRedBugManager",
    "TransporterObstacleManager",
    "MyRopeManager",
    "ChickenEggFlyManager",
    "BalloonManager",
    "IceFreezerBlockManager",
    "Match3TutorialController",
    "MyBoardRearrangeController",
    "YellowJellyManager",
    "CandyDiamondRingManager",
    "BalanceChestManager",
    "BackCarpetClothManager",
    "Match3AIAutoPlayer",
    "Match3LogManager",
    "Match3BoardGravityController",
    "Match3UserControls",
};

constexpr std::string_view kInitialising[] = {
    "MyMatch3BoosterManager",
    "MyBoardManager",
    "DropCandyItemManager",
    "BoardCandyObstacleItemHandler",
    "MyChocoKulfiManager",
    "SquareGroupBlockManager",
    "Match3MyTargetItemManager",
    "Match3LimitsDataManager",
    "MyMatch3ItemSpawnController",
    "LetterBoxManager",
    "BreakableRopeManager",
    "TransporterObstacleManager",
    "MyRopeManager",
    "BalloonManager",
    "IceFreezerBlockManager",
    "GameplayCandyHintsManager",
    "Match3TutorialController",
    "YellowJellyManager",
    "CandyDiamondRingManager",
    "BalanceChestManager",
    "BackCarpetClothManager",
    "Match3AIAutoPlayer",
    "Match3LogManager",
    "Match3BoardGravityController",
    "Match3UserControls",
};

constexpr std::string_view kAfterAMove[] = {
    "MyMatch3BoosterManager", "YellowJellyManager",         "CandyDiamondRingManager",    "BalanceChestManager",
    "Match3LogManager",       "Match3MusicController",      "LetterBoxManager",           "BalloonManager",
    "IceFreezerBlockManager", "TransporterObstacleManager", "Match3GameplayStateManager",
};

template <class Call>
void ForEach(std::span<const std::string_view> order, Call call) {
  for (const std::string_view name : order) {
    if (BoardManagerBase* const manager = BoardManagerBase::Find(name)) call(*manager);
  }
}

}  // namespace

void AllBoardManagers::Clear() {
  ForEach(kClearing, [](BoardManagerBase& manager) { manager.Clear(); });
}

void AllBoardManagers::InitLevel(CandyLevelModelData& level) {
  ForEach(kInitialising, [&](BoardManagerBase& manager) { manager.InitLevel(level); });
}

void AllBoardManagers::RegisterMove() {
  ForEach(kAfterAMove, [](BoardManagerBase& manager) { manager.RegisterMove(); });
}
