#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/objects/Callback.h"
#include "game/board/core/level/BoardRoles.h"

class DropCandyItemContainerHandler;
class DropCandyItemController;
class Template;

// Creates the objects of the containers, finds them by the container's id, and plays swaps.
//
// A container is removed in two steps. RemoveContainerAt frees the square at once, while the content is still animated.
// DestroyContainerOf returns the object to the pool when the animation has ended.
class DropCandyItemContainerController final : public BoardManager<DropCandyItemContainerController>,
                                               public I_PieceViews {
 public:
  static constexpr std::string_view containerLabel = "Container ";
  static constexpr int kNoContainer = -1;

  static void Describe(Description<DropCandyItemContainerController>& type);

  // Creates the square's container: its model and its object. The next two create only one of them. What exists already
  // is kept.
  void CreateContainerItem(MyBoardItemSquareModel& square);
  void CreateContainerItemModel(MyBoardItemSquareModel& square);
  void CreateContainerObjFromModel(const MyBoardItemSquareModel& square);

  // Removes the container from its square, and its content from the counts in Match3LimitsDataManager. Returns the
  // container's id, or kNoContainer.
  int RemoveContainerAt(MyBoardItemSquareModel* square);
  int RemoveContainerAt(MyBoardItemSquareModel& square) { return RemoveContainerAt(&square); }
  // Returns the object of a removed container to the pool, with the piece and the obstacles in it. Does nothing for any
  // other id.
  void DestroyContainerOf(int guid);
  void Clear() override;

  // These functions return null or false if the square has no container. A removed container is no longer found.
  bool IsContainerAt(SquarePos position) const { return GetContainerController(position) != nullptr; }
  DropCandyItemContainerHandler* GetContainerController(SquarePos position) const;
  DropCandyItemContainerHandler* GetContainerController(const MyBoardItemSquareModel& square) const;
  DropCandyItemContainerHandler* GetDropContainerController(int guid) const;
  DropCandyItemController* GetDropController(SquarePos position) const;
  GameObject* GetContainerObject(const MyBoardItemSquareModel& square) const;
  GameObject* GetContainerContentRoot(const MyBoardItemSquareModel& square) const;
  bool IsLadyBugOn(const MyBoardItemSquareModel& square) const override;

  // Swaps the containers of the two squares at once, and plays the swap. Locks no squares.
  // If there is nothing to animate, this function and the next three call `onComplete` at once.
  void Swap(SquarePos from, SquarePos to, Callback<> onComplete);
  // Takes back a swap that made no match. `from` is the square to which the player moved the piece. Both squares are
  // locked until the pieces are back.
  void UndoSwap(SquarePos from, SquarePos to, Callback<> onComplete);
  // Lets one power-up slide onto another, with which it is combined. The models stay where they are.
  void SwapCombo(SquarePos from, SquarePos to, Callback<> onComplete);
  // Lets a piece bump towards `to`, because it cannot be moved there.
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
