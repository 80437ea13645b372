/*
 * Picks a level number, finds the data for it and turns the data into a running board. Each load
 * goes through Build, which clears the old level and creates the new model, and then through
 * InitMatch3LevelData, which starts the board's managers on that model. The data and the model
 * stay in members, so a level can be restarted without finding it again, until
 * DisposeMatch3LevelData frees them. The catalogue gives difficulties and level lists. The random
 * levels that follow the last regular one are kept in randomLevelNumbers and stored in a record.
 */
#include "game/board/core/level/MyCandyLevelMaster.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/board/core/areas/MultiBoardMaskHandler.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/AllBoardManagers.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/level/CandyLevelModelFactory.h"
#include "game/board/core/level/I_EnumerableExtensionsProvider.h"
#include "game/board/core/level/Match3CandyPoolManager.h"
#include "game/board/core/source/LevelLoadFromJsonHandler.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/CandyLevelNameView.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/records/KovrinRandomLevelsData.h"
#include "game/core/store/DataManager.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(MyCandyLevelMaster);

namespace {

constexpr char kRandomLevelsRecord[] = "RandomLevels";
// The greatest length of randomLevelNumbers, including the level that is played next.
constexpr size_t kRecentRandomLevels = 5;
constexpr int kUsualMaxLevel = 100;
constexpr int kDefaultRandomMargin = 50;

// Returns the generated level. If there is none, returns a full board on which one colour must be collected.
std::shared_ptr<CandyLevelData> OrPlainLevel(std::shared_ptr<CandyLevelData> generated) {
  constexpr int kSide = 8;
  constexpr int kMoves = 25;
  constexpr int kCandies = 25;
  if (generated) return generated;
  auto level = std::make_shared<CandyLevelData>();
  level->boardWidth = level->boardHeight = kSide;
  level->totalMoves = kMoves;
  level->numberOfDrop = DropCandyItemSet::RandomSet();
  // The goal is drawn from the level's own set of colours, so its candies can fall. The cast
  // relies on a colour having the same numeric value in both enums.
  level->targetItems = {{Match3TargetItemEnum(level->numberOfDrop.GetRandomDropTypes(1).front()), kCandies}};
  for (int row = 0; row < kSide; ++row) {
    // Only the row with the highest y, here 7, spawns new pieces.
    for (int col = 0; col < kSide; ++col)
      level->squaresItem.push_back({.x = col, .y = row, .squareType = SquareEnum::Base, .spawn = row == kSide - 1});
  }
  level->SetAllBaseBoard();
  return level;
}

}  // namespace

void MyCandyLevelMaster::Describe(Description<MyCandyLevelMaster>& type) {
  type.Inject(&MyCandyLevelMaster::_gameConfigurationManager).Inject(&MyCandyLevelMaster::_dataManager);
}

int MyCandyLevelMaster::GetLevelNumberToLoad() {
  if (UnlockPort::Get().IsCurrentLevelTip()) return UnlockPort::Get().GetTipLevel();
  return IsLevelRandom() ? GetRandomLevelNumber() : LevelProgressPort::Get().GetLevel();
}

bool MyCandyLevelMaster::IsLevelRandom() const {
  // With a maximum of 100, level 100 is still a regular one, and 101 is the first to be replaced
  // by a random level.
  return LevelProgressPort::Get().GetLevel() > GetMaxLevelCount(LevelType::MainUser);
}

int MyCandyLevelMaster::GetMaxLevelCount(LevelType type) const {
  // The number of main levels is a setting and doesn't come from the catalogue. Event levels count
  // as zero, and the remaining types get the size of the QATeam list.
  if (type == LevelType::MainUser) return _gameConfigurationManager->GetIntConfiguration("MaxLevel", kUsualMaxLevel);
  const auto checked = levelMap.candyLevelMap.find(LevelType::QATeam);
  return type == LevelType::Event || checked == levelMap.candyLevelMap.end()
             ? 0
             : int(checked->second.candyLevelMap.size());
}

