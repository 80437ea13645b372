#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class DropCandyItemContainerHandler;
class MyPowerBoostAnimHelper;
class SquareGroupBlockModel;
struct DropCandyItemContainerShakeParam;

// What the effects of power-ups do on the board. These functions also work if the scene lacks an optional manager, such
// as the one for ropes.
namespace PowerUpBoard {

using Squares = std::vector<SquarePos>;

MyPowerBoostAnimHelper& Animations();
// Returns the owner of all callbacks and timers of running effects: MyPowerBoostHandler::EffectsOwner.
Owner EffectsOwner();
// The first returns the action as a callback, the second calls it after `waitTime` seconds of game time. The end of the
// level cancels both.
Callback<> Step(std::function<void()> action);
void WaitAndCall(float waitTime, std::function<void()> actionToCall);

// Returns the position followed by the text, for example "[3,5]ConsumeBomb".
std::string KeyAt(SquarePos position, std::string_view text);
// True if the square is playable and in the active area.
bool IsRealSquare(SquarePos position);
Squares RealSquaresAround(SquarePos center, std::span<const SquarePos> offsets);
void Append(Squares& squares, std::span<const SquarePos> more);

void RunGravity(SquarePos position);
void RunGravity(std::span<const SquarePos> positions);
void CheckMatches(std::span<const SquarePos> positions);
// Hits the square's block, top obstacle or floor ice, but not its piece. The hit has no source id.
void HitLayers(SquarePos position, DropItemType sourceType);
// Removes all that lies on the square, at once and without an animation.
void RemoveContainer(SquarePos position);
DropCandyItemContainerHandler* ContainerAt(SquarePos position);
SquareGroupBlockModel* BlockAt(SquarePos position);

bool HasCarpet(SquarePos position);
bool CanSpreadCarpet(SquarePos position);
bool CanCarryCarpet(SquarePos position);
void LayCarpet(SquarePos position);
// Lays carpet on `position`, if `source` has carpet that may spread.
void SpreadCarpet(SquarePos source, SquarePos position);

void BreakRopeBetween(SquarePos a, SquarePos b);
// Breaks the ropes of one ring around the square. Ring 0 is the square's own four sides, ring 4 is the last.
void BreakRopeRing(SquarePos center, int ring);
void BreakAllRopes();

// Calls `shake` for what lies on the square when a wave from `center` arrives there, if it can be moved then.
void WhenWaveArrives(SquarePos center, SquarePos position, const DropCandyItemContainerShakeParam& parameters,
                     std::function<void(DropCandyItemContainerHandler&)> shake);
// Lets cords, bees, ribbons and blocks flinch, because an effect passes them. The effect comes from `source`, and
// `push` is its direction.
void Startle(SquarePos position, SquarePos source, SquarePos push);

}  // namespace PowerUpBoard
