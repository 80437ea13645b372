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

// The object pool: reuses copies of templates instead of creating new ones. README.md says what is reset between two
// uses. The pool recognises a copy by its name, which is its template's name. Without an instance of GarbageBoy, copies
// are just created and destroyed.
class GarbageBoy final : public Component {
 public:
  using InstanceId = std::intptr_t;

  static inline Ref<GarbageBoy> instance;
  static void Describe(Description<GarbageBoy>& type);
  static InstanceId InstanceIdOf(const TemplatePtr& source);

  // These three return an active copy at this position and angle in the world. It has no parent unless you pass one. If
  // the template has no bin, the first returns a new object. The other two return null for an unknown id or name. All
  // return null if the bin has reached its hard limit.
  static GameObject* SpawnThis(const TemplatePtr& source, Vec3 position = {}, float rotation = 0,
                               GameObject* parent = nullptr);
  static GameObject* SpawnThis(InstanceId id, Vec3 position = {}, float rotation = 0, GameObject* parent = nullptr);
  static GameObject* SpawnThis(std::string_view name, Vec3 position = {}, float rotation = 0,
                               GameObject* parent = nullptr);
  // Returns a copy to its bin. Destroys it if no bin has its name. Does nothing for null.
  static void DespawnThis(GameObject* copy);
  // Returns the copy to its bin after this much game time. Does nothing if the copy was returned earlier, because it
  // may be in use again.
  static void DespawnThisAfterDelay(GameObject* copy, float delayInSeconds);

  // Adds a bin to the pool. Only logs an error if there is already one for a template of the same name.
  static void ManageRecycleBin(const RecycleBinPtr& bin);
  static void RemoveRecycleBin(RecycleBinPtr bin, bool shouldDestroyAllManagedObjects);
  static RecycleBinPtr RecycleBinForSceneObject(const TemplatePtr& source);
  static RecycleBinPtr RecycleBinForSceneObjectName(std::string_view name);
  // Returns the object below which copies wait for their next use.
  static GameObject* Home() { return instance ? &instance->Object() : nullptr; }

  void OnCreated() override;
  void OnQuit() override;

  std::vector<RecycleBinPtr> RecycleCollection;
  // How often the pool destroys copies that it has too many of. In seconds; 0 or less is never.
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
