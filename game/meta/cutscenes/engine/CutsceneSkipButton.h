#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/popups/KeyCounter.h"

class Button;
class CutsceneManager;
class Group;
class Signals;
struct CutsceneSignal;

// The skip button of cutscenes. A press ends the dialogue and starts the fast-forward. A command can hide the button
// with a key, usually its own name.
class CutsceneSkipButton final : public Component {
 public:
  static void Describe(Description<CutsceneSkipButton>& type);

  // Fades the button in after a second.
  void ShowSkipButton();
  // Hides the button until the key is removed. A key that was added twice must be removed twice.
  void AddHideKey(std::string_view commandName);
  void RemoveHideKey(std::string_view commandName) { KeyCounter.RemoveLock(commandName); }
  void HideButtonDirect();
  void ShowButtonDirect();
  void ResetSkipButton() { KeyCounter.Reset(); }
  void ForceFinishActiveSequence() { _sequence.Complete(); }
  bool CanSkip() const;

  void OnCreated() override;
  void OnDisabled() override;

 private:
  void OnCutsceneSignal(const CutsceneSignal& signal);
  void OnClick();
  bool MayShow() const { return KeyCounter.IsOpen() && CanSkip(); }
  Tween FadeIn();
  Tween FadeOut();

  Ref<CutsceneManager> _cutsceneManager;
  Ref<Signals> _signalBus;
  Ref<::Button> Button;
  Ref<Group> CanvasGroup;
  Tween _sequence;
  ::KeyCounter KeyCounter{false, "skip button"};
};
