#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class OutOfMovePopUp;
class StoreButton;
class Text;
struct Sprite;

// A pack of moves and rewards for money, offered when the moves have run out.
struct OutOfMoveIAPDatas {
  static void Describe(Description<OutOfMoveIAPDatas>& type);

  std::vector<ItemAmountPair> ItemCollection() const;

  // A text key.
  std::string BundleName;
  std::string IAP_ID_Android;
  std::string IAP_ID_IOS;
  int HowManyMoves = 0;
  // The price of the moves in coins. The player gets these coins if the game ends before the moves arrive.
  int CoinsForMoves = 0;
  std::vector<RewardDataType> Rewards;
};

struct RewardHolders {
  static void Describe(Description<RewardHolders>& type);

  // Without a sprite the icon stays as it is.
  void Init(const std::shared_ptr<const Sprite>& sprite, std::string_view amount) const;

  Ref<Image> Icon;
  Ref<Text> Amount;
};

// The card beside the out-of-moves popup that sells a pack of moves and rewards.
class OutOfMoveIAPHandler final : public Component {
 public:
  static void Describe(Description<OutOfMoveIAPHandler>& type);

  void SetDatas();
  void PurchaseInitialized();
  void BuySuccess();
  void BuyFailed();
  void AfterAnimation();

  void OnStart() override { SetDatas(); }

 private:
  Ref<OutOfMovePopUp> parent;
  OutOfMoveIAPDatas Datas;
  Ref<Text> headingText;
  Ref<Text> movesTxt;
  Ref<Text> descTxt;
  std::vector<RewardHolders> rewardHolders;
  Ref<StoreButton> storeButton;
  std::string movesTxtStructure = "+{0}";
  std::string descTxtStructure = "+{0} Moves Free!";
};
