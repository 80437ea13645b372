#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;
struct Sprite;

// A cell that shows one item of a pack: its picture and amount. Fields: m_image, m_amountText.
class BundlePackItems final : public Component {
 public:
  using Cells = std::vector<Ref<BundlePackItems>>;

  static void Describe(Description<BundlePackItems>& type);
  // Shows items[i] in cells[i]. Hides the cells that are left over. Items without a cell are not shown.
  static void Fill(const Cells& cells, const std::vector<ItemAmountPair>& items);
  // Writes the amount of coins into `coins`, and shows the other items in the cells.
  static void Fill(Text& coins, const Cells& cells, std::vector<ItemAmountPair> items);

  void Init(std::string_view text, std::shared_ptr<const Sprite> sprite, RewardableItemEnum itemType);
  void ShowView(const ItemAmountPair& item);

  RewardableItemEnum m_buyableItemType = RewardableItemEnum::None;

 private:
  Ref<Image> m_image;
  Ref<Text> m_amountText;
};
