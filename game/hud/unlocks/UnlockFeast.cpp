/*
 * Introduces a new feature on the home screen: its picture and text appear on a stage, then the
 * picture flies to the feature's button, which hops. Once the main scene has loaded, Celebrate
 * waits for its turn and hands the entry chosen by FindNew to Reveal, which ends with FlyTo and
 * Welcome. The local store keeps a mark for each entry that was shown, and a level up to which
 * everything counts as known. While a new button waits for the picture, its scale is 0, so each
 * path has to bring it back to 1.
 */
#include "game/hud/unlocks/UnlockFeast.h"

#include <algorithm>
#include <map>

#include "engine/app/ContentCheck.h"
#include "engine/audio/Audio.h"
#include "engine/draw/Drawable.h"
#include "engine/files/ContentFiles.h"
#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Reading.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/localisation/TermStore.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/shell/turns/Turns.h"
#include "game/shell/widgets/Drawer.h"
#include "game/startup/home/MainSceneLoader.h"

REGISTER(UnlockFeast);

namespace {

// What came up to this level needs no introduction any more.
constexpr char kKnownLevelKey[] = "UnlockFeast.KnownLevel";
constexpr float kFlySeconds = 0.6f;
constexpr float kFlyHeight = 1.6f;
// From 420 to the size of a button.
constexpr float kLandedScale = 0.305f;
constexpr float kHopScale = 1.25f;
// A wide button such as "Play" grows by no more than a square one does: it stands close to the edge of the screen.
constexpr float kHopGrowth = 35;
constexpr float kHopSeconds = 0.15f;
constexpr float kStepAside = 0.08f;
// To the next button but one.
constexpr float kNeighbourhood = 2;

std::string KeyOf(std::string_view name) { return Concat(name, ".Celebrated"); }

// Returns the object at which the picture should land, which may be another one than the button
// itself. If this is null, FindNew passes over the entry without marking it, so it can still come
// on a later visit.
GameObject* PlaceOf(const UnlockFeastEntry& entry) {
  GameObject* const button = SceneButtonsUI::Instance ? SceneButtonsUI::Instance->Object().Find(entry.place) : nullptr;
  // An event whose turn is still to come has a button without a face.
  if (!button || !button->IsActive() || !button->GetFirstBelow<Image>()) return nullptr;
  GameObject& place = Drawer::SeenAt(*button);
  return place.IsActiveHere() ? &place : nullptr;
}

// A new button is there when it has landed. Null for what has its place in a drawer, or in a level.
GameObject* ArrivingButton(const UnlockFeastEntry& entry) {
  GameObject* const place = PlaceOf(entry);
  return place && place->Name() == entry.place && entry.booster == Match3BoosterType::None ? place : nullptr;
}

const ContentRule kFeastsHaveTheirTerms([](Reading& faults) {
  const Json::Node file = ContentFiles::ReadJson("templates/home/unlock-feast.json");
  for (const Json::Node& entry : file["components"]["UnlockFeast"]["entries"]) {
    for (const char* const field : {"title", "text"}) {
      if (entry.Has(field)) TermStore::Get().Expect(entry[field], faults);
    }
  }
});

int LevelOfEvent(const std::string& event) {
  static std::map<std::string, int> levels;
  // The schedule is read from its file only on the first request for an event. After that the
  // level comes from the map.
  const auto [entry, isNew] = levels.try_emplace(event);
  if (isNew) {
    entry->second = ContentFiles::ReadJson(Concat("collections/schedules/", event, ".json"))["UnlockedAt"].Int();
  }
  return entry->second;
}

void StepAside(GameObject& neighbour, Vec3 from) {
  const Vec3 rest = neighbour.LocalPosition();
  const Vec3 away = neighbour.Position() - from;
  const float distance = away.Length();
  // At distance 0 there is no direction to step in, and the division below would fail.
  if (distance == 0 || distance > kNeighbourhood) return;
  // Dividing by the distance makes each step 0.08 long, however far away the neighbour is: at
  // distance 2 the factor is 0.04, and 2 * 0.04 = 0.08.
  Tween::Sequence(neighbour)
      .Append(Tween::MoveLocal(neighbour, rest + away * (kStepAside / distance), kHopSeconds))
      .Append(Tween::MoveLocal(neighbour, rest, kHopSeconds))
      .SetUnscaled();
}

float HopScaleOf(const GameObject& place) {
  const auto* const rect = place.Get<Rect>();
  // A button 350 wide grows to 1 + 35 / 350 = 1.1. At a width of 140 or less, the limit of 1.25
  // applies.
  return rect && rect->Size().x > 0 ? std::min(kHopScale, 1 + kHopGrowth / rect->Size().x) : kHopScale;
}

void Welcome(GameObject& place) {
  Audio::Play("reward/booster-land");
  Tween::Sequence(place)
      .Append(Tween::Scale(place, HopScaleOf(place), kHopSeconds).SetEase(Ease::OutQuad))
      .Append(Tween::Scale(place, 1, kHopSeconds).SetEase(Ease::InQuad))
      .SetUnscaled();
  if (auto* const picture = place.GetFirstBelow<Drawable>()) {
    // The flash fades during both halves of the hop, 0.3 seconds in all.
    Tween::Value(picture, 1.f, 0.f, 2 * kHopSeconds, [picture](float flash) {
      picture->SetFlash(flash);
    }).SetUnscaled();
  }
  for (GameObject* const neighbour : place.Parent()->Children()) {
    if (neighbour != &place && neighbour->IsActive()) StepAside(*neighbour, place.Position());
  }
}

}  // namespace

