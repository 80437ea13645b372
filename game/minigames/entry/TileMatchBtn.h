#pragma once

#include "engine/objects/Component.h"

class Text;

// The button on the main screen that opens the tile games.
class TileMatchBtn final : public Component {
 public:
  static void Describe(Description<TileMatchBtn>& type);

  void StartTileMatchPlayArea();
  void BackToPreloader();

  void OnCreated() override;

 private:
  void ShowLevel();

  Ref<Text> levelNo;
};
