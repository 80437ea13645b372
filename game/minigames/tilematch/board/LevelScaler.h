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

// Works out where the cells of the board are, and how large a tile is.
// `levelFieldOffset` and `DocklevelFieldOffset` are the free margins around the board and the dock, as shares of a 16:9
// view. Board and dock have the same size on every screen, because they must fit the table in the background pictures.
// On a narrow screen, the camera shows more of the world instead.
class LevelScaler final : public Component {
 public:
  static void Describe(Description<LevelScaler>& type);

  void Recalculate(const LevelData& level, const GameData& data);
  // Returns the centre of a cell, relative to its layer. Lower layers have a larger z.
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
