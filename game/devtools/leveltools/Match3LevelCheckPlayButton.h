#pragma once

#include "engine/objects/Component.h"

class MyCandyLevelMaster;
class MyMockScoreManager;
class PopupManager;
class Text;

// The button with which a designer plays the player's next level. It shows the number of that level.
class Match3LevelCheckPlayButton final : public Component {
 public:
  static void Describe(Description<Match3LevelCheckPlayButton>& type);

  void OnStart() override;
  void StartMatchLevel();

 private:
  Routine ShowLevel();

  Ref<Text> levelNoText;
  Ref<PopupManager> popups;
  Ref<MyCandyLevelMaster> levelMaster;
  Ref<MyMockScoreManager> progress;
};
