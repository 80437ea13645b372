#pragma once

#include <string>

#include "engine/objects/Component.h"

class SkeletonView;
struct SkeletonEvent;

// Plays the sound of clapping each time the skeleton's animation raises the event `clapEventName`.
class SpineCharacterClapSound final : public Component {
 public:
  static void Describe(Description<SpineCharacterClapSound>& type);

  void OnEnabled() override;

 private:
  void OnSkeletonEvent(const SkeletonEvent& event);

  Ref<SkeletonView> spineCharacter;
  std::string clapEventName = "WELL DONE POPUP CLAP";
};