MyCandyLevelMaster::LevelData MyCandyLevelMaster::GetLevelData(int levelNo, LevelType) const {
  if (LevelLoadFromJsonHandler* const downloads = LevelLoadFromJsonHandler::instance) {
    if (LevelData downloaded = downloads->GetLevel(levelNo)) return downloaded;
  }
  const auto cached = CachedLevels.find(levelNo);
  // The pointer is checked as well as the key, because PreCacheLevels leaves a null entry behind
  // when a level can't be loaded. Such a level is then looked up again here.
  return cached != CachedLevels.end() && cached->second ? cached->second : LoadLevelFromScriptable::GetLevel(levelNo);
}

std::vector<Match3DropTargetItemData> MyCandyLevelMaster::GetTargetsFor(int levelNo, LevelType type) const {
  const LevelData data = GetLevelData(levelNo, type);
  return data ? data->targetItems : std::vector<Match3DropTargetItemData>();
}

bool MyCandyLevelMaster::IsBoosterDisabled(Match3BoosterType boosterType, int levelNo, LevelType levelType) const {
  const LevelData data = GetLevelData(levelNo, levelType);
  if (!data) {
    Log::Error("Its nulllllll");
    return true;
  }
  Log::Info("Disable BoosterTypes:: ", data->disabledBoosterTypes.size());
  return std::ranges::count(data->disabledBoosterTypes, boosterType) > 0;
}

// A level without data gives true, because IsBoosterDisabled does so for each booster.
bool MyCandyLevelMaster::IsAnyBoosterDisabled(int levelNo, LevelType levelType) const {
  using enum Match3BoosterType;
  return std::ranges::any_of(std::array{MultiColorBooster, BombAndRocket, DoublePropellers},
                             [&](Match3BoosterType booster) { return IsBoosterDisabled(booster, levelNo, levelType); });
}

// A bonus level is one with CoinObstacle among its goals. A level without data has no goals, so it
// isn't one.
bool MyCandyLevelMaster::IsBonusLevel(int level) const {
  return std::ranges::count(GetTargetsFor(level), Match3TargetItemEnum::CoinObstacle, &Match3DropTargetItemData::type) >
         0;
}

void MyCandyLevelMaster::OnLevelComplete() {
  if (!IsLevelRandom()) return;
  // The oldest entry goes before the draw. With five entries, the new level therefore differs from
  // the four latest, but may be the one just dropped.
  if (randomLevelNumbers.size() >= kRecentRandomLevels) randomLevelNumbers.erase(randomLevelNumbers.begin());
  const auto [first, last] = RandomLevelRange();
  std::vector<int> candidates;
  for (int level = first; level <= last; ++level) {
    if (std::ranges::count(randomLevelNumbers, level) == 0) candidates.push_back(level);
  }
  // The shuffle serves to pick one candidate, which is then taken from the front.
  I_EnumerableExtensionsProvider::Shuffle(candidates);
  // If there are too few levels to avoid the recent ones, one is repeated.
  randomLevelNumbers.push_back(candidates.empty() ? Random::Range(first, last + 1) : candidates.front());
  Save();
}

int MyCandyLevelMaster::GetRandomLevelNumber() {
  // Nothing has been drawn or restored yet. Later calls return the same number until
  // OnLevelComplete appends another, so a lost level is offered again.
  if (randomLevelNumbers.empty()) {
    const auto [first, last] = RandomLevelRange();
    // The upper bound isn't drawn itself, hence the added one.
    randomLevelNumbers.push_back(Random::Range(first, last + 1));
    Save();
  }
  return randomLevelNumbers.back();
}

