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

// Parts that look the same in several windows of the race.
namespace CarRaceViews {

// Fills a row with face, name and won levels, and with a medal for the first three places.
void ShowRacer(RankingRow& row, const CarRaceUser& racer);
// Shows the gift for a place, or hides `giftbox` if the place has no prize.
void SetGiftBoxSpine(SkeletonView& giftbox, int place);
// Squashes and stretches the object once, after `delay` seconds.
void Pop(GameObject& object, float delay);

}  // namespace CarRaceViews

// The medal and the gift behind the finish line. A press shows the prize for the place.
class CarRace_RankButton final : public Component {
 public:
  static void Describe(Description<CarRace_RankButton>& type);

  void RankButtonClick();

  int Rank = 0;

 private:
  Ref<GameObject> RewardPos;
};

// A lane with one racer: a card with face and name, the car on the road, and the medal and gift for the place.
class CarRaceLane final : public Component {
 public:
  static void Describe(Description<CarRaceLane>& type);

  void SetCarRaceUser(const CarRaceUser& racer);
  // Shows the button that leads to the racer's team. Does nothing for bots, and for players without a team.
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
