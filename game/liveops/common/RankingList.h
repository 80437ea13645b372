#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Scroll;
class Template;

// The rows of a ranking panel (events/ranking), the strip among them, and the claim button that takes some of their
// room. Fields: userTemplate, scrollView, NotGetingRewardStrip, ClaimButton, CenterViewHolderShowSize,
// CenterViewHolderHideSize.
class RankingList final : public Component {
 public:
  static void Describe(Description<RankingList>& type);

  // Made on first use.
  GameObject& Row(int index);
  // Hides all rows beyond so many.
  void KeepRows(int count);
  // Just above that row; hidden below 0.
  void SetNotGetingRewardStrip(int index);
  // The label is a term.
  void ClaimButtonShow(std::string_view label);
  void ClaimButtonHide();
  void ScrollToTop(float seconds = 0);

 private:
  std::shared_ptr<const Template> userTemplate;
  Ref<Scroll> scrollView;
  Ref<GameObject> NotGetingRewardStrip;
  Ref<GameObject> ClaimButton;
  // Of the list, with and without the button.
  Vec2 CenterViewHolderShowSize;
  Vec2 CenterViewHolderHideSize;

  std::vector<Ref<GameObject>> UserList;
};
