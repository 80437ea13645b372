#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Sends an AdBubble across the main scene from time to time. Field: adBubbles, the names of their templates.
class BubbleAdController final : public Component {
 public:
  static inline Ref<BubbleAdController> instance;
  static void Describe(Description<BubbleAdController>& type);

  // Restarts the countdown to the next bubble.
  void StartBubble();
  // Shows a bubble if the player is in the main scene and a video is ready. Otherwise only asks the provider for a
  // video.
  void ShowAdBubble();

  void OnCreated() override;
  void OnStart() override { OnPause(false); }
  void OnPause(bool paused) override;

 private:
  Routine CountSeconds();

  std::vector<std::string> adBubbles;
  Ref<GameObject> lastGeneratedbubble;
  Running routine;
};
