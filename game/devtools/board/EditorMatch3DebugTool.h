#pragma once

#include "game/level/debug/Match3DebugActionMod.h"
#include "game/shell/popups/GamePopup.h"

class MyCheatManager;
class Template;
enum class ObstacleItemType;

// A popup for developers: it comes and goes without motion or sound.
class PlainToolPopup : public GamePopup {
 public:
  PlainToolPopup() { DontPlayOpenCloseSound = true; }

  void PlayShowAnimation(Callback<> callback) override { callback(); }
  void PlayHideAnimation(Callback<> callback) override { callback(); }
};

// Chooses what the next tap on a square does. Its buttons call "HammerButtonClick", "EraseButtonClick" and so on; those
// of the obstacles come from their families.
class EditorMatch3DebugTool final : public PlainToolPopup {
 public:
  static void Describe(Description<EditorMatch3DebugTool>& type);

  void Choose(Match3DebugActionMod mode);
  void Choose(ObstacleItemType obstacle);
  void CloseButtonClick() { Close(); }

  void OnStart() override;

 private:
  // A mode, or an obstacle.
  template <auto kAction>
  void On() {
    Choose(kAction);
  }

  Ref<MyCheatManager> cheats;
  Ref<GameObject> actions;
  std::shared_ptr<const Template> obstacleButton;
};