// Returns the first and the last level that can be drawn. If the settings leave no level in between, returns all
// levels.
std::pair<int, int> MyCandyLevelMaster::RandomLevelRange() const {
  const int maxLevel = GetMaxLevelCount(LevelType::MainUser);
  const int first = _gameConfigurationManager->GetIntConfiguration("RandomMinLevel", kDefaultRandomMargin);
  // RandomMaxLevel is a distance from the last level, not a level number. With 300 levels and both
  // settings at 50, the range is 50 to 250. With 80 levels it would be 50 to 30, so 1 to 80 is
  // used instead.
  const int last = maxLevel - _gameConfigurationManager->GetIntConfiguration("RandomMaxLevel", kDefaultRandomMargin);
  return first <= last ? std::pair(first, last) : std::pair(1, std::max(maxLevel, 1));
}

std::optional<std::vector<CandyLevelInfo>> MyCandyLevelMaster::GetLevelsInfo(LevelType type) {
  if (!levelInfoCollection) {
    Run(InitializeManager());
    return std::nullopt;
  }
  // This is a copy, so removing the other types leaves the catalogue whole.
  std::vector<CandyLevelInfo> levels = levelInfoCollection->candyLevelInfos;
  std::erase_if(levels, [type](const CandyLevelInfo& info) { return info.canyLeveltype != type; });
  return levels;
}

int MyCandyLevelMaster::GetDebugLevelCount(LevelType type) {
  const auto levels = GetLevelsInfo(type);
  return levels ? int(levels->size()) : 0;
}

bool MyCandyLevelMaster::IsHardLevel(int levelNo, LevelType type) const {
  return GetLevelDifficulty(levelNo, type) == CandyLevelDifficulty::HardLevel;
}

bool MyCandyLevelMaster::IsSuperHardLevel(int levelNo, LevelType type) const {
  return GetLevelDifficulty(levelNo, type) == CandyLevelDifficulty::SuperHardLevel;
}

void MyCandyLevelMaster::LoadLevel(int levelNo, const Match3BoosterItemSelection& selectedBoosters, LevelType type) {
  LevelData data = GetLevelData(levelNo, type);
  if (!data) return LoadTestLevel();
  Build(std::move(data));
  const auto* const goals = FindRole<I_LevelGoals>();
  if (CandyLevelNameView* const label = goals ? goals->LevelNameView() : nullptr) {
    UnlockPort::Get().IsCurrentLevelTip() ? label->ShowTipLevel()
                                          : label->Set(KovrinExtensionsMethods::ToFormat(levelNo));
  }
  // Set before the managers start, so that they already find the new number. During Build, the
  // number is still that of the level before.
  currentLevelNo = levelNo;
  InitMatch3LevelData(selectedBoosters);
}

void MyCandyLevelMaster::ReloadCurrentLevel() {
  // The model is built afresh from the data in memory, and the level starts without boosters.
  if (currentLevelNoData) Play(currentLevelNoData);
}

void MyCandyLevelMaster::ResetCurrentLevelData(const Match3BoosterItemSelection& selectedBoosters) {
  if (!currentLevelNoData) return;
  Play(currentLevelNoData, selectedBoosters);
  auto* const boosters = FindRole<I_Boosters>();
  // Boosters are started here only if their activation move is 0. For another number, this
  // function leaves them alone.
  if (boosters && !selectedBoosters.selectionsOfBooster.empty() && boosters->GetBoosterActivationMoveNumber() == 0) {
    // The routine belongs to the board and not to this manager, which outlives the level scene.
    MyBoardManager::Instance->Run(boosters->WaitAndActivateBoosters());
  }
  if (MyBoardManager::Instance->IsMultipleBoard()) MyBoardManager::Instance->StartMultipleBoardAnimation({});
}

void MyCandyLevelMaster::LoadLevelFromEditor() { Play(OrPlainLevel(editorLevel)); }

void MyCandyLevelMaster::LoadTestLevel() { Play(OrPlainLevel(DevToolsPort::Get().GenerateTestLevelData())); }

void MyCandyLevelMaster::GenerateRandomLevel() { Play(OrPlainLevel(DevToolsPort::Get().GenerateRandomLevelData())); }

