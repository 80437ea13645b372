#include "engine/files/Preferences.h"

#include <algorithm>
#include <deque>

#include "engine/files/PreferenceFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Workers.h"

namespace {

struct State {
  State() {
    if (!files->Open(entries, Sqlite::Access::Alone) && !files->AreInUse()) Complain();
    const std::string kept =
        files->KeptAs().empty() ? "" : Concat(" The damaged file is kept as ", files->KeptAs(), ".");
    switch (files->FoundDamage()) {
      case Preferences::Damage::None: break;
      case Preferences::Damage::Mended:
        Log::Warning("The saved game was damaged; nothing of it is missing.", kept);
        break;
      case Preferences::Damage::Partial:
      case Preferences::Damage::Lost: Log::Error("The saved game could not be read whole.", kept); break;
    }
  }
  // Services that are destroyed with the App may have changed entries after the last frame.
  ~State() { Save(); }

  bool Save() {
    HandOver();
    while (!Write()) {
      if (files->IsOpen() && UserFiles::TakeReserve()) continue;
      if (!files->AreInUse()) Complain();
      return false;
    }
    NoteRecovery();
    return true;
  }

  // If everything is written, forgets that the game has complained. Otherwise it would say nothing when the disk is
  // full again.
  void NoteRecovery() {
    if (complained && files->IsOpen() && !files->HasUnwritten()) complained = false;
  }

  bool Write() {
    if (UserFiles::IsPretendingFull()) return !files->HasUnwritten();
    files->Write();
    if (files->AwaitsAll()) {
      files->Queue(PreferenceChanges::All(entries));
      files->Write();
    }
    return !files->HasUnwritten();
  }

  Preferences::LockResult LockFiles() {
    if (unreadEntries) return Preferences::LockResult::Outdated;
    if (files->IsOpen()) return Preferences::LockResult::Granted;
    const bool wereInUse = files->AreInUse();
    const int32_t known = files->Number();
    PreferenceEntries found;
    if (!files->Open(found, Sqlite::Access::AloneAtOnce)) return Preferences::LockResult::Refused;
    complained = false;
    // The files contain entries that this game has never read. Either another process has written them, or the files
    // could not be read at the start.
    if (wereInUse || files->Number() > known) {
      unreadEntries = std::move(found);
      return Preferences::LockResult::Outdated;
    }
    changes = PreferenceChanges::All(entries);
    Save();
    return Preferences::LockResult::Granted;
  }

  void Reload() {
    if (!unreadEntries) return;
    entries = *std::exchange(unreadEntries, std::nullopt);
    changes = {};
  }

  void HandOver() {
    if (!changes.IsEmpty() && !unreadEntries) files->Queue(std::exchange(changes, {}));
  }

  void CallAwaiting(int endOfFrame) {
    while (!awaiting.empty() && awaiting.front().first <= endOfFrame) {
      const std::function<void()> next = std::move(awaiting.front().second);
      awaiting.pop_front();
      next();
    }
  }

  void Complain() {
    if (std::exchange(complained, true)) return;
    Log::Error("Progress cannot be saved: the disk is full or read-only.");
  }

  std::shared_ptr<PreferenceFiles> files = std::make_shared<PreferenceFiles>(
      UserFiles::PathOf(Preferences::kFile), UserFiles::PathOf(Preferences::kSpareFile), Workers::AreThreaded());
  PreferenceEntries entries;
  PreferenceChanges changes;
  // The functions that OnceSaved has been given. The number tells which call of EndFrame writes the changes that they
  // wait for.
  std::deque<std::pair<int, std::function<void()>>> awaiting;
  int endsOfFrames = 0;
  // Entries that LockFiles has found in the files, but that are not in use yet. Reload moves them to `entries`.
  std::optional<PreferenceEntries> unreadEntries;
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

void Preferences::OnceSaved(std::function<void()> next) {
  // With workers, the changes of an earlier frame may still be on their way to the disk.
  if (state->changes.IsEmpty() && !Workers::AreThreaded()) return next();
  state->awaiting.emplace_back(state->endsOfFrames, std::move(next));
}

Preferences::Damage Preferences::FoundDamage() { return state->files->FoundDamage(); }

bool Preferences::HasFailedToSave() {
  return state->complained && (!state->files->IsOpen() || state->files->HasUnwritten());
}

void Preferences::DeleteDamaged() {
  std::vector<std::string> folders = UserFiles::ListFolders("");
  folders.emplace_back();
  for (const std::string& folder : folders) {
    for (const std::string& file : UserFiles::List(folder)) {
      if (file.find(Sqlite::kAside) != file.npos) UserFiles::Delete(Concat(folder, folder.empty() ? "" : "/", file));
    }
  }
}

bool Preferences::AreInUse() { return state->files->AreInUse(); }

Preferences::LockResult Preferences::LockFiles() { return state->LockFiles(); }

void Preferences::Reload() { state->Reload(); }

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

void Preferences::EndFrame(bool rests) {
  if (!state.IfMade()) return;
  const bool isAwaited = !state->awaiting.empty() && state->awaiting.back().first == state->endsOfFrames;
  if (!rests && state->changes.IsEmpty() && !isAwaited) return;
  const int end = state->endsOfFrames++;
  if (rests || !Workers::AreThreaded() || UserFiles::IsPretendingFull()) {
    state->Save();
    return state->CallAwaiting(end);
  }
  state->HandOver();
  Workers::Run([files = state->files] { files->Write(); },
               [end] {
                 state->NoteRecovery();
                 // After a first failure, Save tries again at once, with the disk space that the game has reserved. If
                 // that has failed too, the next write is retry enough.
                 const bool isNews = state->files->HasFailed() && !state->complained;
                 if (isNews || state->files->AwaitsAll()) state->Save();
                 state->CallAwaiting(end);
               });
}
