#pragma once

#include "engine/objects/Component.h"
#include "game/ports/StoryPort.h"

class PopupManager;

// Holds queued popups back during cutscenes, and shows that an episode is complete.
class MainSceneEventListener final : public Component {
 public:
  static void Describe(Description<MainSceneEventListener>& type);

  void OnStart() override;
  void OnDestroyed() override;

  void OnCutsceneSignal(bool isStarted);
  void OnEpisodeComplete(const StoryPort::CompletedEpisode& episode);

 private:
  Routine ListenWhenReady();

  Ref<PopupManager> _popupManager;
  int runningCutscenes = 0;
};