void MyCandyLevelMaster::Build(LevelData data) {
  // Has to come first. Creating the model registers goals, pieces and obstacles with the managers,
  // and clearing afterwards would remove them again.
  ClearAll();
  currentLevelNoData = std::move(data);
  currentLevelModel = PrepareToLevelStructure(*currentLevelNoData);
}

void MyCandyLevelMaster::Play(LevelData data, const Match3BoosterItemSelection& selectedBoosters) {
  Build(std::move(data));
  InitMatch3LevelData(selectedBoosters);
}

void MyCandyLevelMaster::ClearAll() {
  GlobalVariable::isFirstAttempLevel = true;
  // Keeps the old model until the last manager has let go of it.
  const auto oldModel = std::exchange(currentLevelModel, nullptr);
  // Movement on the board is stopped before the managers are cleared, so that nothing goes on
  // working with pieces of the old level. Outside the level scene there is no board to stop.
  if (MyBoardManager* const board = MyBoardManager::Instance) {
    board->StopAll();
    // Stop the area mover before its slide is killed. Otherwise its routine, which waits for the slide, would go on.
    board->StopAreaMoves();
    Tween::KillBelow(board->Match3Roots->Parent());
  }
  AllBoardManagers::Clear();
}

std::shared_ptr<CandyLevelModelData> MyCandyLevelMaster::PrepareToLevelStructure(const CandyLevelData& levelData) {
  Match3CandyPoolManager::Instance->InitilizePool(levelData);
  LevelProgressPort& progress = LevelProgressPort::Get();
  // Random levels never get the easy mode, but they can get the hard one.
  LevelDifficultyAdjustment adjustment{progress.IsEasyModeAvailable() && !IsLevelRandom(),
                                       progress.IsHardModeAvailable()};
  // Without hard mode, the factor keeps its default of 0.
  if (adjustment.isHardMode) adjustment.hardnessFactor = progress.GetHardnessFactor();

  const auto model = CandyLevelModelFactory::CreateCandyModel(levelData, adjustment);
  // The flags are copied only now, because CreateCandyModel may have switched hard mode off for
  // this level.
  isEasyMode = adjustment.isEasyMode;
  isHardMode = adjustment.isHardMode;
  // This pointer refers to the set inside the model but shares ownership of the whole model.
  // Whoever holds it keeps the model alive.
  currentDropItemSetModel = {model, &model->dropCandyItemSetModel};
  MyBoardManager::Instance->UpdateLevelModel(*model);
  CandyLevelModelFactory::CreateDrops(*model, levelData);
  CandyLevelModelFactory::CreateObstaclesModel(*model, levelData);
  return model;
}

void MyCandyLevelMaster::InitMatch3LevelData(const Match3BoosterItemSelection& selectedBoosters) {
  // Must be set before InitLevel, during which the booster manager reads it. The model must exist
  // too, so Build has to run first.
  currentBoosters = selectedBoosters;
  AllBoardManagers::InitLevel(*currentLevelModel);
}

void MyCandyLevelMaster::HideGameBoardInSceen() {
  const MyBoardManager* const board = MyBoardManager::Instance;
  if (!board) return;
  board->Match3Roots->SetActive(false);
  board->multiBoardMaskHandler->DisableMask();
  const auto* const goals = FindRole<I_LevelGoals>();
  // The container for flying pieces is hidden separately from the board. It is missing if no goals
  // role is present or if that role has no container.
  if (GameObject* const flights = goals ? goals->DropTweenContainer() : nullptr) flights->SetActive(false);
}

void MyCandyLevelMaster::EndPlay() {
  MyBoardManager* const board = MyBoardManager::Instance;
  if (!board) return;
  HideGameBoardInSceen();
  // The area mover is stopped before the level's objects end their use, in the same order as in
  // ClearAll.
  board->StopAreaMoves();
  board->Match3Roots->Parent()->EndUse();
  const auto* const goals = FindRole<I_LevelGoals>();
  if (GameObject* const flights = goals ? goals->DropTweenContainer() : nullptr) flights->EndUse();
}

