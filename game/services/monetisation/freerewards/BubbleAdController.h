#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Sends an AdBubble across the main scene now and then. Field: adBubbles (templates).
class BubbleAdController final : public Component {
 public:
  static inline Ref<BubbleAdController> instance;
  static void Describe(Description<BubbleAdController>& type);

  // Counts from the beginning.
  void StartBubble();
  // Without a video to offer, it asks for one in place of showing a bubble.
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
