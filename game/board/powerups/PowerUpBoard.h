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

// What all effects do with the board. A level's optional managers may be missing; these answer all the same.
namespace PowerUpBoard {

using Squares = std::vector<SquarePos>;

MyPowerBoostAnimHelper& Animations();
// See MyPowerBoostHandler::Round.
Owner EffectsOwner();
// A callback, and a call after so much game time, that the end of the level cancels.
Callback<> Step(std::function<void()> action);
void WaitAndCall(float waitTime, std::function<void()> actionToCall);

// "[3,5]" and the text.
std::string KeyAt(SquarePos position, std::string_view text);
// In the active area, and no hole.
bool IsRealSquare(SquarePos position);
Squares RealSquaresAround(SquarePos center, std::span<const SquarePos> offsets);
void Append(Squares& squares, std::span<const SquarePos> more);

void RunGravity(SquarePos position);
void RunGravity(std::span<const SquarePos> positions);
void CheckMatches(std::span<const SquarePos> positions);
// What lies under and on the square, not its piece, takes a power-up's hit without a source id.
void HitLayers(SquarePos position, DropItemType sourceType);
// At once, without an animation.
void RemoveContainer(SquarePos position);
DropCandyItemContainerHandler* ContainerAt(SquarePos position);
SquareGroupBlockModel* BlockAt(SquarePos position);

bool HasCarpet(SquarePos position);
bool CanSpreadCarpet(SquarePos position);
bool CanCarryCarpet(SquarePos position);
void LayCarpet(SquarePos position);
// If the source has one that may spread.
void SpreadCarpet(SquarePos source, SquarePos position);

void BreakRopeBetween(SquarePos a, SquarePos b);
// Ring 0 is the square's own four sides; the last is 4.
void BreakRopeRing(SquarePos center, int ring);
void BreakAllRopes();

// Shakes the square's item when a wave from `center` gets there, if it may move then.
void WhenWaveArrives(SquarePos center, SquarePos position, const DropCandyItemContainerShakeParam& parameters,
                     std::function<void(DropCandyItemContainerHandler&)> shake);
// Cords, bees, bows and blocks flinch when an effect from `source` passes them in the direction `push`.
void Startle(SquarePos position, SquarePos source, SquarePos push);

}  // namespace PowerUpBoard
