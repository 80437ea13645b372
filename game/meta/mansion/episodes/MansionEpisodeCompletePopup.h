#pragma once

#include <memory>

#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/GamePopup.h"

class Animator;
class Button;
class ImageTextItem;
class Rect;
class Signals;
class SkeletonView;
class Template;
class Text;
struct RewardableItemCollection;

// Celebrates the end of an episode; its parameter is the episode's number. OnPopupOpen pays the chest and stores
// everything at once. The rest is only shown: the chest opens, its items fly to their counters, and the story tab
// presents the next guest.
class MansionEpisodeCompletePopup final : public GamePopup {
 public:
  static void Describe(Description<MansionEpisodeCompletePopup>& type);

  void OnPopupOpen() override;
  void OnEscapePressed() override {}
  void OnClose() override;
  void OnDisabled() override;

 private:
  void Init(const MansionEpisodeData& episode);
  void GrantChest();
  void EnterNextArea();
  void ReportCompletion() const;
  void ShowGuest();
  void AnimateEpisodeComplete(Rect& completeTextTransform);
  void ShowChest();
  Routine OpenChest();
  void MoveItem(Vec3 targetPos, GameObject& movingItem);
  void OfferClaim();
  void HideScreen();
  Routine HideCanvas();
  static void ScreenShotOrNextQuest();

  Ref<Signals> _signalBus;
  Ref<Text> completeTextLocalizedLabelUI;
  // The ribbon that carries the text.
  Ref<Rect> completeBanner;
  Ref<Image> guestAfter;
  Ref<Image> guestBefore;
  Ref<GameObject> guestAsChosen;
  Ref<Text> episodeTitle;
  Ref<Animator> Flare;
  MansionEpisodeData _episode;
  Payouts::Receipt receipt;
  Ref<GameObject> m_imageParent;
  std::shared_ptr<const Template> m_movableItem;
  std::vector<Ref<GameObject>> m_rewardMovePositions;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  Ref<SkeletonView> m_skeletonGraphic;
  Ref<Button> m_doneButton;
  Ref<GameObject> m_tapToOpen;
  Ref<GameObject> m_tapToClaim;
  std::vector<ItemAmountPair> m_chestItemContainer;
  std::vector<Ref<ImageTextItem>> m_movablePrefs;
  Ref<GameObject> BoxOpenParticles;
  bool hasNextEpisode = false;
  bool isHudHidden = false;
};
