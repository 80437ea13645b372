#pragma once

#include "engine/objects/Component.h"

class ProfilePictureController;
class Text;
struct IBotData;

// Shows one of the two players in a duel: face, name and points. A template may leave out `Nobody` and `GoldenName`.
class DuelSide final : public Component {
 public:
  static void Describe(Description<DuelSide>& type);
  // Returns the player's share of all points, for the bar between the two players. Always between 0.3 and 0.7, so that
  // nobody looks beaten.
  static float ShareOf(int current, int opponent);
  // Shows both players of the running duel, with the points of the controller's last UpdateScore.
  static void ShowDuel(DuelSide& own, DuelSide& rival);

  // With `mayBeGolden`, players who have bought a season pass have a golden name.
  void Show(const IBotData& user, bool mayBeGolden = false);
  void ShowFace(const IBotData& user);
  // Shows a question mark, because no opponent has been found yet.
  void ShowNobody();

 private:
  Ref<ProfilePictureController> Profile;
  // The question mark in place of the face. Hidden while there is a face, or it would shine through when the window
  // fades.
  Ref<GameObject> Nobody;
  Ref<Text> Name;
  Ref<Text> GoldenName;
  Ref<Text> Score;
};
