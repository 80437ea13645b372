/*
 * Finds the bin for a template and moves copies between the bins and the scene. Two maps lead to a
 * bin: one from a name to an id, the other from an id to the bin. ManageRecycleBin and
 * RemoveRecycleBin must keep both in step with RecycleCollection. Spawning takes a copy from its
 * bin, then sets its parent, scene and place, and activates it last. Despawning finds the bin by
 * the copy's name. The static functions work through `instance`, which OnCreated sets and OnQuit
 * clears.
 */
#include "game/core/pool/GarbageBoy.h"

#include "engine/json/Format.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "engine/ui/Rect.h"
#include "game/core/services/DebugClass.h"

REGISTER(GarbageBoy);

namespace {

void Place(GameObject& copy, Vec3 position, float rotation) {
  copy.SetPosition(position);
  copy.SetAngles({0, 0, rotation});
}

// The wait holds a lease instead of a plain pointer, so that a later use of the same copy isn't
// cut short.
Routine DespawnLater(Lease<GameObject> copy, float seconds) {
  co_await Seconds(seconds);
  GarbageBoy::DespawnThis(copy);
}

}  // namespace

void GarbageBoy::Describe(Description<GarbageBoy>& type) {
  type.Field("RecycleCollection", &GarbageBoy::RecycleCollection)
      .Field("Culling_ExcessObjectsIntervals", &GarbageBoy::Culling_ExcessObjectsIntervals)
      .Field("CanPersistBetweenScenes", &GarbageBoy::CanPersistBetweenScenes);
}

// The id is the template's address, so two templates with the same name have different ids. It
// stays valid while the bin shares ownership of the template.
GarbageBoy::InstanceId GarbageBoy::InstanceIdOf(const TemplatePtr& source) {
  return reinterpret_cast<InstanceId>(source.get());
}

void GarbageBoy::OnCreated() {
  if (instance) return Object().Destroy();
  // This must come before iniTemplatePools, because ManageRecycleBin does nothing while there is
  // no instance.
  instance = this;
  iniTemplatePools();
  if (CanPersistBetweenScenes) Object().KeepAcrossScenes();
  if (Culling_ExcessObjectsIntervals > 0) RunAlways(CullExcessObjects());
  Scenes::OnActiveChanged.Add(this, &GarbageBoy::OnActiveSceneChanged);
}

void GarbageBoy::OnQuit() {
  // A second pool destroys itself in OnCreated. The check keeps it from clearing the pointer to
  // the first.
  if (instance == this) instance = nullptr;
}

void GarbageBoy::iniTemplatePools() {
  // ManageRecycleBin adds each accepted bin to RecycleCollection again, so the loop needs a list
  // of its own. Bins without a template drop out here, as do those whose name is taken: of bins
  // for A, B and A, the first two stay.
  for (const RecycleBinPtr& bin : std::exchange(RecycleCollection, {})) ManageRecycleBin(bin);
}

Routine GarbageBoy::CullExcessObjects() {
  while (true) {
    // The first round runs at once. Each bin also checks its own Culling_Interval, so a round may
    // destroy nothing.
    for (const RecycleBinPtr& bin : RecycleCollection) bin->CullingExcessObjects();
    co_await Seconds(Culling_ExcessObjectsIntervals);
  }
}

void GarbageBoy::OnActiveSceneChanged(const std::string& from, const std::string& /*to*/) {
  // The pool's own scene becomes active only after the pool has created its bins. Keep them then.
  if (from.empty() || Object().GetScene() == &Scenes::Active()) return;
  // Going backwards is necessary because RemoveRecycleBin erases the entry. Only entries already
  // visited move.
  for (int i = int(RecycleCollection.size()) - 1; i >= 0; --i) {
    if (!RecycleCollection[i]->_PersistBetweenScenes) RemoveRecycleBin(RecycleCollection[i], true);
  }
}

GameObject* GarbageBoy::SpawnThis(const TemplatePtr& source, Vec3 position, float rotation, GameObject* parent) {
  if (!source) {
    DebugClass::DebugErrorMessage("TashMan find null  position ",
                                  Format("({0:0.00}, {1:0.00}, {2:0.00})", position.x, position.y, position.z));
    return nullptr;
  }
  if (RecycleBinForSceneObject(source)) return SpawnThis(InstanceIdOf(source), position, rotation, parent);
  const Ref<GameObject> copy = &source->SpawnAsleep(parent);
  if (!copy) return nullptr;
  // The copy is placed while still asleep, so that its OnCreated already sees the final position.
  Place(*copy, position, rotation);
  copy->Wake();
  return copy;
}

