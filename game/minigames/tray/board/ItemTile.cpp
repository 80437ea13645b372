/*
 * Carries a single tile through its states: falling onto its floor, resting there, flying, and
 * lying in the tray or the holding row. Touch events lead to SetTouchItemTile, which checks
 * whether the tap counts and hands the tile to GameLevelManager. That calls back into the flight
 * methods here, and the end of a flight to the tray is reported to the level. Whether a tile is
 * free is kept in the enabled state of its touch collider, which the suggestions read too.
 */
#include "game/minigames/tray/board/ItemTile.h"

#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/input/Input.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/services/DebugClass.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTileCheckCollision.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

REGISTER(ItemTile);

namespace {

constexpr float kFarthestDepth = 800;
constexpr float kFallHeight = 20;
constexpr float kFallOvershoot = 0.2f;
constexpr float kFallSeconds = 1;
constexpr float kFallDelayPerFloor = 0.02f;
constexpr float kUncoverSeconds = 0.1f;
// A tile grows to `kSwollen` and shrinks again when it is touched, flies, or changes its face.
constexpr float kSwollen = 1.1f;
constexpr float kSwellSeconds = 0.1f;
constexpr float kSettleSeconds = 0.2f;
constexpr float kMatchDelay = 0.02f;
constexpr float kMatchSeconds = 1;
constexpr int kOrdersPerSlot = 10;
constexpr int kOrdersPerRow = 20;
constexpr int kOrderOfOrigin = 400;

// Swells and tilts the group for 0.1 seconds, then brings it back to scale 1 and angle 0 within
// 0.2. Working on the group leaves the tile's own position and scale free for the flight.
Tween SwellAndSettle(Component& owner, GameObject& group, float scale) {
  return Tween::Sequence(owner)
      .Insert(0, Tween::Scale(group, scale, kSwellSeconds))
      .Insert(0, Tween::Turn(group, Random::Range(10.f, 15.f), kSwellSeconds))
      .Insert(kSwellSeconds, Tween::Scale(group, 1, kSettleSeconds).SetEase(Ease::InQuad))
      .Insert(kSwellSeconds, Tween::Turn(group, 0, kSettleSeconds).SetEase(Ease::InQuad));
}

}  // namespace

void ItemTile::Describe(Description<ItemTile>& type) {
  type.Field("bg", &ItemTile::bg)
      .Field("icon", &ItemTile::icon)
      .Field("shadow", &ItemTile::shadow)
      .Field("objGroup", &ItemTile::objGroup)
      .Field("matchEffect", &ItemTile::matchEffect)
      .Field("itemTileCheckCollision", &ItemTile::itemTileCheckCollision)
      .Field("touchCollider2D", &ItemTile::touchCollider2D);
}

void ItemTile::InitTile(const ItemTileData& data, float delay) {
  indexOnMap = data.indexOnMap;
  floorIndex = data.floorIndex;
  posTile = data.posTile;
  itemData = data.itemData;
  ShowFace();
  SetOrderLayer_Floor();
  SetLayer_Floor();
  ShowTile(delay);
}

void ItemTile::SetItemTileTut() {
  isTileTutorial = true;
  SetLayer_Floor();
}

Vec3 ItemTile::BoardPlace() const {
  // Index 0 lies at depth 800 and index 5 at 795, so tiles with different indices never share a
  // depth.
  return {TILE_SIZE * posTile.x, TILE_SIZE * posTile.y, kFarthestDepth - indexOnMap};
}

void ItemTile::ShowFace() { icon->SetSprite(GamePlayManager::GetSpriteData(itemData.itemType)); }

void ItemTile::ShowTile(float delay) {
  itemTileState = State::START_TO_FLOOR;
  const Vec3 place = BoardPlace();
  Object().SetLocalPosition(place + Vec3(0, kFallHeight, 0));
  // With a delay of 0, a tile with floorIndex 3 starts to fall after 0.06 seconds, sinks 0.2 too
  // low within one second and settles in 0.2 seconds more.
  move_Sequence =
      Tween::Sequence(this)
          .Interval(delay + floorIndex * kFallDelayPerFloor)
          .Append(Tween::MoveLocal(Object(), place - Vec3(0, kFallOvershoot, 0), kFallSeconds).SetEase(Ease::InBack))
          .Append(Tween::MoveLocal(Object(), place, kSettleSeconds).SetEase(Ease::OutBack))
          .OnComplete([this] { LandOnFloor(); });
}

