/*
 * Keeps the row of slots in order as tiles come, match and go. SubmitToSlot wraps a tile in a
 * SlotCase and puts it behind its own kind, pushing later tiles right. When a tile lands,
 * OnMovementEnded looks for a match; RemoveMatch starts the vanishing, and FinishMatch later
 * empties the slots, closes the gap and tells LevelController. The occupied slots must form one
 * unbroken row from the left, with tiles of a kind together, because the counting and the tests
 * for full and empty rely on it. Initialise must run before the static methods that work through
 * `instance`.
 */
#include "game/minigames/tilematch/dock/DockBehavior.h"

#include <algorithm>
#include <utility>

#include "engine/draw/SpriteView.h"
#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/board/LevelScaler.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/dock/SlotBehavior.h"
#include "game/minigames/tilematch/dock/SlotCase.h"
#include "game/minigames/tilematch/flow/LevelController.h"

namespace tilematch {

namespace {

constexpr int kUsualSlots = 7;
// OwnSlots in the header uses a plain 3 for the same number, so the two must change together.
constexpr int kRun = 3;
constexpr int kMaxAddedDepth = 2;
constexpr int kFramesBetweenChecks = 15;
// Must outlast the animation: the third tile starts after 2 * 0.05 s and shrinks for 0.25 s, so it
// is done at 0.35 s.
constexpr float kMatchSeconds = 0.4f;
constexpr float kMatchStagger = 0.05f;
constexpr float kExtraSlotSeconds = 0.1f;
// The size of a tile in its slot. The slot's border stays visible.
constexpr float kTileShareOfSlot = 0.88f;

}  // namespace

REGISTER(DockBehavior);

void DockBehavior::Describe(Description<DockBehavior>& type) {
  type.Field("trailTemplate", &DockBehavior::trailTemplate)
      .Field("slotTemplate", &DockBehavior::slotTemplate)
      .Field("frame", &DockBehavior::frame)
      .Field("warning", &DockBehavior::warning);
}

void DockBehavior::Initialise(LevelController& controller) {
  instance = this;
  levelController = &controller;
  trailPool = Pool({trailTemplate, 1, true});
  for (SlotBehavior* const slot : Object().GetBelow<SlotBehavior>()) slots.push_back(slot);
  // The part of the frame that isn't slots. With slots 1 wide and a frame of 7.6 it is 0.6, and
  // FitFrame then makes the frame 8.6 wide for eight slots.
  frameMargin = frame->Size().x - kUsualSlots * LevelScaler::DockSlotSize().x;
  LayOutSlots();
}

void DockBehavior::PlayAppearAnimation() {
  HideSlots();
  for (SlotBehavior* const slot : slots) {
    lookTweenCases.push_back(
        DOScale(slot->Object(), 1.0f, 0.3f, {Random::Range(0.0f, 0.2f)})->SetEasing(Ease::Type::CubicOut));
  }
}

void DockBehavior::HideSlots() {
  KillActive(std::exchange(lookTweenCases, {}));
  for (SlotBehavior* const slot : slots) slot->Object().SetLocalScale(0);
  if (OwnSlots() == kUsualSlots) return;
  // Takes away the slot that AddExtraSlot added. It is the last one only if the temporary slots
  // have gone, which DisposeQuickly sees to.
  DestroyLastSlot();
  LayOutSlots();
  FitFrame(kUsualSlots, 0);
}

void DockBehavior::DisposeQuickly() {
  // A pending FinishMatch must not run on the emptied dock, where it would still report a
  // completed match.
  KillActive(std::exchange(delayTweenCases, {}));
  extraSlotRoutine.Stop();
  // The stopped routine may have turned touches off and can no longer turn them on again.
  LevelController::SetRaycastEnabled(true);
  for (SlotBehavior* const slot : slots) slot->Clear();
  FitTempSlots();
}

bool DockBehavior::SubmitToSlot(TileBehavior& element, bool instant) {
  if (IsFilled()) {
    levelController->OnSlotsFilled();
    return true;
  }
  const auto slotCase = std::make_shared<SlotCase>(element);
  if (!instant) slotCase->AddTrail(*trailPool.GetPooledObject());
  // Set before the insertion, so that a match can't remove the tile while it is on its way.
  slotCase->IsMoving = true;
  Insert(slotCase, CalculateIndexSlots(element), instant);
  // Must come before CheckLoss. If the seventh tile completes three, four stay loose and (7 - 4) /
  // 3 = 1 set of slots is added, so the last slot is free and the level goes on.
  FitTempSlots();
  ElementAdded.Raise(element);
  CheckLoss();
  return true;
}

bool DockBehavior::CheckDockMatch(bool remove) {
  int count = 0;
  for (int index = 0; index < SlotCount() && slots[index]->IsOccupied(); ++index) {
    const SlotCase& here = *slots[index]->GetSlotCase();
    const bool goesOn =
        count > 0 && count < kRun && here.Behavior->IsSameType(*slots[index - 1]->GetSlotCase()->Behavior);
    // The count starts again after three, so six equal tiles count 1, 2, 3, 1, 2, 3 and make two
    // matches. A vanishing tile gives 0, and the next tile begins at 1.
    count = here.IsBeingRemoved ? 0 : goesOn ? count + 1 : 1;
    if (count < kRun) continue;
    if (!remove) return true;
    const int first = index + 1 - kRun;
    const auto isMoving = [](const SlotBehavior* slot) { return slot->GetSlotCase()->IsMoving; };
    // A tile on its way only postpones this match. OnMovementEnded or OnLateUpdate tries again
    // later.
    if (std::any_of(slots.begin() + first, slots.begin() + index + 1, isMoving)) continue;
    RemoveMatch(first);
    return true;
  }
  return false;
}

DockBehavior::Elements DockBehavior::RemoveObjects(int count) {
  Elements taken = instance->LooseTiles();
  std::ranges::reverse(taken);
  // From the loose tiles A B C, a count of 2 takes C and B, in this order.
  if (std::ssize(taken) > count) taken.resize(count);
  for (SlotBehavior* const slot : instance->slots) {
    if (slot->IsOccupied() && std::ranges::count(taken, slot->GetSlotCase()->Behavior.Get()))
      slot->TakeCase()->Clear(false);
  }
  instance->ShiftAllLeft();
  return taken;
}

void DockBehavior::AddExtraSlot() { extraSlotRoutine = Run(WaitAndSpawnExtraSlotRoutine()); }

void DockBehavior::OnMovementEnded(const SlotCase& slotCase) {
  for (const SlotBehavior* const slot : instance->slots) {
    // The slot may have slid during the flight, and ChangePosition doesn't carry moving tiles.
    // HoldTile puts this right, provided IsMoving is already false here.
    if (slot->GetSlotCase() == &slotCase) slot->HoldTile();
  }
  instance->CheckDockMatch(true);
}

DockBehavior::Elements DockBehavior::GetHintSlots() {
  Elements loose = instance->LooseTiles();
  if (loose.empty()) return {};
  // On a tie the leftmost kind wins: A A B B gives both A. `most` is the tile itself, not an entry
  // in the list, so it stays valid during erase_if.
  const TileBehavior& most =
      **std::ranges::max_element(loose, {}, [](const TileBehavior* tile) { return instance->CountTiles(*tile); });
  std::erase_if(loose, [&](const TileBehavior* tile) { return !tile->IsSameType(most); });
  return loose;
}

// Temporary slots count as places here, and vanishing tiles still take theirs.
int DockBehavior::GetSlotsAvailable() { return instance->SlotCount() - int(instance->Tiles().size()); }

int DockBehavior::CountTiles(const TileBehavior& tile) const {
  return int(std::ranges::count_if(LooseTiles(), [&](const TileBehavior* other) { return other->IsSameType(tile); }));
}

bool DockBehavior::IsFilled() const { return slots.back()->IsOccupied(); }

bool DockBehavior::IsEmpty() const { return !slots.front()->IsOccupied(); }

DockBehavior::Elements DockBehavior::Tiles() const {
  Elements tiles;
  for (const SlotBehavior* const slot : slots) {
    if (slot->IsOccupied()) tiles.push_back(slot->GetSlotCase()->Behavior);
  }
  return tiles;
}

Vec2 DockBehavior::TileSize() { return LevelScaler::DockSlotSize() * kTileShareOfSlot; }

void DockBehavior::OnLateUpdate() {
  if (slots.empty() || Clock::Frame() % kFramesBetweenChecks != 0) return;
  // Catches what OnMovementEnded leaves over, such as a second match, since CheckDockMatch starts
  // one at a time.
  if (!IsEmpty() && !CheckDockMatch(true)) CheckLoss();
  warning->SetActive(std::ssize(LooseTiles()) >= OwnSlots() - 1);
}

// Returns the tiles that aren't vanishing and aren't part of three that soon will.
DockBehavior::Elements DockBehavior::LooseTiles() const {
  Elements loose;
  for (const SlotBehavior* const slot : slots) {
    if (!slot->IsOccupied() || slot->GetSlotCase()->IsBeingRemoved) continue;
    const TileBehavior& tile = *loose.emplace_back(slot->GetSlotCase()->Behavior);
    // Equal tiles stand together, so it is enough to compare the newest with the one two places
    // before it. A A A B drops three at the third A and returns only B.
    if (loose.size() >= kRun && tile.IsSameType(*loose[loose.size() - kRun])) loose.resize(loose.size() - kRun);
  }
  return loose;
}

Vec3 DockBehavior::SlotPosition(int index, int count) const {
  // Centres the row on x = 0: the middles of seven slots 1 wide lie from -3 to 3, and those of
  // eight from -3.5 to 3.5.
  const float x = (float(index) + 0.5f - float(count) / 2) * LevelScaler::DockSlotSize().x;
  return CoreExtensions::SetX(slots.front()->Object().LocalPosition(), x);
}

void DockBehavior::LayOutSlots() {
  for (int index = 0; index < SlotCount(); ++index)
    slots[index]->Init(index, SlotPosition(index, SlotCount()), LevelScaler::DockSlotSize());
}

void DockBehavior::FitFrame(int count, float seconds) {
  const auto widen = [this](float width) {
    // The pictures grow by the same amount instead of getting the same width, so their differences
    // in size remain.
    const Vec2 more(width - frame->Size().x, 0);
    for (SpriteView* const picture : frame->Object().GetBelow<SpriteView>(true))
      picture->SetSize(picture->Size() + more);
  };
  const float width = frameMargin + float(count) * LevelScaler::DockSlotSize().x;
  if (seconds == 0) return widen(width);
  lookTweenCases.push_back(Tween::DoFloat(frame->Size().x, width, seconds, {this, widen}));
}

// Returns the slot behind the last tile of the same kind, or behind all tiles if there is none.
int DockBehavior::CalculateIndexSlots(const TileBehavior& element) const {
  const Elements tiles = Tiles();
  // For A A B, a new A stops at 2 and pushes B to the right. A new C gets down to 0 and so goes to
  // 3, the first free slot.
  int behind = int(tiles.size());
  while (behind > 0 && !tiles[behind - 1]->IsSameType(element)) --behind;
  return behind > 0 ? behind : int(tiles.size());
}

void DockBehavior::Insert(std::shared_ptr<SlotCase> slotCase, int index, bool instant) {
  // Passes each displaced tile on to the next slot until a slot was empty. There must be a free
  // slot at or after `index`, or at() throws.
  for (; slotCase; ++index) {
    std::shared_ptr<SlotCase> displaced = slots.at(index)->TakeCase();
    if (slotCase->IsFlyingIn()) {
      slots[index]->Assign(std::move(slotCase), instant);
    } else {
      slots[index]->AssingFast(std::move(slotCase));
    }
    slotCase = std::move(displaced);
  }
}

void DockBehavior::RemoveMatch(int firstSlot) {
  Elements elements;
  for (int i = 0; i < kRun; ++i) {
    SlotBehavior& slot = *slots[firstSlot + i];
    slot.Highlight();
    slot.GetSlotCase()->IsBeingRemoved = true;
    elements.emplace_back(slot.GetSlotCase()->Behavior)->MatchAnimation(float(i) * kMatchStagger);
  }
  AudioController::PlaySound(AudioController::GetSounds().mergeSound, 0.5f);
  // Remembers the tiles and not their slots, because new tiles can push them to other slots before
  // the time is up.
  delayTweenCases.push_back(Tween::DelayedCall(kMatchSeconds, {this, [this, elements] { FinishMatch(elements); }}));
  MatchCombined.Raise(elements);
}

void DockBehavior::FinishMatch(const Elements& elements) {
  for (SlotBehavior* const slot : slots) {
    slot->RestoreColor(Color::White());
    if (slot->IsOccupied() && std::ranges::count(elements, slot->GetSlotCase()->Behavior.Get())) slot->Clear();
  }
  ShiftAllLeft();
  FitTempSlots();
  levelController->OnMatchCompleted();
}

void DockBehavior::ShiftAllLeft() {
  int firstEmpty = 0;
  for (int index = 0; index < SlotCount(); ++index) {
    if (!slots[index]->IsOccupied()) continue;
    // The target is empty, so Insert moves just this tile. Tiles in slots 0, 3 and 4 end up in 0,
    // 1 and 2.
    if (index != firstEmpty) Insert(slots[index]->TakeCase(), firstEmpty, false);
    ++firstEmpty;
  }
}

void DockBehavior::FitTempSlots() {
  const int wanted = std::min(int(Tiles().size() - LooseTiles().size()) / kRun, kMaxAddedDepth);
  for (; addedDepth < wanted; ++addedDepth) {
    for (int i = 0; i < kRun; ++i) slots.push_back(&SlotBehavior::GetTempSlot(*slots.back(), *slots[slots.size() - 2]));
  }
  // Slots go from the right with whatever they hold, so the gaps must be closed before.
  // FinishMatch calls ShiftAllLeft first for this reason.
  for (; addedDepth > wanted; --addedDepth) {
    for (int i = 0; i < kRun; ++i) DestroyLastSlot();
  }
}

void DockBehavior::DestroyLastSlot() {
  slots.back()->Object().Destroy();
  slots.pop_back();
}

void DockBehavior::CheckLoss() {
  if (IsFilled() && std::ssize(LooseTiles()) >= OwnSlots()) levelController->OnSlotsFilled();
}

Routine DockBehavior::WaitAndSpawnExtraSlotRoutine() {
  LevelController::SetRaycastEnabled(false);
  // The new slot goes to the end and must be one of the dock's own. Behind temporary slots, it
  // would be the first that FitTempSlots destroys.
  co_await Until([&] { return addedDepth == 0; });
  const int count = SlotCount() + 1;
  for (int index = 0; index < SlotCount(); ++index) slots[index]->ChangePosition(SlotPosition(index, count));
  SlotBehavior& extra = *slots.emplace_back(slotTemplate->Spawn<SlotBehavior>(&Object()));
  extra.Init(count - 1, SlotPosition(count - 1, count), LevelScaler::DockSlotSize());
  extra.Object().SetLocalScale(0);
  lookTweenCases.push_back(DOScale(extra.Object(), 1.0f, kExtraSlotSeconds, {0.025f}));
  FitFrame(count, kExtraSlotSeconds);
  co_await Seconds(kExtraSlotSeconds);
  LevelController::SetRaycastEnabled(true);
}

}  // namespace tilematch
