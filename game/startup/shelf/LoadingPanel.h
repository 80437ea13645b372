#pragma once

#include "engine/objects/Component.h"

class Image;

// A wait symbol that turns in steps over the main canvas.
class LoadingPanel final : public Component {
 public:
  static constexpr char DefaultCanvasName[] = "MainCanvas";

  // The panel goes with its canvas.
  static inline Ref<GameObject> Instance;
  static void Describe(Description<LoadingPanel>& type);

  // Does nothing in a scene without a main canvas.
  static void Show();
  static void Hide();

  void OnEnabled() override;
  void OnDisabled() override { StopAll(); }

  // Steps in a second, and in a full turn.
  float TurnPerSecond = 12;
  int Step = 12;
  Ref<Image> LoaderImage;

 private:
  Routine Turn();

  static inline Ref<GameObject> _defaultCanvas;
};