// Lets the player tap the tile. If another tile lies over it, ItemTileCheckCollision blocks it again at once.
void ItemTile::LandOnFloor() {
  itemTileState = State::FLOOR;
  SetTouch_Avaiable(true);
  SetOrderLayer_Floor();
  SetLayer_Floor();
  itemTileCheckCollision->Object().SetActive(true);
}

void ItemTile::SetLayer(std::string_view usual, std::string_view inTutorial) {
  Sorting::Of(Object()).SetLayer(isTileTutorial ? inTutorial : usual);
}

void ItemTile::SetLayer_Floor() { SetLayer(Concat("Floor", floorIndex + 1), "Tut"); }

void ItemTile::SetOrderLayer_Floor() {
  // Cell (3, 2) gets 363, (4, 2) gets 364 and (3, 1) gets 383. The orders of different rows don't
  // mix as long as a row has at most 20 columns.
  Sorting::Of(Object()).SetOrder(posTile.x - kOrdersPerRow * posTile.y + kOrderOfOrigin);
}

void ItemTile::SetOrderLayer_Move(int indexSlot) { Sorting::Of(Object()).SetOrder(kOrdersPerSlot * indexSlot); }

void ItemTile::SetTouch_Avaiable(bool isAvailable) { touchCollider2D->SetEnabled(isAvailable); }

bool ItemTile::GetTouch_Avaiable() const { return touchCollider2D->IsEnabled(); }

void ItemTile::SetTouch_Enable() {
  uncovering.Kill();
  uncovering = Tween::After(this, kUncoverSeconds, [this] {
                 // Things may have changed within the 0.1 seconds: the tile may have been taken,
                 // or be covered again.
                 if (!IsOnFloor() || itemTileCheckCollision->IsCovered()) return;
                 SetTouch_Avaiable(true);
                 SetShadow_Avaiable(false);
               }).SetScaled();
}

void ItemTile::SetShadow_Avaiable(bool isShown) { shadow->SetActive(isShown); }

bool ItemTile::IsHeldBackByTutorial() const {
  // In the first tutorial just its own tiles react, while a booster tutorial holds back those too.
  // Callers ask this for tiles on the floor, so the holding row is exempt.
  return (Config::CheckTutorial_1() && !isTileTutorial) || Config::IsBoosterTutorialShown();
}

void ItemTile::OnEntered(const Touch&) {
  if (Config::IsPlaying() && IsOnFloor() && !IsHeldBackByTutorial()) SetHover(true);
}

void ItemTile::OnPressed(const Touch& touch) {
  isMouseDown = true;
  InputFeed::LiftOnNextPress(touch.finger);
}

void ItemTile::OnReleased(const Touch& touch) {
  // A tap needs a press that began on this tile and wasn't dropped by EndHover. The flag is
  // cleared even if the touch was cancelled.
  if (std::exchange(isMouseDown, false) && !touch.cancelled && GetTouch_Avaiable()) SetTouchItemTile();
  EndHover();
}

void ItemTile::OnUpdate() {
  if (isHovered && Input::Touches().empty()) EndHover();
}

void ItemTile::SetHover(bool isOn) {
  isHovered = isOn;
  isOn ? SetLayer_Hover() : SetLayer_Floor();
  bg->SetSprite(isOn ? "tiles/tile-chosen" : "tiles/tile-free");
  Tween::Scale(objGroup, isOn ? kSwollen : 1, kSwellSeconds).SetEase(Ease::Linear);
}

// Also cancels the tap. If the finger slides off the tile, lifting the finger does nothing.
void ItemTile::EndHover() {
  if (!isHovered) return;
  isMouseDown = false;
  SetHover(false);
}

void ItemTile::SetTouchItemTile() {
  if (!Config::IsPlaying() || (!IsOnFloor() && itemTileState != State::TempSlot)) return;
  if (IsOnFloor() && IsHeldBackByTutorial()) return;
  GameLevelManager& level = *GameLevelManager::instance;
  if (IsOnFloor() && isTileTutorial) level.SetNextTut1(*this);
  if (!level.IsItemTileMoveToSlot()) {
    DebugClass::DebugNormalMessage("Chua the chuyen xuong slot");
    return TileGames::Sound("refuse");
  }
  GamePlayManager::instance->HideTut_HandGuide();
  TileGames::Sound("tap");
  SetItemTileSuggest();
}

