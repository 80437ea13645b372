/*
 * Spawns the player for the requested film if there is none yet, and starts it.
 */
#include "game/meta/cutscenes/StoryFilms.h"

#include "engine/objects/Scenes.h"
#include "game/meta/cutscenes/FilmPlayer.h"

namespace {

template <class Player>
void PlayWith(std::string_view path, Callback<> done) {
  if (!Player::Instance) GameObject::Spawn(path, Scenes::Find("MainCanvas"));
  // If there is still no player after spawning, the story goes on without the film.
  if (!Player::Instance) return done();
  Player::Instance->StartPlay(std::move(done));
}

}  // namespace

void StoryFilms::Initialize() { Provide(this); }

void StoryFilms::PlayFilm(StoryFilm film, Callback<> done) {
  if (film == StoryFilm::Arrival) return PlayWith<SequencialSpinePlay>("StoryVideoTemplate", std::move(done));
  PlayWith<SequencialSpinePlayVideo2>("StoryVideoTemplate2", std::move(done));
}
