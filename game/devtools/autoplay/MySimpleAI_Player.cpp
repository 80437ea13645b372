/*
 * Polls until the board rests, moves, then pauses for two seconds; the end of the game is tested
 * before each such round.
 */
#include "game/devtools/autoplay/MySimpleAI_Player.h"

#include "game/board/core/animation/BoardRest.h"

REGISTER(MySimpleAI_Player);

void MySimpleAI_Player::Describe(Description<MySimpleAI_Player>& type) { type.Base<HintFollowingPlayer>(); }

Routine MySimpleAI_Player::Play() {
  while (!HasEnded()) {
    while (BoardRest::IsBusy()) co_await Seconds(Wait1);
    PerformMove();
    co_await Seconds(Wait2);
  }
  co_await FinishAfter(Wait1);
}
