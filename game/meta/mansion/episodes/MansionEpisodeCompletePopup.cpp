/*
 * Settles a finished episode and then plays its celebration as a chain of steps. OnPopupOpen does
 * the bookkeeping in one go. After it each step starts the next: the ribbon's tween if an area has
 * ended, OpenChest, one MoveItem for each item, OfferClaim and, once the player claims,
 * HideScreen, HideCanvas and OnClose. GrantChest fills m_chestItemContainer and receipt, which the
 * later steps show and mark as told. OpenChest collects the spawned views in m_movablePrefs, and
 * HideScreen sends them off from there. The HUD is hidden at the start, and isHudHidden makes it
 * come back just once.
 */
#include "game/meta/mansion/episodes/MansionEpisodeCompletePopup.h"

#include "engine/draw/SkeletonView.h"
#include "engine/files/Assets.h"
#include "engine/inject/Container.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/mansion/episodes/AreaChangeRefreshController.h"
#include "game/meta/mansion/episodes/CharactersInfoHolder.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"
#include "game/meta/mansion/episodes/GiftRecord.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/playdata/FirebaseTestEventController.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/ImageTextItemBgParticles.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(MansionEpisodeCompletePopup);

namespace {

constexpr char kCompleteHudKey[] = "EpisodeCompletePopup";
constexpr char kTitle[] = "ui.popup.episodecomplete";
constexpr const char* kChestSkins[] = {"Box1", "Box2", "Box3"};
constexpr float kBannerRests = 2;
constexpr float kBannerRises = 0.5f;
constexpr Vec2 kBannerPlace{0, -190};
constexpr float kLidSeconds = 0.25f;
constexpr float kItemStartScale = 0.4f;
constexpr float kItemJumpHeight = 0.5f;
constexpr float kItemSeconds = 1;
constexpr float kCollectSeconds = 2.25f;
constexpr float kHudBackAfter = 0.5f;
constexpr float kNextQuestAfter = 2;

}  // namespace

void MansionEpisodeCompletePopup::Describe(Description<MansionEpisodeCompletePopup>& type) {
  using Self = MansionEpisodeCompletePopup;
  type.Base<GamePopup>()
      .Inject(&Self::_signalBus)
      .Field("completeTextLocalizedLabelUI", &Self::completeTextLocalizedLabelUI)
      .Field("completeBanner", &Self::completeBanner)
      .Field("guestAfter", &Self::guestAfter)
      .Field("guestAsChosen", &Self::guestAsChosen)
      .Field("guestBefore", &Self::guestBefore)
      .Field("episodeTitle", &Self::episodeTitle)
      .Field("Flare", &Self::Flare)
      .Field("m_imageParent", &Self::m_imageParent)
      .Field("m_movableItem", &Self::m_movableItem)
      .Field("m_rewardMovePositions", &Self::m_rewardMovePositions)
      .Field("m_imageCollection", &Self::m_imageCollection)
      .Field("m_skeletonGraphic", &Self::m_skeletonGraphic)
      .Field("m_doneButton", &Self::m_doneButton)
      .Field("m_tapToOpen", &Self::m_tapToOpen)
      .Field("m_tapToClaim", &Self::m_tapToClaim)
      .Field("BoxOpenParticles", &Self::BoxOpenParticles)
      .Call("HideScreen", &Self::HideScreen);
}

void MansionEpisodeCompletePopup::OnPopupOpen() {
  const auto episodes = MansionEpisodeDataCollection::Load();
  // A missing parameter counts as episode 0. If no episode has the number, an empty one is used:
  // it has no rewards, so nothing is paid or reported and the chest opens empty.
  const MansionEpisodeData* const episode = episodes->GetEpisodeByNo(Data.Parameter<int>(0).value_or(0));
  Init(episode ? *episode : MansionEpisodeData());

  isHudHidden = true;
  HudHideShowController::Hide.Raise({});
  _signalBus->Fire(SceneButtonsUI_DisplaySignal::CreateHideAll(kCompleteHudKey));
  if (episode) {
    GrantChest();
    if (_episode.IsEndOfArea) EnterNextArea();
    ReportCompletion();
  }

  completeTextLocalizedLabelUI->SetTerm(kTitle);
  AudioManager::Play(UIAudioClipEnum::EpisodeComplete);
  m_doneButton->SetInteractable(false);
  ShowGuest();
  ShowChest();
  // At the end of an area the chest has to wait for the ribbon, whose tween starts OpenChest when
  // it is done. Any other episode opens the chest at once.
  if (_episode.IsEndOfArea) return AnimateEpisodeComplete(*completeBanner);
  Run(OpenChest());
}

void MansionEpisodeCompletePopup::Init(const MansionEpisodeData& episode) {
  PopupManager->Hide<TasksPopup>();
  // A copy, because the collection that OnPopupOpen loaded may be gone when the later steps read
  // the episode.
  _episode = episode;
}

