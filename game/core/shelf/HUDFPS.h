#pragma once

#include "engine/objects/Component.h"

class Text;

// Shows the frame rate, and updates it every half second. Destroys its object unless `isShown` is set, so players never
// see it.
class HUDFPS final : public Component {
 public:
  static inline Ref<HUDFPS> Instance;
  static void Describe(Description<HUDFPS>& type);

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  Routine ShowRate();

  bool isShown = false;
  Ref<Text> FPStext;
  int frames = 0;
  float duration = 0;
};
