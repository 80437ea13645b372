#pragma once

#include "game/ports/StoryPort.h"

// The part of the story that plays the films of the first hour. It takes the port unless somebody has it, who then
// derives from this class.
class StoryFilms : public Tracked, public StoryPort {
 public:
  void Initialize();

  void PlayFilm(StoryFilm film, Callback<> done) override;
};
