#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Animator;
class CutsceneManager;

// Lets a figure walk when it comes into view, unless a cutscene is running.
class VisibilityObject final : public Component {
 public:
  static void Describe(Description<VisibilityObject>& type);

  void OnStart() override;
  void OnSeen(bool onScreen) override;

 private:
  static constexpr float kSettlingSeconds = 1;

  // The Animator that moves the figure along its path.
  Ref<Animator> Agent;
  float DefaultSpeed = 1.3f;
  Ref<CutsceneManager> _cutsceneManager;
  bool CaniSTART = false;
};
