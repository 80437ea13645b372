#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/objects/Callback.h"
#include "game/board/core/level/BoardRoles.h"

class DropCandyItemContainerHandler;
class DropCandyItemController;
class Template;

// Knows the object of every container by the container's id, and plays the swaps.
//
// A container is removed in two steps, so that its square is free while its content still animates: RemoveContainerAt
// now, DestroyContainerOf when the animation has ended.
class DropCandyItemContainerController final : public BoardManager<DropCandyItemContainerController>,
                                               public I_PieceViews {
 public:
  static constexpr std::string_view containerLabel = "Container ";
  static constexpr int kNoContainer = -1;

  static void Describe(Description<DropCandyItemContainerController>& type);

  // Each leaves alone what is there already.
  void CreateContainerItem(MyBoardItemSquareModel& square);
  void CreateContainerItemModel(MyBoardItemSquareModel& square);
  void CreateContainerObjFromModel(const MyBoardItemSquareModel& square);

  // Takes the container off its square and its content off the limits' count. Gives its id, or kNoContainer.
  int RemoveContainerAt(MyBoardItemSquareModel* square);
  int RemoveContainerAt(MyBoardItemSquareModel& square) { return RemoveContainerAt(&square); }
  // Gives a removed container's object and all in it back to the pool. Any other id is harmless.
  void DestroyContainerOf(int guid);
  void Clear() override;

  // All of these answer none for a square without a container, and for a container that has been removed.
  bool IsContainerAt(SquarePos position) const { return GetContainerController(position) != nullptr; }
  DropCandyItemContainerHandler* GetContainerController(SquarePos position) const;
  DropCandyItemContainerHandler* GetContainerController(const MyBoardItemSquareModel& square) const;
  DropCandyItemContainerHandler* GetDropContainerController(int guid) const;
  DropCandyItemController* GetDropController(SquarePos position) const;
  GameObject* GetContainerObject(const MyBoardItemSquareModel& square) const;
  GameObject* GetContainerContentRoot(const MyBoardItemSquareModel& square) const;
  bool IsLadyBugOn(const MyBoardItemSquareModel& square) const override;

  // With nothing to animate these call back at once.
  // The squares exchange their containers inside the call. It takes no locks.
  void Swap(SquarePos from, SquarePos to, Callback<> onComplete);
  // Takes a swap back, under locks: `from` is where the player's piece has gone.
  void UndoSwap(SquarePos from, SquarePos to, Callback<> onComplete);
  // One power-up slides onto the other; the models stay where they are.
  void SwapCombo(SquarePos from, SquarePos to, Callback<> onComplete);
  // A bump towards `to`.
  void SwapUnavailable(SquarePos from, SquarePos to, Callback<> onComplete);

  std::shared_ptr<const Template> containerItemTemplate;
  Ref<GameObject> containerItemRoot;

 private:
  using Handlers = std::unordered_map<int, Ref<DropCandyItemContainerHandler>>;

  void Exchange(SquarePos primary, SquarePos secondary, Callback<> onComplete);
  Callback<> LockUntil(std::vector<SquarePos> squares, std::string_view word, Callback<> onComplete);
  void GiveBack(DropCandyItemContainerHandler& handler) const;

  Handlers containers;
  Handlers pendingRemovals;
};