GameObject* GarbageBoy::SpawnThis(InstanceId id, Vec3 position, float rotation, GameObject* parent) {
  const RecycleBinPtr bin = BinOf(id);
  const Ref<GameObject> copy = bin ? bin->SpawnNow() : nullptr;
  if (!copy) return nullptr;
  copy->SetParent(parent, Keep::Local);
  // A copy that waited below the pool can still belong to the pool's scene, which needn't be the
  // active one.
  if (!parent && copy->GetScene() != &Scenes::Active()) copy->MoveToScene(Scenes::Active());
  // Place it after SetParent, which keeps local values and would otherwise shift the copy in the
  // world.
  Place(*copy, position, rotation);
  copy->SetActive(true);
  return copy;
}

GameObject* GarbageBoy::SpawnThis(std::string_view name, Vec3 position, float rotation, GameObject* parent) {
  const RecycleBinPtr bin = RecycleBinForSceneObjectName(name);
  return bin ? SpawnThis(InstanceIdOf(bin->Garbasetemplate), position, rotation, parent) : nullptr;
}

void GarbageBoy::DespawnThis(GameObject* copy) {
  if (!copy || !copy->IsAlive()) return;
  // Only the name counts. A copy renamed during use is destroyed or goes to another bin, and an
  // object from elsewhere with a matching name is taken in.
  const RecycleBinPtr bin = RecycleBinForSceneObjectName(copy->Name());
  if (!bin) return copy->Destroy();
  bin->DespawnThis(*copy);
  // A handler of onDespawnedEvent may have taken the copy out of the pool again.
  if (!copy->IsAlive() || copy->IsActive()) return;
  // Left below its old parent, a waiting copy could be destroyed together with it.
  if (copy->Parent() || copy->Get<Rect>()) copy->SetParent(Home(), Keep::Local);
}

void GarbageBoy::DespawnThisAfterDelay(GameObject* copy, float delayInSeconds) {
  // The pool runs the wait if there is one, otherwise the copy itself does.
  if (copy) RunFor(instance ? Owner(instance) : Owner(copy), DespawnLater(copy, delayInSeconds));
}

void GarbageBoy::ManageRecycleBin(const RecycleBinPtr& bin) {
  if (!instance || !bin || !bin->Garbasetemplate) return;
  const std::string& name = bin->Garbasetemplate->Name();
  if (RecycleBinForSceneObjectName(name)) {
    return Log::Error("Cannot manage the recycle bin because there is already a SceneObject with the name (", name,
                      ") being managed");
  }
  const InstanceId id = InstanceIdOf(bin->Garbasetemplate);
  instance->RecycleCollection.push_back(bin);
  // The maps don't know the bin yet. If an OnCreated that runs in here spawns the same template,
  // it gets a plain new object.
  bin->ini();
  instance->_InstanceIdToRecycleBinDictionary[id] = bin;
  instance->_PoolNameToInstanceIdDictionary[name] = id;
}

// Takes the pointer by value, because callers pass an element of RecycleCollection, which is
// erased below.
void GarbageBoy::RemoveRecycleBin(RecycleBinPtr bin, bool shouldDestroyAllManagedObjects) {
  // The last test refuses a bin that isn't the one registered under its name. It also covers a
  // missing instance, for which the lookup returns null.
  if (!bin || !bin->Garbasetemplate || RecycleBinForSceneObjectName(bin->Garbasetemplate->Name()) != bin) return;
  instance->_PoolNameToInstanceIdDictionary.erase(bin->Garbasetemplate->Name());
  instance->_InstanceIdToRecycleBinDictionary.erase(InstanceIdOf(bin->Garbasetemplate));
  std::erase(instance->RecycleCollection, bin);
  bin->ClearTrashesOfBin(shouldDestroyAllManagedObjects);
}

RecycleBinPtr GarbageBoy::RecycleBinForSceneObject(const TemplatePtr& source) { return BinOf(InstanceIdOf(source)); }

RecycleBinPtr GarbageBoy::RecycleBinForSceneObjectName(std::string_view name) {
  if (!instance) return nullptr;
  const auto found = instance->_PoolNameToInstanceIdDictionary.find(name);
  return found == instance->_PoolNameToInstanceIdDictionary.end() ? nullptr : BinOf(found->second);
}

RecycleBinPtr GarbageBoy::BinOf(InstanceId id) {
  if (!instance) return nullptr;
  const auto found = instance->_InstanceIdToRecycleBinDictionary.find(id);
  return found == instance->_InstanceIdToRecycleBinDictionary.end() ? nullptr : found->second;
}
