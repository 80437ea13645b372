/*
 * Passes requests from the cutscene port on to the cutscene manager or to one of two film players.
 * Both may be absent: a request to play then calls `done` at once, so that the caller isn't left
 * waiting. Named cutscenes also keep their progress in the preferences until they finish.
 */
#include "game/meta/cutscenes/CutsceneProvider.h"

#include "engine/files/Preferences.h"
#include "engine/inject/Signals.h"
#include "engine/objects/Scenes.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/films/SequencialSpinePlay.h"
#include "game/meta/cutscenes/films/SequencialSpinePlayVideo2.h"

namespace {

template <class Player>
void PlayWith(std::string_view path, Callback<> done) {
  // Spawning is expected to set the static instance, which is why it is checked again right after.
  // A player that is already there is used again.
  if (!Player::Instace) GameObject::Spawn(path, Scenes::Find("MainCanvas"));
  if (!Player::Instace) return done();
  Player::Instace->StartPlay(std::move(done));
}

template <class Player>
bool IsPlaying() {
  return Player::Instace && Player::Instace->IsPlaying();
}

}  // namespace

bool CutsceneProvider::IsAnyCutsceneRunning() const {
  // Films run outside the manager, so they have to be asked separately.
  return (CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning()) ||
         IsPlaying<SequencialSpinePlay>() || IsPlaying<SequencialSpinePlayVideo2>();
}

void CutsceneProvider::ListenToCutscenes(Callback<bool> handler) {
  // The subscription belongs to the handler's owner, not to this provider.
  Signals::Process().Subscribe<CutsceneSignal>(Owner(handler.Life()).Get(),
                                               [handler](const CutsceneSignal& signal) { handler(signal.IsStarted); });
}

void CutsceneProvider::PlayFilm(StoryFilm film, Callback<> done) {
  if (film == StoryFilm::Arrival) return PlayWith<SequencialSpinePlay>("StoryVideoTemplate", std::move(done));
  PlayWith<SequencialSpinePlayVideo2>("StoryVideoTemplate2", std::move(done));
}

void CutsceneProvider::PlayCutsceneByName(std::string_view name, Callback<> done) {
  if (!CutsceneManager::Instance) return done();
  // If the player closes the game during the cutscene, it goes on at the same place after the next start.
  const std::string key = Concat("PlayedCommands_", name);
  const auto keep = [key](int playedCommands) { Preferences::SetInt(key, playedCommands); };
  // The saved count tells the manager where to go on, and `keep` stores each new count that it
  // reports.
  CutsceneManager::Instance->PlayCutsceneByName(name, Preferences::GetInt(key), {this, keep})
      .Finally(this, [key, done] {
        // Forget the progress before calling back, so that a replay started from `done` begins at
        // the first command.
        Preferences::Delete(key);
        done();
      });
}

void CutsceneProvider::DestroyCutsceneManager() {
  if (CutsceneManager::Instance) CutsceneManager::Instance->Object().Destroy();
}