void UnlockFeastEntry::Describe(Description<UnlockFeastEntry>& type) {
  using Self = UnlockFeastEntry;
  type.Field("level", &Self::level)
      .Field("setting", &Self::setting)
      .Field("event", &Self::event)
      .Field("booster", &Self::booster)
      .Field("picture", &Self::picture)
      .Field("title", &Self::title)
      .Field("text", &Self::text)
      .Field("place", &Self::place);
}

// The first of setting, event and place that isn't empty gives the key. If that name changes in
// the template, the old mark is no longer found and the feast may be shown again.
std::string UnlockFeastEntry::Key() const { return KeyOf(!setting.empty() ? setting : !event.empty() ? event : place); }

void UnlockFeast::Describe(Description<UnlockFeast>& type) {
  type.Inject(&UnlockFeast::signals)
      .Inject(&UnlockFeast::settings)
      .Inject(&UnlockFeast::unlocks)
      .Field("stage", &UnlockFeast::stage)
      .Field("flight", &UnlockFeast::flight)
      .Field("emblem", &UnlockFeast::emblem)
      .Field("title", &UnlockFeast::title)
      .Field("text", &UnlockFeast::text)
      .Field("amount", &UnlockFeast::amount)
      .Field("entries", &UnlockFeast::entries);
}

// Entries above this level can still be introduced.
void UnlockFeast::TakeAllForKnown(int level) { SPrefs::SetInt(kKnownLevelKey, level); }

// The name must be the one that Key uses. For an entry with a setting or an event, that isn't its
// place.
void UnlockFeast::TakeForKnown(std::string_view place) { SPrefs::SetInt(KeyOf(place), 1); }

void UnlockFeast::OnStart() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { Run(Celebrate()); });
}

int UnlockFeast::LevelOf(const UnlockFeastEntry& entry) const {
  // The event's schedule goes before the setting, and the entry's own level counts only if both
  // are empty.
  if (!entry.event.empty()) return LevelOfEvent(entry.event);
  return entry.setting.empty() ? entry.level : settings->GetIntConfiguration(entry.setting, 0);
}

bool UnlockFeast::IsGranted(const UnlockFeastEntry& entry) const {
  return entry.booster == Match3BoosterType::None || unlocks->IsUnlocked(UnlockType::Booster, int(entry.booster));
}

