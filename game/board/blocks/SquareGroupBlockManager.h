#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/level/BoardRoles.h"

class SquareGroupBlockController;
class Template;

// Owns the blocks that cover several squares: puts a placeholder on each of those, counts the hits, and takes a block
// away with its last one.
class SquareGroupBlockManager final : public BoardManager<SquareGroupBlockManager>, public I_BlockMaker {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  static void Describe(Description<SquareGroupBlockManager>& type);
  // No goal (0) for the kinds that count for none.
  static Match3TargetItemEnum GetTargetTypeForSquareGroupBlock(SquareGroupBlockType type);

  void InitLevel(CandyLevelModelData& levelModel) override;
  // Gives back the objects of all blocks, also of those that are leaving, and what they have thrown.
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
  // Model and object at once, during play.
  void CreateSquareGroupBlock(SquarePos position, SquareGroupBlockType type, int itemAmount);
  void CreateSquareGroupBlockObjectFromModel(const BlockModelPtr& model);
  TemplatePtr GetSquareGroupBlockTemplate(SquareGroupBlockType type) const;

  // The block that covers the square, or none. It is gone from here with its last hit.
  BlockModelPtr GetSquareGroupBlock(SquarePos position) const;
  // By the main square. It stays until the block's removal has ended.
  SquareGroupBlockController* GetBlockController(SquarePos position) const;
  SquareGroupBlockController* GetSquareGroupBlockController(const SquareGroupBlockModel& model) const {
    return GetBlockController(model.mainPosition);
  }
  std::optional<SquarePos> GetSquareGroupBlockPosition(const SquareGroupBlockModel& model) const;
  // Each block once.
  std::vector<BlockModelPtr> GetSquareGroupBlocks(SquareGroupBlockType type) const;
  // Whether the kind is one that is collected, and its goal can still take a count.
  bool IsTarget(SquareGroupBlockType type) const;

  // A finger has come down on the square.
  void TouchBlockAt(SquarePos position) const;
  TriggeredCandyResultEnum DecreaseSquareGroupBlockDurability(SquarePos position, TriggeredSourceType source,
                                                              int sourceId, DropItemType sourceType);
  // Frees one square of a long block. With the main square the controller is forgotten: it gives its object back
  // itself.
  void RemoveSquareGroupBlockModelFromMainBlock(SquarePos position);

  Ref<GameObject> SquareGroupBlockTransformRoot;
  // The parent of what the blocks throw.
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
