#pragma once

#include <initializer_list>
#include <string>

#include "engine/objects/Ref.h"

class Game;
class MakeoverEpisodeController;
class SpineTextureChange;
struct MainTask;

// Opens an episode on the main screen. Its tasks can then be played in any order, in cutscenes that contain nothing
// else.
class GuestStage {
 public:
  // In some tasks the player rubs the guest with a finger. Without `byHand`, these tasks don't wait for that.
  explicit GuestStage(Game& game, int episode = 1, bool byHand = false);

  MakeoverEpisodeController& Episode() const;
  SpineTextureChange& Guest() const;
  // These two find a task by the end of its picture's name, behind the last dash: "hair", "main".
  int IdOf(const std::string& thing) const;
  MainTask& Task(const std::string& thing) const;
  bool Wears(const std::string& slot) const;

  // Starts a cutscene with these tasks.
  void Begin(std::initializer_list<std::string> things);
  void BeginReveal();
  bool IsStoryWaiting() const;
  void UntilPanel();
  void UntilStoryEnds(double limit = 30);

  void Pick(int column, int option);
  void Switch(const std::string& thing);
  void Confirm();
  // Plays the task once for each of `options`, and waits until the cutscene has ended. The first number is an option of
  // the first column, the second number one of the second column, and so on.
  void Choose(const std::string& thing, std::initializer_list<int> options);

 private:
  Game& game;
};
