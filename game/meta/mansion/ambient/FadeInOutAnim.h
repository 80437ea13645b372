#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Image;

// Fades a group of pictures in and out. They start transparent.
class FadeInOutAnim final : public Component {
 public:
  static void Describe(Description<FadeInOutAnim>& type);

  void FadeInAnim(float duration) { FadeTo(1, duration); }
  // Fades the pictures out, and switches the particles off at once.
  void FadeOutAnima(float duration);

  void OnCreated() override { FadeTo(0, 0); }

 private:
  void FadeTo(float alpha, float duration);

  std::vector<Ref<Image>> objectImage;
  std::vector<Ref<GameObject>> ParticelObject;
};
