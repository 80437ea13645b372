/*
 * Forwards requests about a guest to that guest's slot loader or idle handler, and runs loading,
 * showing and saving over all of them. OnCreated builds two maps from spine id to position in the
 * vectors, and the lookups for slots and for changing an idle animation go through these. Playing
 * an idle animation uses the position in the vector directly. LoadDatas has to come before Init,
 * because Init shows what is in memory.
 */
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"

#include "game/meta/makeover/characters/MakeOverSpineIdleHandler.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"

REGISTER(MakeoverEpisodesSpinesController);

namespace {

template <class Keeper>
std::map<int, int> IndexBySpineId(const std::vector<Ref<Keeper>>& keepers) {
  std::map<int, int> indices;
  for (int i = 0; i < int(keepers.size()); ++i) {
    const int id = keepers[i]->SpineId;
    // emplace doesn't replace an entry, so with a duplicate id the first guest stays reachable by
    // id and the second is reported.
    if (!indices.emplace(id, i).second) Fault::Report(Concat("Two guests have the spine id ", id));
  }
  return indices;
}

}  // namespace

void MakeoverEpisodesSpinesController::Describe(Description<MakeoverEpisodesSpinesController>& type) {
  type.Field("makeoverSpineSlotsLoaders", &MakeoverEpisodesSpinesController::makeoverSpineSlotsLoaders)
      .Field("makeoverSpineIdleHandler", &MakeoverEpisodesSpinesController::makeoverSpineIdleHandler);
}

void MakeoverEpisodesSpinesController::OnCreated() {
  // The maps hold positions, not pointers. Reordering the vectors or removing elements after this
  // point would make ids lead to the wrong guest.
  SpineIdSlotLoaderIndexPair = IndexBySpineId(makeoverSpineSlotsLoaders);
  SpineIDIdleHandlerIndexPair = IndexBySpineId(makeoverSpineIdleHandler);
}

MakeoverSpineSlotsLoader* MakeoverEpisodesSpinesController::GetSpine(int spineId) const {
  const auto entry = SpineIdSlotLoaderIndexPair.find(spineId);
  return entry == SpineIdSlotLoaderIndexPair.end() ? nullptr : makeoverSpineSlotsLoaders[entry->second].Get();
}

void MakeoverEpisodesSpinesController::ChangeSpineSlotState(int spineId, std::string_view slotName, int state,
                                                            bool IsSaveImmidiate) {
  if (auto* const loader = GetSpine(spineId)) loader->SetValueFor(slotName, state, IsSaveImmidiate);
}

bool MakeoverEpisodesSpinesController::GetSpineSlotState(int spineId, std::string_view slotName) const {
  const auto* const loader = GetSpine(spineId);
  // An unknown guest counts as hidden, and so does an unknown slot, for which GetValueFor returns
  // 0.
  return loader && loader->GetValueFor(slotName) == 1;
}

void MakeoverEpisodesSpinesController::ChangeSpineIdleAnimation(int spineId, std::string_view animationName,
                                                                bool IsSaveImmidiate) {
  const auto entry = SpineIDIdleHandlerIndexPair.find(spineId);
  if (entry == SpineIDIdleHandlerIndexPair.end()) return;
  makeoverSpineIdleHandler[entry->second]->ChangeIdleAnimation(animationName, IsSaveImmidiate);
}

// Takes a position, not a spine id. Anything outside the vector gives null, which callers treat as
// nothing to play.
MakeOverSpineIdleHandler* MakeoverEpisodesSpinesController::IdleHandlerAt(int index) const {
  return index >= 0 && index < int(makeoverSpineIdleHandler.size()) ? makeoverSpineIdleHandler[index].Get() : nullptr;
}

void MakeoverEpisodesSpinesController::PlayIdleAnimation(int spineId) {
  // Relies on the handlers being sorted by spine id from 1 without gaps: id 2 plays the handler at
  // position 1. Id 0 becomes -1 and is ignored.
  if (auto* const idle = IdleHandlerAt(spineId - 1)) idle->PlayIdleAnimation();
}

void MakeoverEpisodesSpinesController::PlayDefualtIdleAnimation(int spineId) {
  if (auto* const idle = IdleHandlerAt(spineId - 1)) idle->playDefaultAnimation();
}

void MakeoverEpisodesSpinesController::LoadDatas() {
  for (const auto& loader : makeoverSpineSlotsLoaders) loader->LoadData();
  for (const auto& idle : makeoverSpineIdleHandler) idle->LoadData();
}

void MakeoverEpisodesSpinesController::Init() {
  for (const auto& loader : makeoverSpineSlotsLoaders) loader->Init();
  for (const auto& idle : makeoverSpineIdleHandler) idle->PlayIdleAnimation();
}

void MakeoverEpisodesSpinesController::SaveDatas() {
  for (const auto& loader : makeoverSpineSlotsLoaders) loader->SaveData();
  for (const auto& idle : makeoverSpineIdleHandler) idle->SaveData();
}
