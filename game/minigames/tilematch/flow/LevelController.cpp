/*
 * Runs one level at a time: builds the board, moves tiles between board and dock, and decides
 * between win and loss. A load passes through PrepareBoard, the spawning of the tiles and
 * RevealBoard, which lets the player click once the spawn animation ends. Tiles leave the board in
 * SubmitElements and return in RevertElements, and both finish with RefreshBoard to work out which
 * tiles are free. CountWin stores a win as soon as it is certain, and OnMatchCompleted shows it.
 * The static methods use the instance set by Initialise, which must run first.
 */
#include "game/minigames/tilematch/flow/LevelController.h"

#include <algorithm>
#include <utility>

#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/tilematch/board/BackgroundBehavior.h"
#include "game/minigames/tilematch/board/LevelScaler.h"
#include "game/minigames/tilematch/board/LevelSpawnAnimation.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/RaycastController.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/levels/LevelSave.h"
#include "game/minigames/tilematch/pages/UIComplete.h"
#include "game/minigames/tilematch/pages/UIGame.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUUIController.h"
#include "game/minigames/tilematch/tutorial/TileNotes.h"
#include "game/services/analytics/events/ByteBrewEvents.h"

namespace tilematch {

namespace {

constexpr int kRewardWithoutLevel = 5;
constexpr int kReplayDivisor = 4;

// Gathers the tiles on the board that are not submitted and pass the test. The result is a
// separate list, so callers may change the board while they walk through it.
template <class F>
LevelController::Tiles TilesWhere(F fits) {
  LevelController::Tiles found;
  for (TileBehavior* const tile : LevelController::GetLevelRepresentation().Tiles()) {
    if (!tile->IsSubmitted() && fits(*tile)) found.push_back(tile);
  }
  return found;
}

}  // namespace

REGISTER(LevelController);

void LevelController::Describe(Description<LevelController>& type) {
  using Self = LevelController;
  type.Field("database", &Self::database)
      .Field("levelSpawnAnimation", &Self::levelSpawnAnimation)
      .Field("levelScaler", &Self::levelScaler)
      .Field("levelObject", &Self::levelObject)
      .Field("layersParentObject", &Self::layersParentObject)
      .Field("dock", &Self::dock)
      .Field("levelValue", &Self::levelValue)
      .Call("ChangeLevel", &Self::ChangeLevel);
}

void LevelController::Initialise() {
  instance = this;
  database->Initialise();
  dock->Initialise(*this);
  // Must be set before LoadBackground below, which reads the highest level reached from it.
  levelSave = SaveController::GetSaveObject<LevelSave>("level");
  Object().Add<RaycastController>().Initialise();
  for (TileEffect* const effect : database->effectSamples) {
    // The first effect of a type is kept. A duplicate is logged and ignored.
    if (effectsLink.emplace(effect->EffectType(), effect).second) continue;
    Log::Error("Tile effect with type ", EnumName(effect->EffectType()), " has duplicates in the database!");
  }
  LoadBackground();
}

void LevelController::LoadLevel(int levelIndex, SimpleCallback onLevelLoaded) {
  if (levelRepresentation) UnloadLevel();
  // ChooseRealLevel compares the new index with the saved one to recognise a restart, so the saved
  // index may only be overwritten after it.
  const LevelData& levelData = *database->GetLevel(ChooseRealLevel(levelIndex));
  levelSave->DisplayLevelIndex = levelIndex;
  SaveController::MarkAsSaveIsRequired();

  UIGame& page = UIController::GetPage<UIGame>();
  page.PowerUpsUIController().OnLevelStarted(levelIndex);
  // Players and events get numbers from 1, so index 4 appears as level 5.
  page.UpdateLevelNumber(levelIndex + 1);
  ByteBrewEvents::ProgressionTileMatchLevelEvent("Start", levelIndex + 1);
  GameDelegates::RaiseOnTileMatchLevelStart(levelIndex + 1);

  PrepareBoard(levelData);
  levelRepresentation->SpawnObjects(database->AvailableForLevel(levelData));
  RevealBoard(std::move(onLevelLoaded));
  dock->PlayAppearAnimation();
  LoadBackground();
}

void LevelController::LoadCustomLevel(const LevelData& levelData, const PreloadedLevelData& preloadedLevelData,
                                      const BackgroundData* backgroundData, bool animateDock,
                                      SimpleCallback onLevelLoaded) {
  ClearBoard();
  // Keeps the level out of the win count and the saved progress. It stays set until
  // CompleteCustomLevel.
  isCustomLevel = true;
  UIGame& page = UIController::GetPage<UIGame>();
  page.PowerUpsUIController().OnLevelStarted(0);
  page.ActivateTutorial();

  PrepareBoard(levelData);
  levelRepresentation->SpawnObjects(preloadedLevelData);
  RevealBoard(std::move(onLevelLoaded));
  if (animateDock) dock->PlayAppearAnimation();
  LoadBackground(backgroundData);
}

void LevelController::CompleteCustomLevel() {
  if (instance->levelRepresentation) UnloadLevel();
  instance->isCustomLevel = false;
}

void LevelController::UnloadLevel() {
  PUController::ResetBehaviors();
  instance->ClearBoard();
  Dock().DisposeQuickly();
  Dock().HideSlots();
  // Tiles that are still active were flying from the dock back to the board.
  for (const TileData& kind : Database().tiles) {
    // Such tiles have left the dock and are not yet back on the board, so clearing those two
    // doesn't reach them. The pools still list them.
    for (const GameObject* const copy : kind.pool.PooledObjects()) {
      if (copy->IsActive()) copy->Get<TileBehavior>()->Clear();
    }
  }
}

void LevelController::LoadBackground(const BackgroundData* backgroundData) {
  if (Background) Background->Object().Destroy();
  // Without a given background, the player's progress chooses one. If that finds nothing either,
  // the level has no background.
  if (!backgroundData) backgroundData = database->GetLastAvailableBackgroundData(MaxReachedLevelIndex());
  if (backgroundData) Background = backgroundData->backgroundTemplate->Spawn<BackgroundBehavior>(&Object());
}

void LevelController::ChangeLevel() { GameController::LoadLevel(levelValue - 1); }

void LevelController::SubmitElements(const Tiles& tiles) {
  for (TileBehavior* const tile : tiles) {
    // Asked again for each tile, since the one before may have filled the dock. The remaining
    // tiles then stay on the board.
    if (!SubmitIsAllowed()) break;
    tile->MarkAsSubmitted();
    GetLevelRepresentation().RemoveObject(*tile);
    Dock().SubmitToSlot(*tile, false);
  }
  RefreshBoard();
  // The win is counted here, while the last tiles may still be on their way, and not when they
  // vanish.
  if (IsAboutToBeWon()) instance->CountWin();
}

void LevelController::SubmitNextFrame(TileBehavior& tile) {
  const auto submit = [&tile] {
    // Both conditions are tested a frame later, because the level may have ended or the tile may
    // have gone to the dock by then.
    if (GameController::IsGameActive() && !tile.IsSubmitted()) SubmitElement(tile);
  };
  // The tween is kept so that ClearBoard can cancel it together with the board.
  instance->lateSubmits.push_back(Tween::NextFrame({&tile, submit}));
}

void LevelController::RevertElements(const Tiles& tiles) {
  for (TileBehavior* const tile : tiles) {
    tile->ResetSubmitState();
    GetLevelRepresentation().AddObject(*tile);
  }
  RefreshBoard();
}

// Takes tiles out of the dock and flies them back to their old places. The callback runs once for
// each tile that lands, or once at once if there was none to return, in which case the result is
// false.
bool LevelController::ReturnTiles(int count, const SimpleCallback& callback) {
  const Tiles tiles = DockBehavior::RemoveObjects(count);
  if (tiles.empty()) {
    callback();
    return false;
  }
  // The landing callbacks share this counter. With 3 tiles it goes 2, 1, 0, and only the last
  // landing puts the whole group back on the board, so the free tiles are worked out once.
  const auto flying = std::make_shared<size_t>(tiles.size());
  for (TileBehavior* const tile : tiles) {
    const auto land = [=] {
      callback();
      tile->SetPosition(tile->GetElementPosition());
      if (--*flying == 0) RevertElements(tiles);
    };
    // The place on the board is relative to the layers' parent, while the flight needs a world
    // position.
    const Vec3 target = instance->layersParentObject->ToWorld(LevelScaler::GetPosition(tile->GetElementPosition()));
    tile->SubmitMove(target, LevelScaler::TileSize(), {tile, land});
  }
  return true;
}

TileBehavior& LevelController::SpawnDockTile(int tileID) {
  TileData& kind = Database().tiles.at(tileID);
  TileBehavior& tile = *kind.pool.GetPooledObject({.localScale = Vec3::All(1)})->Get<TileBehavior>();
  // The tile is never added to the board. It goes straight to the dock, so it gets a position
  // outside the grid.
  tile.Initialise(kind, {-1, -1, 0});
  tile.SetScale(DockBehavior::TileSize());
  tile.SetState(true, false);
  // Marked by hand, because the tile doesn't pass through SubmitElements.
  tile.MarkAsSubmitted();
  Dock().SubmitToSlot(tile, true);
  return tile;
}

bool LevelController::SubmitIsAllowed() { return !Dock().IsFilled(); }

void LevelController::OnTileSubmitted(TileBehavior& tile) {
  if (!GameController::IsGameActive()) return;
  if (tile.Effect()) tile.Effect()->OnTileSubmitted();
  // The tile's own effect has already reacted. Submitted tiles are not in this list, so only
  // effects still on the board are told.
  for (const TileBehavior* const other : GetActiveTiles()) {
    if (other->Effect()) other->Effect()->OnAnyTileSubmitted();
  }
}

void LevelController::RefreshBoard() {
  GetLevelRepresentation().UpdateStates(true);
  const Tiles free = GetClickableTiles();
  TileNotes::OnBoardChanged(free);
  // If at least one free tile can be taken, the player can go on. Otherwise the effects on the
  // free tiles are told to give way, as ice and crates do by breaking.
  if (std::ranges::any_of(free, &TileBehavior::CanBeTaken)) return;
  for (const TileBehavior* const tile : free) {
    if (tile->Effect()) tile->Effect()->OnBoardStalled();
  }
}

bool LevelController::IsAboutToBeWon() {
  const auto& board = instance->levelRepresentation;
  // Without a board there is nothing to win, so this is false after ClearBoard.
  return board && board->Tiles().empty() && Dock().IsClearing();
}

void LevelController::OnMatchCompleted() {
  if (isCustomLevel || !levelRepresentation->Tiles().empty() || !dock->IsEmpty()) return;
  // Does nothing if SubmitElements has already counted this win. It has to come before the result
  // page opens, because it pays the reward.
  CountWin();
  GameController::OnLevelCompleted();
  AudioController::PlaySound(AudioController::GetSounds().levelComplete);
}

// Stores the win before the player sees it, because the phone may close the game in the meantime.
void LevelController::CountWin() {
  // Counts once for each board, until PrepareBoard lowers the flag again. A custom level returns
  // before the flag is touched.
  if (isCustomLevel || std::exchange(isWinCounted, true)) return;
  levelSave->IsPlayingRandomLevel = false;
  // A win at index 4 with a maximum of 4 gives 5, so the maximum becomes 5 and the stored level
  // number 6. A replay of index 2 with a maximum of 9 moves the displayed index to 3 and leaves
  // the maximum alone.
  if (++levelSave->DisplayLevelIndex > MaxReachedLevelIndex()) {
    levelSave->MaxReachedLevelIndex = DisplayedLevelIndex();
    firstTimeCompletedLevel = true;
  }
  MyDB::SETDATA(DBKeys::TileMatchLevel, MaxReachedLevelIndex() + 1);
  // The index is that of the next level now. It counts from 0, so it is also the number of the level that was played.
  const int playedLevel = DisplayedLevelIndex();
  ByteBrewEvents::ProgressionTileMatchLevelEvent("Complete", playedLevel);
  GameDelegates::RaiseOnTileMatchLevelWin(playedLevel);
  UIController::GetPage<UIGame>().FreezeCoins();
  UIController::GetPage<UIComplete>().PayLevelReward();
}

void LevelController::OnSlotsFilled() {
  if (!GameController::IsGameActive()) return;
  // This lowers the active flag, so a second call for the same full dock stops at the test above.
  GameController::OnLevelFailed();
  ByteBrewEvents::ProgressionTileMatchLevelEvent("Fail", MaxReachedLevelIndex());
  GameDelegates::RaiseOnTileMatchLevelFailed(MaxReachedLevelIndex());
  AudioController::PlaySound(AudioController::GetSounds().levelFailed);
  SaveController::Save(true);
}

int LevelController::GetCurrentLevelReward() {
  if (!Level()) return kRewardWithoutLevel;
  // The flag is raised in CountWin, so the full reward shows only after a first win. On a replay,
  // a level worth 50 pays 12, as the fraction is dropped.
  return instance->firstTimeCompletedLevel ? Level()->coinsReward : Level()->coinsReward / kReplayDivisor;
}

void LevelController::ClampMaxReachedLevel() {
  // With 20 levels, a saved index of 25 becomes 19. The database needs at least one level, because
  // clamp requires an upper bound no lower than 0.
  GetLevelSave().MaxReachedLevelIndex = std::clamp(MaxReachedLevelIndex(), 0, Database().AmountOfLevels() - 1);
  SaveController::MarkAsSaveIsRequired();
}

LevelController::Tiles LevelController::GetActiveTiles(bool ignoreEffects) {
  return TilesWhere([=](const TileBehavior& tile) { return !ignoreEffects || !tile.Effect(); });
}

LevelController::Tiles LevelController::GetClickableTiles() {
  return TilesWhere([](const TileBehavior& tile) { return tile.IsClickable(); });
}

LevelController::Tiles LevelController::GetTilesByType(const TileData& tileData, int amount) {
  // Kinds are compared by address, so tileData must be the same object that the tiles were set up
  // with, not a copy.
  Tiles found = TilesWhere([&](const TileBehavior& tile) { return &tile.GetTileData() == &tileData; });
  if (std::ssize(found) > amount) found.resize(amount);
  return found;
}

TileBehavior* LevelController::GetTile(ElementPosition position) { return GetLevelRepresentation().GetTile(position); }

LevelController::Tiles LevelController::GetNeighbourTiles(ElementPosition position) {
  using enum ElementPosition::Direction;
  Tiles neighbours;
  for (const auto direction : {Up, Right, Down, Left}) {
    // Empty places are skipped, so the list has from 0 to 4 tiles.
    if (TileBehavior* const tile = GetTile(position + direction)) neighbours.push_back(tile);
  }
  return neighbours;
}

TileEffect* LevelController::GetTileEffect(TileEffectType type) {
  const auto found = instance->effectsLink.find(type);
  return found != instance->effectsLink.end() ? found->second.Get() : nullptr;
}

int LevelController::DisplayedLevelIndex() { return GetLevelSave().DisplayLevelIndex; }

int LevelController::MaxReachedLevelIndex() { return GetLevelSave().MaxReachedLevelIndex; }

// Returns the index of the level to load. If the player starts a random level again, it stays the same.
int LevelController::ChooseRealLevel(int levelIndex) {
  LevelSave& save = *levelSave;
  // The last test makes sure that the saved level still exists in the database. If not, a new one
  // is chosen.
  if (save.IsPlayingRandomLevel && save.DisplayLevelIndex == levelIndex && database->GetLevel(save.RealLevelIndex))
    return save.RealLevelIndex;
  // The previous index is passed in before it is overwritten with the result.
  save.RealLevelIndex = save.LastPlayerLevelIndex =
      database->GetRandomLevelIndex(levelIndex, save.LastPlayerLevelIndex, false);
  // If index 120 gets level 37, the flag goes up and a restart of 120 gives 37 again. CountWin
  // lowers it, so the next index gets a fresh choice.
  if (save.RealLevelIndex != levelIndex) save.IsPlayingRandomLevel = true;
  return save.RealLevelIndex;
}

void LevelController::PrepareBoard(const LevelData& levelData) {
  // Only the address is kept, so the level data must outlive the board.
  level = &levelData;
  isWinCounted = firstTimeCompletedLevel = false;
  isBusy = true;
  levelObject->SetActive(true);
  // The field's centre comes from this calculation, and the parent must stand there before the
  // board is built on it.
  levelScaler->Recalculate(levelData, GameController::Data());
  layersParentObject->SetPosition(levelScaler->LevelFieldCenter());
  levelRepresentation.emplace(levelData, *layersParentObject);
}

void LevelController::RevealBoard(SimpleCallback onLevelLoaded) {
  // Runs at the end of the spawn animation. The free tiles are worked out before clicks are
  // allowed, and the caller hears of the level last.
  const auto begin = [this, onLevelLoaded] {
    isLevelLoaded = true;
    isBusy = false;
    RefreshBoard();
    RaycastController::Enable();
    onLevelLoaded();
  };
  RaycastController::Disable();
  levelSpawnAnimation->Play(*levelRepresentation, {this, begin});
}

void LevelController::ClearBoard() {
  isLevelLoaded = false;
  // A submit still waiting would act on a tile whose board is gone. The exchange leaves the list
  // empty for the next level.
  KillActive(std::exchange(lateSubmits, {}));
  levelSpawnAnimation->Clear();
  if (levelRepresentation) levelRepresentation->Clear();
  // An empty representation also tells LoadLevel that there is nothing to unload.
  levelRepresentation.reset();
}

}  // namespace tilematch