void MyCandyLevelMaster::DisposeMatch3LevelData() {
  // The scene may stay for a few more frames. Without its managers, nothing in it may go on playing.
  if (const MyBoardManager* const board = MyBoardManager::Instance) {
    GameObject& level = *board->Match3Roots->Parent();
    level.SetActive(false);
    level.EndUse();
  }
  BoardManagerBase* const letterBoxes = BoardManagerBase::Find("LetterBoxManager");
  // The letter box manager is cleared but not released, so it stays when the other board managers
  // go.
  if (letterBoxes) letterBoxes->Clear();
  BoardManagerBase::ReleaseAllBut(letterBoxes);
  SquarePos::Dispose();
  // Both pointers must be reset, because this one shares ownership of the model. Resetting only
  // currentLevelModel would keep the model in memory.
  currentDropItemSetModel = nullptr;
  currentLevelModel = nullptr;
  currentLevelNoData = nullptr;
}

void MyCandyLevelMaster::OnCreated() { Instance = this; }

bool MyCandyLevelMaster::CanInitialize() {
  // Progress is needed to cache the player's level, and the data manager holds the record of
  // random levels.
  return _dataManager->IsReady() && _gameConfigurationManager->IsReady() &&
         LevelProgressPort::Get().IsLevelProgressReady();
}

// Can run more than once, because GetLevelsInfo starts it again while there is no catalogue. The
// catalogue and the player's level don't need the saved records, so they are loaded before the
// wait. The random levels do, so they come after it.
Routine MyCandyLevelMaster::InitializeManager() {
  LoadCatalogue();
  PreCacheLevels(1);
  co_await Until([&] { return _dataManager->IsReady(); });
  LoadData();
  SetManagerReady();
}

Routine MyCandyLevelMaster::PreloadAssets() {
  co_await WaitForAssets();
  Run(InitializeManager());
}

void MyCandyLevelMaster::LoadCatalogue() {
  levelInfoCollection = LoadLevelFromScriptable::GetLevelInfoCollection();
  // The level map stays as it was, and the next call of GetLevelsInfo tries again.
  if (!levelInfoCollection) return;
  // Sorting here means that the lists from GetLevelsInfo are in ascending order, and that the map
  // is filled in that order as well.
  std::ranges::sort(levelInfoCollection->candyLevelInfos, {}, &CandyLevelInfo::levelNo);
  levelMap.Init();
  for (const CandyLevelInfo& info : levelInfoCollection->candyLevelInfos)
    levelMap.Get(info.canyLeveltype).Prepare(info.levelNo).Add(info);
}

void MyCandyLevelMaster::PreCacheLevels(int CacheSize) {
  const int first = LevelProgressPort::Get().GetLevel();
  // For a player at level 12 and a size of 3, this covers levels 12, 13 and 14.
  for (int level = first; level < first + CacheSize; ++level) {
    LevelData& cached = CachedLevels[level];
    // Levels already in the cache are kept. A null entry from a failed attempt is tried again.
    if (!cached) cached = LoadLevelFromScriptable::GetLevel(level);
  }
}

void MyCandyLevelMaster::LoadData() {
  // Without a record the list stays as it is. If it is empty, GetRandomLevelNumber makes the first
  // draw when a random level is needed.
  if (const auto record = _dataManager->GetData<KovrinRandomLevelsData>(kRandomLevelsRecord))
    randomLevelNumbers = record->RandomLevelNumbers;
}

void MyCandyLevelMaster::SaveData(bool) {
  const auto record = _dataManager->GetData<KovrinRandomLevelsData>(kRandomLevelsRecord);
  // Without a record to update, nothing is stored.
  if (!record) return;
  // Only the list is replaced, so whatever else the record holds is written back unchanged.
  record->RandomLevelNumbers = randomLevelNumbers;
  _dataManager->SetData(kRandomLevelsRecord, record);
}