const UnlockFeastEntry* UnlockFeast::FindNew() const {
  const int reached = MyMockScoreManager::Instance->GetLevel();
  // Who has played before this game introduced everything must not be shown what he knows.
  if (!SPrefs::HasKey(kKnownLevelKey)) SPrefs::SetInt(kKnownLevelKey, reached - 1);
  const UnlockFeastEntry* newest = nullptr;
  // A player who first gets here at level 12 has 11 stored as known, so only what comes at level
  // 12 is new to him.
  int newestLevel = SPrefs::GetInt(kKnownLevelKey);
  for (const UnlockFeastEntry& entry : entries) {
    const int level = LevelOf(entry);
    // The highest level wins, and the first entry in the list if two have the same. The others
    // aren't marked: if entries for levels 10 and 12 are both new, 12 is shown now and 10 on a
    // later run.
    if (level <= newestLevel || level > reached || SPrefs::HasKey(entry.Key()) || !PlaceOf(entry)) continue;
    newest = &entry;
    newestLevel = level;
  }
  return newest;
}

Routine UnlockFeast::Celebrate() {
  const Turn turn = Turns::Join(TurnOf::NewFeature);
  // The buttons of this level appear.
  co_await NextFrame();
  const UnlockFeastEntry* const entry = FindNew();
  if (!entry) co_return;
  const Ref<GameObject> button = ArrivingButton(*entry);
  // Hidden before the wait for the turn. Otherwise the player would see the button, and it would
  // vanish when the feast begins.
  if (button) button->SetLocalScale(0);
  const bool comes = co_await turn.Comes();
  // A booster may be granted only later, so wait for that too, but no longer than the turn lasts.
  // Other entries count as granted at once.
  if (comes) co_await Until([&] { return turn.IsOver() || IsGranted(*entry); });
  // Reveal takes away again what is still to arrive; by now it may have been folded away.
  if (button) button->SetLocalScale(1);
  // The entry isn't marked yet, so it gets another chance on a later run.
  if (!comes || turn.IsOver()) co_return;
  // Marked before it is shown, so a feast that is broken off doesn't come again.
  SPrefs::SetInt(entry->Key(), 1);
  // Reveal gets plain pointers. They stay valid because this routine, which owns the turn, waits
  // for it to end.
  co_await Reveal(entry, &turn);
}

// A touch goes on with it, wherever it is; on a button it does what that button does.
Routine UnlockFeast::Reveal(const UnlockFeastEntry* entry, const Turn* turn) {
  emblem->SetSprite(entry->picture);
  // An event needs no terms in its entry: its name is the term of the title, and "feast." with the
  // name is the term of the text.
  title->SetTerm(entry->event.empty() ? entry->title : entry->event);
  text->SetTerm(entry->event.empty() ? entry->text : "feast." + entry->event);
  // Not what he has: he may have won some before.
  const int gift = entry->booster == Match3BoosterType::None ? 0 : MainSceneLoader::GiftOf(entry->booster);
  amount->SetPlain(gift == 0 ? "" : Concat("x", gift));
  // The last flight left it at the small scale of a landed picture.
  flight->SetLocalScale(1);
  const Vec3 rest = flight->LocalPosition();
  const Ref<GameObject> place = PlaceOf(*entry);
  // Celebrate has just set the scale back to 1. The hop in Welcome brings the button up again from
  // 0.
  if (GameObject* const button = ArrivingButton(*entry)) button->SetLocalScale(0);
  stage->SetActive(true);
  const Ref<Animator> animator = stage->Get<Animator>();
  const Playback showing = animator->Play("Show");
  // A touch or the end of the turn only cuts the showing short. The flight still follows, so that
  // the button appears.
  co_await Until([&] { return showing.IsDone() || turn->IsOver() || Input::TouchBegan(); });
  animator->Play("Fly");
  if (place) co_await FlyTo(place);
  stage->SetActive(false);
  // Put back only when the stage is hidden, so nobody sees the picture jump from the button to its
  // start.
  flight->SetLocalPosition(rest);
}

Routine UnlockFeast::FlyTo(Ref<GameObject> place) {
  Audio::Play("reward/gift-fly");
  // Not awaited, so the picture shrinks while it flies. Both take the same time.
  Tween::Scale(flight, kLandedScale, kFlySeconds).SetEase(Ease::InOutQuad).SetUnscaled();
  co_await Tween::Jump(flight, place->Position(), kFlyHeight, 1, kFlySeconds).SetEase(Ease::InOutQuad).SetUnscaled();
  // Checked again, because the button may have gone during the flight.
  if (place) Welcome(*place);
}
