#pragma once

#include "engine/objects/Component.h"

class Signals;
class SpriteView;
struct CutsceneSignal;

// Hides the guest in the room when a cutscene starts, because its dialogues show the guest among the speakers. The next
// call that places the guest, such as `SpinesViewHandler::SetDefault`, shows them again.
class CharacterHideShowCutsceneStart final : public Component {
 public:
  static void Describe(Description<CharacterHideShowCutsceneStart>& type);

  void HideCharacter();
  void ShowCharacter();
  void HideBg();
  void ShowBg();

  void OnStart() override;

 private:
  static constexpr float kDimmedAlpha = 0.3f;
  static constexpr float kDimSeconds = 0.5f;

  void OnCutscene(const CutsceneSignal& signal);

  Ref<GameObject> Character;
  Ref<SpriteView> background;
  Ref<Signals> _SingalBus;
};
