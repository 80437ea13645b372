#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/minigames/tray/board/TrayLevel.h"

class HitArea;
class ItemTileCheckCollision;
class SpriteView;

// One tile, from its fall on to the board to its match.
class ItemTile final : public Component, public PointerTarget {
 public:
  using State = Config::ITEMTILE_STATE;
  static constexpr float TILE_SIZE = 1.2f;
  static void Describe(Description<ItemTile>& type);

  void InitTile(const ItemTileData& data, float delay);
  void SetItemTileTut();

  bool IsOnFloor() const { return itemTileState == State::FLOOR; }
  // The tile's cell, in its floor's space.
  Vec3 BoardPlace() const;

  void SetTouch_Avaiable(bool isAvailable);
  bool GetTouch_Avaiable() const;
  // A moment later, unless it is covered again or has left by then.
  void SetTouch_Enable();
  void SetShadow_Avaiable(bool isShown);
  void SetOrderLayer_Move(int indexSlot);

  // A tap, and the suggest booster's pick, which may be covered.
  void SetTouchItemTile();
  void SetItemTileSuggest();

  // To the origin of its parent, the slot.
  void SetMoveToSlot(int indexSlot);
  void SetMoveToTempSlot(int indexSlot);
  void SetItemTile_Match3(Callback<> callback);
  // Back to its cell; its parent must be its floor again.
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
  // The entry or a flight.
  Tween move_Sequence;
  Tween moveShuffle_Sequence;
  Tween uncovering;
};
