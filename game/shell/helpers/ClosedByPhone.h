#pragma once

// Phones close games that lie in the background: during a call, a photo, a bus change. A board that was open then
// counts as never begun. Who closes a bad board himself would be back in less than two minutes.
namespace ClosedByPhone {

// The game goes to the background with a board open that is not lost, and comes back to the front. So it does behind a
// video, once that has saved a board that was lost.
void OnPause(bool paused);
// It ends in an orderly way. If it went to the background only for that, its player has closed it.
void OnQuit();
bool IsNoted();
// At the next start, once.
bool Take();

}  // namespace ClosedByPhone
