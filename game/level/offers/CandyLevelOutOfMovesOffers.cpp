/*
 * Describes the offers' data fields and turns the power-up counts of an offer into lists with one
 * element per power-up. The three list methods share one helper and differ in the enum, the order
 * and the way they treat rockets.
 */
#include "game/level/offers/CandyLevelOutOfMovesOffers.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/time/Random.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

CHECK_CONTENT(CandyLevelOutOfMovesOffers::kPath, CandyLevelOutOfMovesOffers);

namespace {

// Lists each kind as often as its count says, in the order given: {Propeller, 2} and {Bomb, 1}
// give Propeller, Propeller, Bomb.
template <class Kind>
std::vector<Kind> Repeated(std::initializer_list<std::pair<Kind, int>> counts) {
  std::vector<Kind> list;
  // A negative count becomes 0 here. Cast directly to size_t, -1 would turn into a huge length.
  for (const auto& [kind, count] : counts) list.insert(list.end(), size_t(std::max(count, 0)), kind);
  return list;
}

}  // namespace

void CandyLevelOutOfMovesOffersInfo::Describe(Description<CandyLevelOutOfMovesOffersInfo>& type) {
  using Self = CandyLevelOutOfMovesOffersInfo;
  type.Field("id", &Self::id)
      .Field("m_order_Index", &Self::m_order_Index)
      .Field("tstGrpA", &Self::tstGrpA)
      .Field("tstGrpB", &Self::tstGrpB)
      .Field("tstGrpC", &Self::tstGrpC)
      .Field("tstGrpD", &Self::tstGrpD)
      .Field("minLevel", &Self::minLevel)
      .Field("coinAmount", &Self::coinAmount)
      .Field("moveCount", &Self::moveCount)
      .Field("bombCount", &Self::bombCount)
      .Field("RocketCount", &Self::RocketCount)
      .Field("PropellerCount", &Self::PropellerCount)
      .Field("MultiColorBoosterCount", &Self::MultiColorBoosterCount);
}

std::vector<Match3TargetItemEnum> CandyLevelOutOfMovesOffersInfo::ToTargetItemList() const {
  using enum Match3TargetItemEnum;
  return Repeated<Match3TargetItemEnum>({{MultiColorBooster, MultiColorBoosterCount},
                                         {Propeller, PropellerCount},
                                         {Rocket, RocketCount},
                                         {Bomb, bombCount}});
}

// Each rocket is listed as horizontal here, whatever direction DrawPowerUps picks for it.
std::vector<DropItemType> CandyLevelOutOfMovesOffersInfo::ToDropItemList() const {
  using enum DropItemType;
  return Repeated<DropItemType>({{Propeller, PropellerCount},
                                 {MultiColorBooster, MultiColorBoosterCount},
                                 {RocketHorizontal, RocketCount},
                                 {Bomb, bombCount}});
}

// Each call draws the directions anew, so two calls for one offer can differ. Keep the result if
// it is needed twice.
std::vector<DropItemType> CandyLevelOutOfMovesOffersInfo::DrawPowerUps() const {
  using enum DropItemType;
  auto list = Repeated<DropItemType>(
      {{Propeller, PropellerCount}, {Bomb, bombCount}, {MultiColorBooster, MultiColorBoosterCount}});
  // Each rocket draws for itself, so two rockets can point in different directions. A negative
  // count adds none, as in Repeated.
  for (int rocket = 0; rocket < RocketCount; ++rocket)
    list.push_back(Random::Range(0, 2) == 0 ? RocketVertical : RocketHorizontal);
  return list;
}

void CandyLevelOutOfMovesOffers::Describe(Description<CandyLevelOutOfMovesOffers>& type) {
  type.Field("m_OutOfMovesSpecialOffers", &CandyLevelOutOfMovesOffers::m_OutOfMovesSpecialOffers);
}
