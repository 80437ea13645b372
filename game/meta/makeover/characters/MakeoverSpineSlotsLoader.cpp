/*
 * Keeps a guest's slot states as a list of name and value pairs and stores the list as JSON under
 * the guest's save key. LoadData fills the list, SetValueFor edits it, and Apply carries it over
 * to a skeleton by toggling attachments. The arrival look is a separate list, which serves as the
 * start when nothing is stored.
 */
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"

#include "engine/draw/SkeletonView.h"
#include "engine/json/Json.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

REGISTER(MakeoverSpineSlotsLoader);

void MakeoverSpineSlotsLoader::KeyValueData::Describe(Description<KeyValueData>& type) {
  type.Field("Key", &KeyValueData::Key).Field("Value", &KeyValueData::Value);
}

void MakeoverSpineSlotsLoader::Describe(Description<MakeoverSpineSlotsLoader>& type) {
  type.Base<EpisodeInfo>()
      .Field("defaultData", &MakeoverSpineSlotsLoader::defaultData)
      .Field("MyData", &MakeoverSpineSlotsLoader::MyData)
      .Field("skeletonAnimation", &MakeoverSpineSlotsLoader::skeletonAnimation)
      .Call("GenerateDefaultData", &MakeoverSpineSlotsLoader::GenerateDefaultData);
}

void MakeoverSpineSlotsLoader::LoadData() {
  // Unreadable text becomes an empty list, so it is handled like a guest who was never saved.
  MyData = Json::Read<States>(MyDB::GetStringData(SaveKey())).value_or(States());
  // This overload only copies the defaults into MyData.
  if (MyData.empty()) SaveData(defaultData);
}

void MakeoverSpineSlotsLoader::SaveData() const {
  // An empty list is not written, so it can't replace states that are already stored.
  if (!MyData.empty()) MyDB::SETDATA(SaveKey(), Json::Write(MyData), GetTypeClass::StringType());
}

int MakeoverSpineSlotsLoader::GetValueFor(std::string_view key) const {
  const auto entry = std::ranges::find(MyData, key, &KeyValueData::Key);
  return entry == MyData.end() ? 0 : entry->Value;
}

void MakeoverSpineSlotsLoader::SetValueFor(std::string_view key, int value, bool IsSaveImmidiate) {
  Record(MyData, key, value);
  if (IsSaveImmidiate) SaveData();
}

void MakeoverSpineSlotsLoader::GenerateDefaultData() {
  if (!skeletonAnimation || !skeletonAnimation->GetSkeleton()) return;
  for (const Skeleton::Slot& slot : skeletonAnimation->GetSkeleton()->slots) {
    const bool hasPicture = !slot.attachment.empty();
    if (hasPicture) DebugClass::DebugErrorMessage("slotDatas : ", slot.name);
    // The bool becomes 1 or 0. Running this again updates known slots, but entries for slots that
    // the skeleton no longer has stay in the list.
    Record(defaultData, slot.name, hasPicture);
  }
}

void MakeoverSpineSlotsLoader::Apply(const States& states, SpineTextureChange* character) {
  if (!character) return;
  for (const KeyValueData& state : states) character->ToggleAttachment(state.Key, float(state.Value));
}

void MakeoverSpineSlotsLoader::Record(States& states, std::string_view key, int value) {
  const auto entry = std::ranges::find(states, key, &KeyValueData::Key);
  // Adding a slot only when its name is not found keeps one entry per name, which GetValueFor
  // relies on because it reads the first match.
  if (entry == states.end()) return states.push_back({std::string(key), value});
  entry->Value = value;
}