// Pays the chest, and also the episode's gift boxes that were never opened.
void MansionEpisodeCompletePopup::GrantChest() {
  const GiftRecord record = GiftRecord::Load();
  for (const MansionEpisodeData::AllRewards& entry : _episode.MyEpisodeRewardsData) {
    // Compares addresses, so `entry` must stay a reference; a copy would never equal the last
    // element.
    const bool isChest = &entry == &_episode.MyEpisodeRewardsData.back();
    // A gift that either the record or IsPaid already knows is skipped, which keeps a box opened
    // earlier from being paid again.
    if (!record.Has(entry.RewardID) && !GiftRecord::IsPaid(_episode.episodeNo, entry.RewardID)) {
      const Payouts::Receipt paid = GiftRecord::Pay(_episode.episodeNo, entry.RewardID, entry.rewards, kTitle);
      // The chest's receipt is kept until OfferClaim, when its items have been shown. The other
      // gifts don't appear in this popup, so theirs are marked at once.
      isChest ? void(receipt = paid) : paid.MarkTold();
    }
    // Filled even if the chest was paid before, so that the show still has items to present.
    if (isChest) m_chestItemContainer = entry.rewards;
  }
  // Keep the record if it belongs to the next episode. Another device may have opened one of its boxes already.
  if (record.IsOf(_episode.episodeNo)) GiftRecord::Clear();
}

void MansionEpisodeCompletePopup::EnterNextArea() {
  FirebaseTestEventController::Instance->WriteAreaData(_episode.areaNo);
  const auto episodes = MansionEpisodeDataCollection::Load();
  const MansionEpisodeData* const next = episodes->GetEpisodeByNo(_episode.episodeNo + 1);
  // Stays false for an episode within an area, because only the end of an area gets here.
  // HideCanvas relies on that to choose what the tasks popup shows.
  hasNextEpisode = next != nullptr;
  if (next && AreaChangeRefreshController::Instance) {
    AreaChangeRefreshController::Instance->OnAreaChanged(next->areaNo, true);
  }
}

void MansionEpisodeCompletePopup::ReportCompletion() const {
  Container::Process().Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
  ByteBrewEvents::TaskEvent({{"Area_No", Concat(MyAssetBundleManager::ActiveArea())}, {"Area_complete", "1"}});
}

void MansionEpisodeCompletePopup::ShowGuest() {
  if (!_episode.name.empty()) episodeTitle->SetTerm(_episode.name);
  MakeoverStage::ShowGuestAsChosen(*guestAsChosen, _episode.areaNo);
  const auto cards = Assets::Load<CharactersInfoHolder>(CharactersInfoHolder::kPath);
  if (!cards) return;
  for (const CharactersInfoHolder::EpisodeDetails& details : cards->AllEpisodesDetails) {
    if (details.EpisodeIndex != _episode.areaNo) continue;
    guestBefore->SetSprite(details.CharacterSprite);
    guestAfter->SetSprite(details.CharacterFinishSprite);
  }
}

void MansionEpisodeCompletePopup::AnimateEpisodeComplete(Rect& completeTextTransform) {
  // The ribbon starts at minus half the popup's height: a height of 1000 gives y = -500. It rests
  // there for 2 seconds and moves to -190 in half a second, so the chest opens after 2.5 seconds.
  completeTextTransform.SetAnchoredPosition({0, -Object().Get<Rect>()->Height() / 2});
  Flare->Play("Celebrate");
  Tween::Sequence(this)
      .Interval(kBannerRests)
      .Append(Tween::MoveAnchored(completeTextTransform, kBannerPlace, kBannerRises))
      .OnComplete([this] { Run(OpenChest()); });
}

void MansionEpisodeCompletePopup::ShowChest() {
  const size_t index = EpisodeGiftBoxDetail::LastGiftBoxIndex;
  // Index 0 takes Box1 and index 2 takes Box3. From 3 on the chest keeps its skin; a negative
  // index would turn into a huge size_t and do the same.
  if (index < std::size(kChestSkins)) m_skeletonGraphic->SetSkin(kChestSkins[index]);
  m_skeletonGraphic->Play(0, "Idle", true);
}

