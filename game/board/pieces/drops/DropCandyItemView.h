#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/pieces/drops/DropCandyItemModel.h"

// Shows a piece, and keeps its sprites upright while the piece is turned.
class DropCandyItemView : public Component {
 public:
  static void Describe(Description<DropCandyItemView>& type);

  DropItemType dropType() const { return model ? model->type : DropItemType::None; }
  virtual void SetDropType(DropModelPtr dropModel);
  virtual void RefreshView();
  virtual void ResetSpriteRotations() { RotateSprites(Vec3()); }
  virtual void RotateSprites(float degree) { RotateSprites(Vec3(0, 0, degree)); }
  virtual void RotateSprites(Vec3 degrees);
  void OnUseEnded() override { model = nullptr; }

  DropModelPtr model;
  // The parent of all sprites. It is turned as a whole, so that a shadow stays below its piece. If it is null, each
  // sprite is turned by itself.
  Ref<GameObject> rotationRoot;
};

// One sprite and one glow for each of the six candy colours.
struct DropCandyItemViewSet {
  static void Describe(Description<DropCandyItemViewSet>& type);

  std::vector<SpritePtr> sprites;
  std::vector<SpritePtr> glows;
};
