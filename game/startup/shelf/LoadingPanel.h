#pragma once

#include "engine/objects/Component.h"

class Image;

// A loading symbol that turns in steps, in front of the main canvas.
class LoadingPanel final : public Component {
 public:
  static constexpr char DefaultCanvasName[] = "MainCanvas";

  // Null after the main canvas has been deleted.
  static inline Ref<GameObject> Instance;
  static void Describe(Description<LoadingPanel>& type);

  // Does nothing in a scene without a main canvas.
  static void Show();
  static void Hide();

  void OnEnabled() override;
  void OnDisabled() override { StopAll(); }

  // The number of steps in a second. `Step` is the number of steps in a full turn.
  float TurnPerSecond = 12;
  int Step = 12;
  Ref<Image> LoaderImage;

 private:
  Routine Turn();

  static inline Ref<GameObject> _defaultCanvas;
};
