#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;
struct GenericRewardHolder;
struct KeyLeagueUser;

// The reward of a place in the league (contests/league-prize): a chest for several items, else the one item.
class StarLeagueLbUserDetails final : public Component {
 public:
  static void Describe(Description<StarLeagueLbUserDetails>& type);

  // Fills the RankingRow above it too.
  void SetData(const KeyLeagueUser& user, int index);
  // Whose place it is may get nothing for it.
  void SetRank(int rank, const GenericRewardHolder* reward);
  void ShowGiftDetailsClick();

 private:
  Ref<Image> ChestParent;
  // By the place; the last one serves all later places.
  std::vector<SpritePtr> chests;
  Ref<Image> BoosterParent;
  Ref<Text> BoosterAmountText;
  int place = 0;
};
