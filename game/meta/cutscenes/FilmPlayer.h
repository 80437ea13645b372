#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Button;

// Plays the state "Film" of its object's animator over the whole screen.
class FilmPlayer : public Component {
 public:
  static void Describe(Description<FilmPlayer>& type);

  // Calls back once: at the film's end, or when it is skipped.
  void StartPlay(Callback<> onComplete);

 protected:
  // What becomes of the last picture.
  virtual void Leave() {}

 private:
  void Finish();

  Ref<Button> skipButton;
  Callback<> onComplete;
  bool isPlaying = false;
};

// The film before level 1. Its last picture stays until the curtain has closed over it.
class SequencialSpinePlay final : public FilmPlayer {
 public:
  static inline Ref<SequencialSpinePlay> Instance;
  static void Describe(Description<SequencialSpinePlay>& type) { type.Base<FilmPlayer>(); }

  void OnCreated() override { Instance = this; }
};

// The film after level 1. It fades over to the main scene.
class SequencialSpinePlayVideo2 final : public FilmPlayer {
 public:
  static inline Ref<SequencialSpinePlayVideo2> Instance;
  static void Describe(Description<SequencialSpinePlayVideo2>& type) { type.Base<FilmPlayer>(); }

  void OnCreated() override { Instance = this; }

 private:
  void Leave() override;
};
