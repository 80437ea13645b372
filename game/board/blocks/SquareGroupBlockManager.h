#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/level/BoardRoles.h"

class SquareGroupBlockController;
class Template;

// Owns all blocks. Puts a placeholder obstacle on every square that a block covers, counts the hits, and removes a
// block with its last hit.
class SquareGroupBlockManager final : public BoardManager<SquareGroupBlockManager>, public I_BlockMaker {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  static void Describe(Description<SquareGroupBlockManager>& type);
  // Returns the goal for which this type of block counts, or Match3TargetItemEnum::None.
  static Match3TargetItemEnum GetTargetTypeForSquareGroupBlock(SquareGroupBlockType type);

  void InitLevel(CandyLevelModelData& levelModel) override;
  // Returns the objects of all blocks to the pool, also of those that are just being removed, and everything that
  // blocks have thrown.
  void Clear() override;
  std::string StatusOf(const SquarePos& square) const override;

  BlockModelPtr CreateSquareGroupBlockModel(const SquareGroupBlockData& data) override;
  BlockModelPtr CreateCandyCollectorBlockModel(const CandyCollectorBlockData& candyCollectorData) override;
  BlockModelPtr CreateChocolateBoxBlockModel(const ChocolateBlockItemData& cakeData) override;
  BlockModelPtr CreateChocoKulfiBlockModel(const ChocoKulfiBucketData& chocoKulfiBucketData) override;
  BlockModelPtr CreateJellyBucketBlockModel(const IceFreezerBlockData& jellyBucketData) override;
  BlockModelPtr CreateWoodCutterBlockModel(const WoodCutterBlockData& data) override;
  BlockModelPtr CreateBlueCartoonBlockModel(const BlueCartoonBlockData& data) override;
  BlockModelPtr CreatePillerBalloonBlockModel(const PillerBalloonBlockData& data) override;
  // Creates a block with its object while the level is running.
  void CreateSquareGroupBlock(SquarePos position, SquareGroupBlockType type, int itemAmount);
  void CreateSquareGroupBlockObjectFromModel(const BlockModelPtr& model);
  TemplatePtr GetSquareGroupBlockTemplate(SquareGroupBlockType type) const;

  // Returns the block that covers the square, or null. After its last hit a block is no longer found.
  BlockModelPtr GetSquareGroupBlock(SquarePos position) const;
  // Returns the controller of the block whose main square is `position`, or null. It is found until the block's removal
  // has ended.
  SquareGroupBlockController* GetBlockController(SquarePos position) const;
  SquareGroupBlockController* GetSquareGroupBlockController(const SquareGroupBlockModel& model) const {
    return GetBlockController(model.mainPosition);
  }
  std::optional<SquarePos> GetSquareGroupBlockPosition(const SquareGroupBlockModel& model) const;
  // Returns every block of this type once, however many squares it covers.
  std::vector<BlockModelPtr> GetSquareGroupBlocks(SquareGroupBlockType type) const;
  // True if blocks of this type are collected for a goal of the level, and the goal still needs more of them.
  bool IsTarget(SquareGroupBlockType type) const;

  // Call this when the player touches the square. The block there may react with an animation.
  void TouchBlockAt(SquarePos position) const;
  TriggeredCandyResultEnum DecreaseSquareGroupBlockDurability(SquarePos position, TriggeredSourceType source,
                                                              int sourceId, DropItemType sourceType);
  // Frees one square of a long block. If this is the main square, the manager forgets the block's controller, which
  // must return its object to the pool itself.
  void RemoveSquareGroupBlockModelFromMainBlock(SquarePos position);

  Ref<GameObject> SquareGroupBlockTransformRoot;
  // The parent of the objects that blocks throw.
  Ref<GameObject> itemTransformRoot;
  TemplatePtr milkBottleBlockTemplate;
  TemplatePtr HenBlockTemplate;
  TemplatePtr JamCupsBlockTemplate;
  TemplatePtr candyCollectorBlockTemplate;
  TemplatePtr StraberryPieBlockTemplate;
  TemplatePtr CreamMachineTemplate;
  TemplatePtr flowerBedBlockTemplate;
  TemplatePtr PurpleChocolateBlockTemplate;
  TemplatePtr ChocoKulfiBucketBlockTemplate;
  TemplatePtr IceFreezerBlockTemplate;
  TemplatePtr WoodCutterTemplate;
  TemplatePtr BlueCartoonTemplate;
  TemplatePtr BigPenguinTemplate;
  TemplatePtr PillerBalloonTemplate;
  OrderedMap<SquarePos, BlockModelPtr> SquareGroupBlockModels;
  OrderedMap<SquarePos, Ref<SquareGroupBlockController>> SquareGroupBlockControllers;

 private:
  BlockModelPtr Register(BlockModelPtr model);
  void RemoveBlock(const BlockModelPtr& block, DropItemType sourceType);
  void AnimateRemoval(const BlockModelPtr& block, DropItemType sourceType);
};
