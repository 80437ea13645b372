#pragma once

#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/dialogue/ChatBaseElement.h"

class AudioSource;
class GameConfigManager;
class Image;
class MansionAnimationControl;
class Rect;
class Text;

// The speech box. It types out a line, a few characters in each frame.
class MansionChatArea : public ChatBaseElement {
 public:
  static constexpr char DialogSpeedName[] = "DialogSpeed";
  static constexpr char DialogSpeedPerFrameName[] = "DialogCharacterPerFrame";

  static void Describe(Description<MansionChatArea>& type);

  void Fill(std::string_view line, Side speakerSide, std::string_view suspenseSpriteName);
  // If `isNarrow`, makes the box narrower and moves it to the speaker's side. Otherwise gives it back its full width.
  void KeepToSpeaker(bool isNarrow);
  void Enter(Callback<> callback) override;
  void Exit(Callback<> callback) override;
  void Activate() override {}
  void Deactivate() override {}
  // Shows the rest of a line that is still being typed out. Returns false if the line was already complete.
  bool EndLoading();

  void OnCreated() override;

  Ref<Text> text;
  // True while a line is being typed out.
  bool isLoading = false;
  float DialogSpeed = 0.01f;
  int DialogSpeedPerFrame = 4;

 protected:
  virtual std::string TermOf(const std::string& line) const;

 private:
  void StartTyping();
  Routine TypeText();
  void StopTyping();
  void ShowSuspense();
  void HideSuspense();

  Ref<GameConfigManager> _configManager;
  Ref<AudioSource> source;
  Ref<MansionAnimationControl> animator;
  // Shows the player that a tap leads on. Visible when the line is complete.
  Ref<GameObject> nextMark;
  Ref<Image> _suspenseImage;
  Ref<GameObject> _suspenseImageObject;
  // The drawn box. When the width changes, the text has its new width at once, and the box follows within a moment.
  Ref<Rect> frame;
  float wideWidth = 0;
  Tween widening;
  std::string message;
  std::string _suspenseSpriteName;
  Running activeTextCr;
  Tween suspenseFade;
  // True while the suspense picture is shown.
  bool _isAlreadyEntered = false;
};
