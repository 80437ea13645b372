#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/minigames/tray/board/TrayLevel.h"

class HitArea;
class ItemTileCheckCollision;
class SpriteView;

// A tile of the tray game, from its fall onto the board until it vanishes in a match.
class ItemTile final : public Component, public PointerTarget {
 public:
  using State = Config::ITEMTILE_STATE;
  static constexpr float TILE_SIZE = 1.2f;
  static void Describe(Description<ItemTile>& type);

  void InitTile(const ItemTileData& data, float delay);
  void SetItemTileTut();

  bool IsOnFloor() const { return itemTileState == State::FLOOR; }
  // Returns the place of the tile's cell, relative to its floor.
  Vec3 BoardPlace() const;

  void SetTouch_Avaiable(bool isAvailable);
  bool GetTouch_Avaiable() const;
  // Lets the player tap the tile after a moment, unless it is covered again or has left the board by then.
  void SetTouch_Enable();
  void SetShadow_Avaiable(bool isShown);
  void SetOrderLayer_Move(int indexSlot);

  // These two send the tile to the tray. The first is for taps, and checks whether the tile may be taken. The second is
  // for the suggest booster, which may also take covered tiles.
  void SetTouchItemTile();
  void SetItemTileSuggest();

  // These two let the tile fly to its slot in the tray or in the holding row. The slot must already be its parent.
  void SetMoveToSlot(int indexSlot);
  void SetMoveToTempSlot(int indexSlot);
  void SetItemTile_Match3(Callback<> callback);
  // These two return the tile to its cell on the board, with and without a flight. Its floor must be its parent again.
  void SetItemTile_Undo();
  void SetItemTile_Undo_Now();
  void SetItemTile_Shuffle(TileMatchItemData item);

  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnEntered(const Touch&) override;
  void OnLeft(const Touch&) override { EndHover(); }
  void OnUpdate() override;

  int indexOnMap = 0;
  int floorIndex = 0;
  TileCell posTile;
  TileMatchItemData itemData;
  State itemTileState = State::START;
  bool isTileTutorial = false;

 private:
  void ShowTile(float delay);
  void LandOnFloor();
  void TakeOff();
  Tween FlyToSlot(int indexSlot);
  void StopMoving();
  bool IsHeldBackByTutorial() const;
  void SetLayer(std::string_view usual, std::string_view inTutorial);
  void SetLayer_Floor();
  void SetLayer_Move() { SetLayer("Move", "TutMove"); }
  void SetLayer_Hover() { SetLayer("Hover", "TutHover"); }
  void SetOrderLayer_Floor();
  void SetHover(bool isOn);
  void EndHover();
  void ShowFace();

  Ref<SpriteView> bg;
  Ref<SpriteView> icon;
  Ref<GameObject> shadow;
  Ref<GameObject> objGroup;
  Ref<GameObject> matchEffect;
  Ref<ItemTileCheckCollision> itemTileCheckCollision;
  Ref<HitArea> touchCollider2D;
  bool isMouseDown = false;
  bool isHovered = false;
  // Moves the tile: its fall onto the board, or a flight.
  Tween move_Sequence;
  Tween moveShuffle_Sequence;
  Tween uncovering;
};