Routine MansionEpisodeCompletePopup::OpenChest() {
  // Each item needs a place to land on. With 2 items and 4 places, places 0 and 1 are switched on
  // and the others off; with 5 items, the fifth gets no view.
  const size_t count = std::min(m_chestItemContainer.size(), m_rewardMovePositions.size());
  for (size_t i = 0; i < m_rewardMovePositions.size(); ++i) m_rewardMovePositions[i]->SetActive(i < count);
  m_tapToOpen->SetActive(false);
  BoxOpenParticles->SetActive(true);
  m_skeletonGraphic->Play(0, "BoxOpen");
  Flare->Play("EpComFlareGo");
  AudioManager::Play(UIAudioClipEnum::ChestBoxOpen);
  // Normally a landing item calls OfferClaim. Without items nothing would, and since the escape
  // key does nothing here, the player could not leave the popup.
  if (count == 0) OfferClaim();
  co_await Seconds(kLidSeconds);

  for (size_t i = 0; i < count; ++i) {
    const ItemAmountPair& item = m_chestItemContainer[i];
    ImageTextItemBgParticles& view = *m_movableItem->Spawn<ImageTextItemBgParticles>(m_imageParent);
    const Rect& place = *m_rewardMovePositions[i]->Get<Rect>();
    view.Init(m_imageCollection->GetItemImage(item.itemType), item.AmountDisplayString());
    view.SetSize(place.Size());
    view.Object().SetPosition(m_skeletonGraphic->Object().Position());
    view.Object().SetLocalScale(kItemStartScale);
    m_movablePrefs.push_back(&view);
    MoveItem(place.WorldCenter(), view.Object());
  }
  // The ease keeps the chest visible for most of the items' jump: halfway through, only 0.5 to the
  // fourth power, about 6 percent, of the fade is done.
  Tween::Fade(m_skeletonGraphic, 0, kItemSeconds).SetEase(Ease::InQuart).SetUnscaled();
}

void MansionEpisodeCompletePopup::MoveItem(Vec3 targetPos, GameObject& movingItem) {
  // Jump and scale run side by side for one second. The sequence of each item calls OfferClaim, so
  // with three items it runs three times and must stay repeatable.
  Tween::Sequence(movingItem)
      .Append(Tween::Jump(movingItem, targetPos, kItemJumpHeight, 1, kItemSeconds))
      .Join(Tween::Scale(movingItem, 1, kItemSeconds))
      .SetUnscaled()
      .OnComplete(this, &MansionEpisodeCompletePopup::OfferClaim);
}

void MansionEpisodeCompletePopup::OfferClaim() {
  receipt.MarkTold();
  m_tapToClaim->SetActive(true);
  m_doneButton->Object().SetActive(true);
  m_doneButton->SetInteractable(true);
}

void MansionEpisodeCompletePopup::HideScreen() {
  // Switched off first, so that a second tap can't start the flight and HideCanvas again.
  m_doneButton->SetInteractable(false);
  m_doneButton->Object().SetActive(false);
  m_tapToClaim->SetActive(false);
  AudioManager::Play(UIAudioClipEnum::GiftsFlying);
  if (!m_movablePrefs.empty()) SidePanelPopUp::MoveItemAnimationFromChestAndCart(m_chestItemContainer, m_movablePrefs);
  Run(HideCanvas());
}

Routine MansionEpisodeCompletePopup::HideCanvas() {
  co_await Seconds(kCollectSeconds);
  Close();
  TasksPopup* const tasks = TasksPopup::Open();
  if (!tasks) co_return;
  if (hasNextEpisode) {
    tasks->StartUnlockAnimation();
  } else if (auto* const list = tasks->Object().GetFirstBelow<EpisodesAvailableInGame>(true);
             list && _episode.IsEndOfArea) {
    // There is no next card to unlock. The number behind the last card makes that card show how it is finished.
    list->LockEpisode(_episode.areaNo + 1);
  }
  tasks->ShowTabMe("Story");
}

void MansionEpisodeCompletePopup::OnClose() {
  GamePopup::OnClose();
  // Run this wait on the canvas, which outlives this popup but not the scene.
  Tween::After(PopupManager->DefaultCanvas(), kHudBackAfter,
               [signals = _signalBus] { signals->Fire(SceneButtonsUI_DisplaySignal::CreateShowAll(kCompleteHudKey)); });
  // Show the HUD now. OnDisabled would do it too late, when the tasks popup is already open.
  if (std::exchange(isHudHidden, false)) HudHideShowController::Show.Raise(true);
  // The callback is static and takes nothing from this popup, which may be gone two seconds later.
  Tween::After(PopupManager->DefaultCanvas(), kNextQuestAfter, &ScreenShotOrNextQuest);
}

void MansionEpisodeCompletePopup::OnDisabled() {
  // Covers a popup that is disabled without being closed. After OnClose the flag is already false,
  // so the HUD is not shown twice.
  if (std::exchange(isHudHidden, false)) HudHideShowController::Show.Raise(true);
}

void MansionEpisodeCompletePopup::ScreenShotOrNextQuest() {
  // Asked only after the delay, so this is the area active by then. Without its files on the
  // device, no quest is started.
  const bool isOnDevice = MyAssetBundleManager::instance->IsAreaLocallyCached(MyAssetBundleManager::ActiveArea());
  if (isOnDevice && QuestTaskController::Instance) QuestTaskController::Instance->ActivateNextQuest();
}
