#pragma once

#include "engine/objects/Component.h"

class Text;

// The main screen's way into the tile games.
class TileMatchBtn final : public Component {
 public:
  static void Describe(Description<TileMatchBtn>& type);

  // Whether the player has come far enough.
  static bool IsOpen();
  static void Enter();
  void StartTileMatchPlayArea() { Enter(); }
  void BackToPreloader();

  void OnCreated() override;

 private:
  Ref<Text> levelNo;
};
