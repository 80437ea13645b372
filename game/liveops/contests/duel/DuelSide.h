#pragma once

#include "engine/objects/Component.h"

class ProfilePictureController;
class Text;
struct IBotData;

// One of the two in a duel: face, name and points. Fields: Profile, Name, Score; Nobody and GoldenName may be left out.
class DuelSide final : public Component {
 public:
  static void Describe(Description<DuelSide>& type);
  // The player's part of the balance; neither side ever looks beaten.
  static float ShareOf(int current, int opponent);
  // The two of the controller's duel, as of its last refresh.
  static void ShowDuel(DuelSide& own, DuelSide& rival);

  // With `mayBeGolden` a buyer of the pass has his golden name.
  void Show(const IBotData& user, bool mayBeGolden = false);
  void ShowFace(const IBotData& user);
  // An opponent who has not been found yet.
  void ShowNobody();

 private:
  Ref<ProfilePictureController> Profile;
  // Stands in the face's place, and would shine through it in a fade.
  Ref<GameObject> Nobody;
  Ref<Text> Name;
  Ref<Text> GoldenName;
  Ref<Text> Score;
};
