#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Scroll;
class Template;

// The list in a ranking panel (events/ranking). Between the players' rows lies a strip: players below it win nothing.
// Below the list is a claim button, for which the list gets shorter.
class RankingList final : public Component {
 public:
  static void Describe(Description<RankingList>& type);

  // Returns the row with this index. Creates it if there is none yet.
  GameObject& Row(int index);
  // Hides all rows but the first `count`.
  void KeepRows(int count);
  // Places the strip above the row with this index. Hides the strip if the index is negative.
  void SetNotGetingRewardStrip(int index);
  // `label` is a text key.
  void ClaimButtonShow(std::string_view label);
  void ClaimButtonHide();
  void ScrollToTop(float seconds = 0);

 private:
  std::shared_ptr<const Template> userTemplate;
  Ref<Scroll> scrollView;
  Ref<GameObject> NotGetingRewardStrip;
  Ref<GameObject> ClaimButton;
  // The first is the size of the list while the claim button is visible, the second while it is hidden.
  Vec2 CenterViewHolderShowSize;
  Vec2 CenterViewHolderHideSize;

  std::vector<Ref<GameObject>> UserList;
};
