#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

class MakeOverSpineIdleHandler;
class MakeoverSpineSlotsLoader;

// Loads, shows and saves the slot states and idle animations of an episode's guests. A guest is found by the spine id,
// their number in the episode. An unknown id changes nothing.
class MakeoverEpisodesSpinesController final : public Component {
 public:
  static void Describe(Description<MakeoverEpisodesSpinesController>& type);

  MakeoverSpineSlotsLoader* GetSpine(int spineId) const;
  void ChangeSpineSlotState(int spineId, std::string_view slotName, int state, bool IsSaveImmidiate);
  bool GetSpineSlotState(int spineId, std::string_view slotName) const;

  // Changes the animation's name, but doesn't play it. Call PlayIdleAnimation for that.
  void ChangeSpineIdleAnimation(int spineId, std::string_view animationName, bool IsSaveImmidiate);
  void PlayIdleAnimation(int spineId);
  void PlayDefualtIdleAnimation(int spineId);

  void LoadDatas();
  void Init();
  void SaveDatas();

  void OnCreated() override;

  std::vector<Ref<MakeoverSpineSlotsLoader>> makeoverSpineSlotsLoaders;
  // Sorted by spine id, which begins at 1.
  std::vector<Ref<MakeOverSpineIdleHandler>> makeoverSpineIdleHandler;

 private:
  MakeOverSpineIdleHandler* IdleHandlerAt(int index) const;

  std::map<int, int> SpineIdSlotLoaderIndexPair;
  std::map<int, int> SpineIDIdleHandlerIndexPair;
};
