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

// The speech box, which types its line out. Fields: text, source, animator, nextMark, _suspenseImage,
// _suspenseImageObject.
class MansionChatArea : public ChatBaseElement {
 public:
  static constexpr char DialogSpeedName[] = "DialogSpeed";
  static constexpr char DialogSpeedPerFrameName[] = "DialogCharacterPerFrame";

  static void Describe(Description<MansionChatArea>& type);

  void Fill(std::string_view line, Side speakerSide, std::string_view suspenseSpriteName);
  // Narrower, and on the speaker's side; or as wide as it was made.
  void KeepToSpeaker(bool isNarrow);
  void Enter(Callback<> callback) override;
  void Exit(Callback<> callback) override;
  void Activate() override {}
  void Deactivate() override {}
  // Shows the rest of the line at once; false when there was none.
  bool EndLoading();

  void OnCreated() override;

  Ref<Text> text;
  // The area shows that the speaker is typing.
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
  // Shown when the line is whole.
  Ref<GameObject> nextMark;
  Ref<Image> _suspenseImage;
  Ref<GameObject> _suspenseImageObject;
  // The box itself, which follows the text's width a little later.
  Ref<Rect> frame;
  float wideWidth = 0;
  Tween widening;
  std::string message;
  std::string _suspenseSpriteName;
  Running activeTextCr;
  Tween suspenseFade;
  // The suspense picture is shown.
  bool _isAlreadyEntered = false;
};
