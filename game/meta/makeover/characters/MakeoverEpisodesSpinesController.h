#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

class MakeOverSpineIdleHandler;
class MakeoverSpineSlotsLoader;

// Finds the slot states and the idle of an episode's guests by their spine id, and loads, shows and saves them all.
// An id that no guest has changes nothing.
class MakeoverEpisodesSpinesController final : public Component {
 public:
  static void Describe(Description<MakeoverEpisodesSpinesController>& type);

  MakeoverSpineSlotsLoader* GetSpine(int spineId) const;
  void ChangeSpineSlotState(int spineId, std::string_view slotName, int state, bool IsSaveImmidiate);
  bool GetSpineSlotState(int spineId, std::string_view slotName) const;

  // Does not play it.
  void ChangeSpineIdleAnimation(int spineId, std::string_view animationName, bool IsSaveImmidiate);
  void PlayIdleAnimation(int spineId);
  void PlayDefualtIdleAnimation(int spineId);

  void LoadDatas();
  void Init();
  void SaveDatas();

  void OnCreated() override;

  std::vector<Ref<MakeoverSpineSlotsLoader>> makeoverSpineSlotsLoaders;
  // In the order of their ids, from 1.
  std::vector<Ref<MakeOverSpineIdleHandler>> makeoverSpineIdleHandler;

 private:
  MakeOverSpineIdleHandler* IdleHandlerAt(int index) const;

  std::map<int, int> SpineIdSlotLoaderIndexPair;
  std::map<int, int> SpineIDIdleHandlerIndexPair;
};