// Taps and suggestions both end here. A tile from the holding row takes its slot along; for a tile
// from the board a new one is made. The room is checked in the two methods called.
void ItemTile::SetItemTileSuggest() {
  GameLevelManager& level = *GameLevelManager::instance;
  ItemTileSlot* const heldIn = level.HoldingSlotOf(*this);
  heldIn ? level.AddItemTempToSlot(*heldIn) : level.AddItemSlot(*this);
}

void ItemTile::StopMoving() {
  EndHover();
  move_Sequence.Kill();
  moveShuffle_Sequence.Kill();
  Tween::KillAll(objGroup);
  // A shuffle killed before its face change would leave the old face on a tile that already has
  // the new itemData.
  ShowFace();
}

void ItemTile::TakeOff() {
  // Must come before SetLayer_Move, because ending a hover puts the tile back into its floor
  // layer.
  StopMoving();
  itemTileState = State::MOVE_TO_SLOT;
  itemTileCheckCollision->Object().SetActive(false);
  SetLayer_Move();
  SetTouch_Avaiable(false);
  SetShadow_Avaiable(false);
}

Tween ItemTile::FlyToSlot(int indexSlot) {
  TakeOff();
  SetOrderLayer_Move(indexSlot);
  constexpr float kFlightSeconds = kSwellSeconds + kSettleSeconds;
  // The target is the zero point of the parent slot, so the flight still ends in the right place
  // if the slot shifts meanwhile. It lasts 0.1 + 0.2 = 0.3 seconds, as long as the swelling and
  // settling.
  return move_Sequence = SwellAndSettle(*this, *objGroup, kSwollen)
                             .Insert(0, Tween::MoveLocal(Object(), Vec3(), kFlightSeconds))
                             .Insert(0, Tween::Scale(Object(), 1, kFlightSeconds));
}

void ItemTile::SetMoveToSlot(int indexSlot) {
  FlyToSlot(indexSlot).OnComplete([this] {
    itemTileState = State::SLOT;
    GameLevelManager::instance->SetMoveItemSlot_Finished(*this);
  });
}

void ItemTile::SetMoveToTempSlot(int indexSlot) {
  FlyToSlot(indexSlot).OnComplete([this] {
    itemTileState = State::TempSlot;
    // Unlike tiles in the tray, those in the holding row can be tapped again.
    SetTouch_Avaiable(true);
  });
}

void ItemTile::SetItemTile_Match3(Callback<> callback) {
  matchEffect->SetActive(true);
  // The group vanishes after 0.02 + 0.1 = 0.12 seconds, but the callback waits until 1.02.
  Tween::Sequence(this)
      .Interval(kMatchDelay)
      .Append(Tween::Scale(objGroup, kSwollen, kSwellSeconds))
      .Call([this] { objGroup->SetActive(false); })
      .Insert(kMatchDelay + kMatchSeconds, callback);
}

void ItemTile::SetItemTile_Undo() {
  TakeOff();
  SetOrderLayer_Move(0);
  move_Sequence = Tween::Sequence(this)
                      .Insert(0, SwellAndSettle(*this, *objGroup, kSwollen).SetPace(2))
                      .Insert(0, Tween::MoveLocal(Object(), BoardPlace(), kSettleSeconds))
                      .OnComplete([this] { SetItemTile_Undo_Now(); });
}

void ItemTile::SetItemTile_Undo_Now() {
  StopMoving();
  // A killed animation stops halfway, so scale and angle are set by hand. The place is local,
  // which is why the tile must already be a child of its floor.
  objGroup->SetLocalScale(1);
  objGroup->SetLocalAngle(0);
  Object().SetLocalScale(1);
  Object().SetLocalPosition(BoardPlace());
  LandOnFloor();
}

void ItemTile::SetItemTile_Shuffle(TileMatchItemData item) {
  // The new kind counts for matches at once, while the face changes after 0.1 seconds, when the
  // group has shrunk to scale 0.
  itemData = item;
  moveShuffle_Sequence.Kill();
  moveShuffle_Sequence = SwellAndSettle(*this, *objGroup, 0).Insert(kSwellSeconds, [this] { ShowFace(); });
}
