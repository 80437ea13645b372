#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "tests/journeys/month/Diary.h"

class GameObject;

// A simulated player who comes back every day. There is no script: Habits.h says what the player presses on each
// screen.
// Call Settle first. It answers all screens until the main screen is free, and then checks what the player owns. The
// other functions need a free main screen, and end with Settle. Only BreakOff leaves the player somewhere else.
class Regular {
 public:
  explicit Regular(Game& game) : diary(game), game(game) {}

  void Settle();
  // Presses the buttons of the main screen that are new or carry a mark, and answers the screens that they open.
  void AnswerCalls();
  // Forgets which buttons are known, so that AnswerCalls presses all of them again.
  void WakeUp() { known.clear(); }
  // Returns false if the player has no life, and can't spare the coins for new ones.
  bool PlayLevel();
  void SpendStars();
  void JoinTeam();
  void PlayTileGames();
  // Downloads the episodes that a new device lacks.
  void DownloadEpisodes();
  void BuyCoins();
  // Presses a random button of the main screen, and returns a few seconds later without answering what has opened.
  void BreakOff();
  int Level() const;

  Diary diary;
  // The names of all popups that the player has seen.
  std::set<std::string> met;

 private:
  // Does what a player would do on the screen in front. Returns false if that is the free main screen.
  bool Respond();
  std::string FrontScreen() const;
  void Arrive(const std::string& front);
  void WorkScreen();
  void WorkTaskList();
  void WorkDoor();
  bool Buys();
  void PlayBoard();
  // Presses the first of these buttons that is there, and returns false if there is none. With `once`, leaves out those
  // that were already pressed since Settle was called.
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
