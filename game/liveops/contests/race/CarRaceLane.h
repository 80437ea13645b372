#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/TeamDetail.h"

class Animator;
class Button;
class Image;
class ProfilePictureController;
class RankingRow;
class SkeletonView;
class Slider;
struct CarRaceUser;

// What the race's screens show alike.
namespace CarRaceViews {

// Face, name, levels, and the medal of a paid place.
void ShowRacer(RankingRow& row, const CarRaceUser& racer);
// Hidden for a place without a prize.
void SetGiftBoxSpine(SkeletonView& giftbox, int place);
// Squashes and stretches once.
void Pop(GameObject& object, float delay);

}  // namespace CarRaceViews

// The medal and gift behind the finish line; a press shows what the place wins. Field: RewardPos.
class CarRace_RankButton final : public Component {
 public:
  static void Describe(Description<CarRace_RankButton>& type);

  void RankButtonClick();

  int Rank = 0;

 private:
  Ref<GameObject> RewardPos;
};

// One racer's lane: his card, his car on the road, and his place.
class CarRaceLane final : public Component {
 public:
  static void Describe(Description<CarRaceLane>& type);

  void SetCarRaceUser(const CarRaceUser& racer);
  // Opens the racer's team, if he is a player who has one.
  void ViewBtnClick();

 private:
  TeamPtr TeamOfDriver() const;
  Routine CarMove(int finalValue);
  void CarRunning();

  Ref<RankingRow> card;
  Ref<Button> who;
  Ref<ProfilePictureController> driver;
  Ref<Slider> track;
  Ref<Animator> carSpine;
  Ref<Image> roadSpine;
  Ref<CarRace_RankButton> carRace_RankButton;
  Ref<SkeletonView> giftboxSpine;

  std::string userId;
  Running drive;
};
