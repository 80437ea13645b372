#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;
struct GenericRewardHolder;
struct KeyLeagueUser;

// Shows the prize for a place in the star league: a chest if there are several items, otherwise the item itself. Its
// template is `contests/league-prize`.
class StarLeagueLbUserDetails final : public Component {
 public:
  static void Describe(Description<StarLeagueLbUserDetails>& type);

  // Also fills the RankingRow to which this prize belongs.
  void SetData(const KeyLeagueUser& user, int index);
  // Shows `reward`, or nothing if it is null. Players with too few stars get no reward, whatever their rank.
  void SetRank(int rank, const GenericRewardHolder* reward);
  void ShowGiftDetailsClick();

 private:
  Ref<Image> ChestParent;
  // The pictures of the chests, from the first place on. All later places use the last picture.
  std::vector<SpritePtr> chests;
  Ref<Image> BoosterParent;
  Ref<Text> BoosterAmountText;
  int place = 0;
};
