#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Slider;
class Text;

// A slider with a label that shows its value.
class LabeledSlider final : public Component {
 public:
  static void Describe(Description<LabeledSlider>& type);

  void AddListener(const Callback<float>& listener);

  void OnStart() override;

  Ref<::Slider> Slider;
  Ref<Text> Value;
};
