#pragma once

#include <initializer_list>
#include <string>

#include "engine/objects/Ref.h"

class Game;
class MakeoverEpisodeController;
class SpineTextureChange;
struct MainTask;

// One episode in the main scene, with its tasks played by cutscenes that hold nothing else.
class GuestStage {
 public:
  // Without `byHand` no task waits for a finger on the guest.
  explicit GuestStage(Game& game, int episode = 1, bool byHand = false);

  MakeoverEpisodeController& Episode() const;
  SpineTextureChange& Guest() const;
  // By its picture's name after the dash: "hair", "main".
  int IdOf(const std::string& thing) const;
  MainTask& Task(const std::string& thing) const;
  bool Wears(const std::string& slot) const;

  // Begins one cutscene with these tasks.
  void Begin(std::initializer_list<std::string> things);
  void BeginReveal();
  bool IsStoryWaiting() const;
  void UntilPanel();
  void UntilStoryEnds(double limit = 30);

  void Pick(int column, int option);
  void Switch(const std::string& thing);
  void Confirm();
  // A whole cutscene; the options are those of the columns, each opened in turn.
  void Choose(const std::string& thing, std::initializer_list<int> options);

 private:
  Game& game;
};
