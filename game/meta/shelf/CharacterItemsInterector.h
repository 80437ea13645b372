#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Drawable;
class Signals;

// Fades a character's props in when an animation asks for them, and out when a cutscene starts.
class CharacterItemsInterector final : public Component {
 public:
  struct AllParticles {
    static void Describe(Description<AllParticles>& type);

    Ref<GameObject> Particle;
    float StartDelay = 0;
    float StopDelay = 0;
  };

  struct ActivityObjects {
    static void Describe(Description<ActivityObjects>& type);

    std::string ObjectName;
    // Tells when TurnOffAllObjects hides the props. The key in the store is the character's name followed by
    // `ObjectName`.
    //   false: hides them unless the store has the key.
    //   true: hides them only if the store has the key with "_ON" at its end.
    bool isInvertedAction = false;
    std::vector<Ref<Drawable>> ActivityObject;
    std::vector<std::string> AnimName;
    std::vector<AllParticles> _AllParticles;
  };

  static void Describe(Description<CharacterItemsInterector>& type);

  void Turn_On_ObjectFor(const std::string& AnimName);
  void TurnOffAllObjects();
  // If `immediately` is true, the next props appear without a fade.
  void ChangeObjectOnState(bool immediately) { isImidiately = immediately; }

  void OnStart() override;

 private:
  void ClearOldTweens(Callback<> then);
  Routine WaitForFades(Callback<> then);
  void FadeIn(const ActivityObjects& group);
  void FadeOut(const ActivityObjects& group);
  bool IsDueToGoOff(const ActivityObjects& group) const;

  Ref<Signals> _signalBus;
  bool isImidiately = false;
  std::vector<ActivityObjects> MyActivityObjects;
  std::vector<Tween> fades;
  Running OldTweens;
};

// Returns the name of the character's object without "(Clone)". The character's keys in the store begin with this name.
std::string CharacterNameOf(const GameObject& character);
