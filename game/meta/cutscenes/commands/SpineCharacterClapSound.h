#pragma once

#include <string>

#include "engine/objects/Component.h"

class SkeletonView;
struct SkeletonEvent;

// Lets a skeleton's clapping be heard. Fields: spineCharacter, clapEventName.
class SpineCharacterClapSound final : public Component {
 public:
  static void Describe(Description<SpineCharacterClapSound>& type);

  void OnEnabled() override;

 private:
  void OnSkeletonEvent(const SkeletonEvent& event);

  Ref<SkeletonView> spineCharacter;
  std::string clapEventName = "WELL DONE POPUP CLAP";
};
