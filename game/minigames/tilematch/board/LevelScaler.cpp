/*
 * Turns the margins of board and dock into world rectangles once, then derives the tile size for
 * each level from them. OnCreated must run before the static methods are used, and Recalculate
 * before GetPosition, which needs the layer sizes.
 */
#include "game/minigames/tilematch/board/LevelScaler.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/run/Device.h"
#include "game/minigames/tilematch/levels/GameData.h"
#include "game/minigames/tilematch/levels/LevelData.h"

namespace tilematch {

namespace {

constexpr float kStageAspect = 16.0f / 9;
// On screens that are narrower than this, the camera shows more of the world. Otherwise the power-ups would have no
// room beside the widest board.
constexpr float kNarrowestAspect = 1.42f;
constexpr float kSlotsInDockField = 8;

}  // namespace

REGISTER(LevelScaler);

void LevelScaler::Describe(Description<LevelScaler>& type) {
  type.Field("levelFieldOffset", &LevelScaler::levelFieldOffset)
      .Field("DocklevelFieldOffset", &LevelScaler::DocklevelFieldOffset)
      .Field("camera", &LevelScaler::camera);
}

void LevelScaler::OnCreated() {
  instance = this;
  // Must be read before FitCamera changes the camera's size, and before FieldOf, which uses it.
  leastSize = camera->Size();
  levelField = FieldOf(levelFieldOffset);
  dockSlotSize = Vec2(1, 1) * (FieldOf(DocklevelFieldOffset).Width() / kSlotsInDockField);
  Device::OnChanged.Add(this, &LevelScaler::FitCamera);
  FitCamera();
}

void LevelScaler::Recalculate(const LevelData& level, const GameData& data) {
  // The bigger kind of layer sets the tile size, so the smaller kind fits as well.
  const LayerSize bigger = level.IsEvenLayerBigger() ? level.EvenLayerSize() : level.OddLayerSize();
  const float fitting = std::min(levelField.Height() / float(bigger.height), levelField.Width() / float(bigger.width));
  const Vec2 shape = data.TileSize();
  // The longer side of a tile gets the fitting size. With a shape of 4x5 and a size of 0.9, the
  // tile is 0.72x0.9.
  tileSize = shape * (std::clamp(fitting, 0.0f, data.maxTileSize) / std::max(shape.x, shape.y));
  layerSizes.clear();
  for (int layer = 0; layer < level.AmountOfLayers(); ++layer) {
    const auto [width, height] = level.SizeOfLayer(layer);
    layerSizes.push_back(tileSize * Vec2(float(width), float(height)));
  }
}

Vec3 LevelScaler::GetPosition(ElementPosition position) {
  const Vec2 cell(float(position.X) + 0.5f, float(position.Y) + 0.5f);
  // Subtracting half the layer centres it on its origin. With tiles 1 wide, column 0 lies at -1.5
  // in a layer of 4 columns and at -1 in one of 3, which gives the half-cell shift between layers.
  return {TileSize() * cell - instance->layerSizes.at(position.LayerId) / 2, float(position.LayerId)};
}

Box LevelScaler::FieldOf(const Margins& offset) const {
  const Vec2 view = Vec2(kStageAspect, 1) * (2 * leastSize);
  return {view * (Vec2(offset.left, offset.bottom) - Vec2(0.5f, 0.5f)),
          view * (Vec2(0.5f, 0.5f) - Vec2(offset.right, offset.top))};
}

void LevelScaler::FitCamera() const {
  // At an aspect of 0.71 the size doubles, so the visible width stays what it is at 1.42. Wider
  // screens keep leastSize.
  camera->SetSize(leastSize * std::max(1.0f, kNarrowestAspect / camera->Aspect()));
}

}  // namespace tilematch
