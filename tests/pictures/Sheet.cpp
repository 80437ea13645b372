#include "tests/pictures/Sheet.h"

#include "engine/app/App.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"

namespace {

constexpr int kColumns = 3;
constexpr int kTileWidth = 720;
constexpr int kGap = 12;
constexpr int kCaptionHeight = 40;
constexpr float kCaptionSize = 26;
constexpr Color kGround = Color::Rgb(0x2A1340);
constexpr Color kAlarm = Color::Rgb(0xFF6A7E);

template <class T>
T& Place(GameObject& sheet, Vec2 fromTopLeft, Vec2 size) {
  GameObject& object = GameObject::Create("tile", &sheet);
  Rect& rect = object.Add<Rect>();
  rect.SetAnchor({0, 1});
  rect.SetPivot({0, 1});
  rect.SetAnchoredPosition({fromTopLeft.x, -fromTopLeft.y});
  rect.SetSize(size);
  return object.Add<T>();
}

void AddTile(GameObject& sheet, const Sheet::Tile& tile, Vec2 corner, int height) {
  if (const std::optional<Picture> picture = Picture::Decode(ReadWholeFile(tile.picture).value_or(""))) {
    Place<Image>(sheet, corner, {kTileWidth, float(height)})
        .SetSprite(Sprite::Of(picture->Resized(kTileWidth, height)));
  }
  Text& caption = Place<Text>(sheet, corner + Vec2(0, float(height)), {kTileWidth, kCaptionHeight});
  caption.SetPlain(tile.blemishes == 0 ? tile.name : Concat(tile.name, " (", tile.blemishes, " to mend)"));
  caption.SetSize(kCaptionSize);
  caption.SetColor(tile.blemishes == 0 ? Color::White() : kAlarm);
}

}  // namespace

bool Sheet::Draw(std::span<const Tile> tiles, const Device& device, const std::filesystem::path& file) {
  const int tileHeight = kTileWidth * device.height / device.width;
  const Vec2 step(kTileWidth + kGap, float(tileHeight + kCaptionHeight + kGap));
  const int count = int(tiles.size());
  const TempFolder data;
  Setup setup{.content = Setup::GameContent(), .dataFolder = data.Path()};
  setup.device.width = std::min(count, kColumns) * int(step.x) + kGap;
  setup.device.height = (count + kColumns - 1) / kColumns * int(step.y) + kGap;
  App app(setup);

  const Vec2 size(float(setup.device.width), float(setup.device.height));
  GameObject& sheet = GameObject::Create("sheet");
  sheet.Add<Canvas>().SetReference(size);
  Place<Image>(sheet, {}, size).SetColor(kGround);
  for (int i = 0; i < count; ++i) {
    const int row = i / kColumns;
    AddTile(sheet, tiles[i], Vec2(kGap, kGap) + step * Vec2(float(i % kColumns), float(row)), tileHeight);
  }
  app.Step();
  const Picture picture = Screen::Capture();
  return !picture.IsEmpty() && picture.SavePng(file);
}
