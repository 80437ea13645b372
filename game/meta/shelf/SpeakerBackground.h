#pragma once

#include "game/meta/cutscenes/dialogue/ChatBaseElement.h"

class Image;

// A picture behind a speaker in a dialogue. It slides in from the speaker's side of the screen.
class SpeakerBackground final : public ChatBaseElement {
 public:
  static void Describe(Description<SpeakerBackground>& type);

  void Fill(std::string_view spriteName);
  void Hide();
  // Never calls `callback`.
  void Enter(Callback<> callback) override;
  // Calls `callback` only if the picture had entered.
  void Exit(Callback<> callback) override;
  void Activate() override;
  void Deactivate() override;

 private:
  void Load(const std::string& spriteName);
  float RestingX() const;
  void PutAt(float x);
  float OutsideX() const;

  Ref<Image> image;
  std::string activeSpriteName;
  float positionX = 0;
  bool isActive = false;
  bool isEntered = false;
  bool isFilled = false;
};
