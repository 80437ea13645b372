#pragma once

#include <vector>

#include "engine/math/Box.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"

class Camera;

namespace tilematch {

struct GameData;
struct LevelData;

// Turns cells into places. Its offsets are the shares of a 16:9 view that stay free on each side: the table that the
// backgrounds show is as large on every screen, and the camera draws back where even that would not fit.
class LevelScaler final : public Component {
 public:
  static void Describe(Description<LevelScaler>& type);

  void Recalculate(const LevelData& level, const GameData& data);
  // In the layer's space; z grows with depth.
  static Vec3 GetPosition(ElementPosition position);
  static Vec2 TileSize() { return instance->tileSize; }
  static Vec2 DockSlotSize() { return instance->dockSlotSize; }
  Vec2 LevelFieldCenter() const { return levelField.Center(); }

  void OnCreated() override;

 private:
  Box FieldOf(const Margins& offset) const;
  void FitCamera() const;

  static inline Ref<LevelScaler> instance;
  Margins levelFieldOffset;
  Margins DocklevelFieldOffset;
  Ref<Camera> camera;
  float leastSize = 0;
  Box levelField;
  Vec2 tileSize;
  Vec2 dockSlotSize;
  std::vector<Vec2> layerSizes;
};

}  // namespace tilematch
