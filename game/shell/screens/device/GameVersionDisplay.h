#pragma once

#include "engine/objects/Component.h"

class Text;

// Shows the game's version, for example "v1.2.3".
class GameVersionDisplay final : public Component {
 public:
  static void Describe(Description<GameVersionDisplay>& type);

  void OnEnabled() override;

 private:
  Ref<Text> _versionText;
};
