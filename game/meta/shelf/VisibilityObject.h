#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Animator;
class CutsceneManager;

// Sets a figure walking when it comes into sight, unless a cutscene runs.
class VisibilityObject final : public Component {
 public:
  static void Describe(Description<VisibilityObject>& type);

  void OnStart() override;
  void OnSeen(bool onScreen) override;

 private:
  static constexpr float kSettlingSeconds = 1;

  // What moves the figure along its way.
  Ref<Animator> Agent;
  float DefaultSpeed = 1.3f;
  Ref<CutsceneManager> _cutsceneManager;
  bool CaniSTART = false;
};
