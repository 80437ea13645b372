#pragma once

#include "game/level/debug/Match3DebugActionMod.h"
#include "game/shell/popups/GamePopup.h"

class MyCheatManager;
class Template;
enum class ObstacleItemType;

// The base of the developers' popups on the board. They open and close without animation and sound.
class PlainToolPopup : public GamePopup {
 public:
  PlainToolPopup() { DontPlayOpenCloseSound = true; }

  void PlayShowAnimation(Callback<> callback) override { callback(); }
  void PlayHideAnimation(Callback<> callback) override { callback(); }
};

// Lets a developer choose what the next tap on a square does, for example strike it with a hammer or put an obstacle
// there. The buttons for obstacles are created from ObstacleFamilies.
class EditorMatch3DebugTool final : public PlainToolPopup {
 public:
  static void Describe(Description<EditorMatch3DebugTool>& type);

  void Choose(Match3DebugActionMod mode);
  void Choose(ObstacleItemType obstacle);
  void CloseButtonClick() { Close(); }

  void OnStart() override;

 private:
  // `kAction` is a Match3DebugActionMod or an ObstacleItemType.
  template <auto kAction>
  void On() {
    Choose(kAction);
  }

  Ref<MyCheatManager> cheats;
  Ref<GameObject> actions;
  std::shared_ptr<const Template> obstacleButton;
};
