#pragma once

#include "engine/objects/Component.h"

class Text;

// Shows the frame rate of each half second. Players never see it: it destroys its object unless `isShown` is set.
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
