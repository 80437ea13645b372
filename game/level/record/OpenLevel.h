#pragma once

enum class LevelResultType;

// The one record of the level that is being played: what it has cost, how far it has come, what it owes. Each step is
// noted in the frame that makes it. So whoever ends the level, its player or the next start, settles the same:
//
//   OpenLevel::Open(hasCostLife);  OpenLevel::Begin();  OpenLevel::Win({.stars = 1, .coins = 30});
//   OpenLevel::Settle(OpenLevel::End::Won);
namespace OpenLevel {

enum class End {
  None,
  // Its reward is paid.
  Won,
  Lost,
  // Its life and the day's tip level are there again.
  NeverBegun,
  // Nothing was left to play for: it is neither won nor lost here, and what it has cost comes back.
  WonElsewhere
};

struct Reward {
  int stars = 0;
  int coins = 0;
};

// The day's tip level is chosen. Until its first move it is not used up.
void ChooseTip();
// Its board stands.
void Open(bool hasCostLife);
// The first move is made: who ends the game now has left the level.
void Begin();
// The last move of a bonus level is made: whatever still falls, it is won. It would bring so much by now.
void BeSure(Reward reward);
// In the frame that commits it. A later call replaces the reward, which the success popup pays.
void Win(Reward reward);

// Whatever counts wins and losses hears of them here, and nowhere else.
void Settle(End end);
void Lose(LevelResultType result);

// The two steps of a start. The first pays a level that was won, before anybody asks for the player's; at home the
// second says how the last one has ended.
void PayWon();
End HowItEnded(bool isClosedByPhone);
bool IsNoted();
// By PayWon, until the level is settled.
Reward Paid();
// The player may have given a level up before this device had heard that there was nothing left to win.
void GiveBackLifeOfWonLevel();

}  // namespace OpenLevel
