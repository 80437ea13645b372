#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "tests/journeys/month/Diary.h"

class GameObject;

// A player who comes back every day. He follows no script: he answers what is in front of him by his habits, until
// he is at home again. Each operation begins and ends there, and ends with a look into the wallet.
class Regular {
 public:
  explicit Regular(Game& game) : diary(game), game(game) {}

  void Settle();
  // Opens what is new on the main screen, and what carries a mark.
  void AnswerCalls();
  // He looks at everything again.
  void WakeUp() { known.clear(); }
  // False when he has no life for it.
  bool PlayLevel();
  void SpendStars();
  void JoinTeam();
  void PlayTileGames();
  // Those that a new device lacks.
  void DownloadEpisodes();
  void BuyCoins();
  // He begins something, and does not wait for it.
  void BreakOff();
  int Level() const;

  Diary diary;
  // The popups that he has seen.
  std::set<std::string> met;

 private:
  // False when he is at home and nothing happens.
  bool Respond();
  std::string FrontScreen() const;
  void Arrive(const std::string& front);
  void WorkScreen();
  void WorkTaskList();
  void WorkDoor();
  bool Buys();
  void PlayBoard();
  // Whether one of these was there. With `once`, none that he has pressed since he left home.
  bool Press(const std::vector<std::string>& names, bool once);
  void Visit(const std::string& button);
  std::optional<int> AffordableTask() const;

  Game& game;
  std::string screen;
  // Since the screen came or he pressed something.
  int glances = 0;
  std::set<std::string> pressed;
  std::set<std::string> known;
  bool wantsToPlay = false;
  bool isComingHome = false;
  // His last press was a wish, not a way out.
  bool hasAsked = false;
  bool hasBoughtMoves = false;
  int lossesInARow = 0;
  int winsInARow = 0;
};
