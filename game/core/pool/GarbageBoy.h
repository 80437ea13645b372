#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Strings.h"
#include "game/core/pool/GarbageBoyRecycleBin.h"

// The pool of objects made from templates; README.md tells what a copy keeps from one use to the next. A copy is known
// by its name, which is its template's. Without an instance, copies are simply made and destroyed.
class GarbageBoy final : public Component {
 public:
  using InstanceId = std::intptr_t;

  static inline Ref<GarbageBoy> instance;
  static void Describe(Description<GarbageBoy>& type);
  static InstanceId InstanceIdOf(const TemplatePtr& source);

  // An active copy at that place and angle in the world, without a parent unless one is given. A template without a
  // bin gives a plain copy, an unknown id or name none; so does a bin at its hard limit.
  static GameObject* SpawnThis(const TemplatePtr& source, Vec3 position = {}, float rotation = 0,
                               GameObject* parent = nullptr);
  static GameObject* SpawnThis(InstanceId id, Vec3 position = {}, float rotation = 0, GameObject* parent = nullptr);
  static GameObject* SpawnThis(std::string_view name, Vec3 position = {}, float rotation = 0,
                               GameObject* parent = nullptr);
  // An object whose name has no bin is destroyed. None is harmless.
  static void DespawnThis(GameObject* copy);
  // In game time. A copy that has been given back meanwhile is left to its next user.
  static void DespawnThisAfterDelay(GameObject* copy, float delayInSeconds);

  // A second bin for a template's name is refused.
  static void ManageRecycleBin(const RecycleBinPtr& bin);
  static void RemoveRecycleBin(RecycleBinPtr bin, bool shouldDestroyAllManagedObjects);
  static RecycleBinPtr RecycleBinForSceneObject(const TemplatePtr& source);
  static RecycleBinPtr RecycleBinForSceneObjectName(std::string_view name);
  // What idle copies hang under.
  static GameObject* Home() { return instance ? &instance->Object() : nullptr; }

  void OnCreated() override;
  void OnQuit() override;

  std::vector<RecycleBinPtr> RecycleCollection;
  // In seconds; 0 or less switches culling off.
  float Culling_ExcessObjectsIntervals = 10;
  bool CanPersistBetweenScenes = false;

 private:
  static RecycleBinPtr BinOf(InstanceId id);
  void iniTemplatePools();
  Routine CullExcessObjects();
  void OnActiveSceneChanged(const std::string& from, const std::string& to);

  std::unordered_map<InstanceId, RecycleBinPtr> _InstanceIdToRecycleBinDictionary;
  StringMap<InstanceId> _PoolNameToInstanceIdDictionary;
};
