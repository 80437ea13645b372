#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "tests/journeys/month/Diary.h"

class GameObject;

// A player who comes back every day. There is no script: the player answers each screen by the habits in Habits.h,
// until the main screen is free again. Each function begins there. All but BreakOff also end there, and then check what
// the player owns.
class Regular {
 public:
  explicit Regular(Game& game) : diary(game), game(game) {}

  void Settle();
  // Opens the buttons of the main screen that are new or carry a mark.
  void AnswerCalls();
  // Forgets which buttons are known, so that AnswerCalls opens all of them again.
  void WakeUp() { known.clear(); }
  // Returns false if the player has no life for it.
  bool PlayLevel();
  void SpendStars();
  void JoinTeam();
  void PlayTileGames();
  // Downloads the episodes that a new device lacks.
  void DownloadEpisodes();
  void BuyCoins();
  // Opens something and leaves it in the middle.
  void BreakOff();
  int Level() const;

  Diary diary;
  // The names of all popups that the player has seen.
  std::set<std::string> met;

 private:
  // Does what a player would do on the screen in front. Returns false if that is the main screen and nothing happens
  // there.
  bool Respond();
  std::string FrontScreen() const;
  void Arrive(const std::string& front);
  void WorkScreen();
  void WorkTaskList();
  void WorkDoor();
  bool Buys();
  void PlayBoard();
  // Presses the first of these buttons that is there, and returns false if there is none. With `once`, leaves out those
  // that were pressed since the player left the main screen.
  bool Press(const std::vector<std::string>& names, bool once);
  void Visit(const std::string& button);
  std::optional<int> AffordableTask() const;

  Game& game;
  std::string screen;
  // How often the player has looked at the screen since it opened, or since the last press.
  int glances = 0;
  std::set<std::string> pressed;
  std::set<std::string> known;
  bool wantsToPlay = false;
  bool isComingHome = false;
  // True if the last press was one of the player's wishes, not a way out of the screen.
  bool hasAsked = false;
  bool hasBoughtMoves = false;
  int lossesInARow = 0;
  int winsInARow = 0;
};
