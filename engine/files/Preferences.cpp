#include "engine/files/Preferences.h"

#include <algorithm>

#include "engine/files/PreferenceFile.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Workers.h"

namespace {

struct State {
  State() {
    if (!file->Read(entries)) Complain();
    if (const std::string& kept = file->KeptAs(); !kept.empty()) {
      Log::Error("The saved game could not be read; it is kept as ", kept, " and a new one begins.");
    }
  }
  // Services that end with the App may still have changed something.
  ~State() { Save(); }

  bool Save() {
    HandOver();
    if (!UserFiles::IsPretendingFull()) file->Write();
    if (!file->HasUnwritten()) return true;
    Complain();
    return false;
  }

  void HandOver() {
    if (!changes.IsEmpty()) file->Queue(std::exchange(changes, {}));
  }

  void Complain() {
    if (std::exchange(complained, true)) return;
    Log::Error("Progress cannot be saved: the disk is full or read-only, or the game is running twice.");
  }

  std::shared_ptr<PreferenceFile> file =
      std::make_shared<PreferenceFile>(UserFiles::PathOf(Preferences::kFile), Workers::AreThreaded());
  StringMap<Preferences::Value> entries;
  PreferenceChanges changes;
  bool complained = false;
};

PerApp<State> state;

template <class T>
const T* Find(std::string_view key) {
  const auto entry = state->entries.find(key);
  return entry == state->entries.end() ? nullptr : std::get_if<T>(&entry->second);
}

}  // namespace

int32_t Preferences::GetInt(std::string_view key, int32_t otherwise) {
  const auto* value = Find<int32_t>(key);
  return value ? *value : otherwise;
}

float Preferences::GetFloat(std::string_view key, float otherwise) {
  const auto* value = Find<float>(key);
  return value ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
  const auto* value = Find<std::string>(key);
  return value ? *value : std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Preferences::Has(std::string_view key) { return state->entries.contains(key); }

void Preferences::Delete(std::string_view key) {
  const auto entry = state->entries.find(key);
  if (entry == state->entries.end()) return;
  state->changes.entries[entry->first].reset();
  state->entries.erase(entry);
}

void Preferences::DeleteAll() {
  state->entries.clear();
  state->changes = {.deleteAllFirst = true};
}

bool Preferences::Save() { return !state.IfMade() || state->Save(); }

bool Preferences::HasFailedToSave() { return state->complained; }

bool Preferences::WasUnreadable() { return !state->file->KeptAs().empty(); }

std::vector<std::string> Preferences::Keys() {
  std::vector<std::string> keys;
  for (const auto& [key, value] : state->entries) keys.push_back(key);
  std::ranges::sort(keys);
  return keys;
}

std::optional<Preferences::Value> Preferences::Get(std::string_view key) {
  const auto entry = state->entries.find(key);
  return entry == state->entries.end() ? std::nullopt : std::optional(entry->second);
}

void Preferences::Set(std::string_view key, Value value) {
  const auto entry = state->entries.find(key);
  if (entry != state->entries.end() && entry->second == value) return;
  state->changes.entries[std::string(key)] = value;
  state->entries[std::string(key)] = std::move(value);
}

void Preferences::EndFrame() {
  if (!state.IfMade() || state->changes.IsEmpty()) return;
  if (!Workers::AreThreaded() || UserFiles::IsPretendingFull()) return void(state->Save());
  state->HandOver();
  Workers::Run([file = state->file] { file->Write(); },
               [] {
                 if (state->file->HasFailed()) state->Complain();
               });
}
