#include "tools/host/PlayerOwners.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "tools/host/AccountKeeper.h"

namespace {

constexpr const char* kFirstOwners = "Server/accounts/FirstOwners";

// Returns true if `name` is one of the account's ids. The account "0123ab" has several, such as "0123ab-Google".
bool IsOf(const std::string& account, const FieldValue& name) { return name.Text().starts_with(account + "-"); }

}  // namespace

// A player without an account belongs to a device. So the device is noted first, and the first accounts later.
void PlayerOwners::NoteFirst(DocumentStore& store, const Document& entry, const std::string& deviceField) {
  const Document known = store.Find(Concat(kFirstOwners, "/", entry.Id()));
  const auto isAccount = [&](const auto& field) { return field.first != deviceField && !field.second.Items().empty(); };
  if (std::ranges::any_of(known.GetFields(), isAccount)) return;
  Fields noted;
  for (const auto& field : entry.GetFields()) {
    if (isAccount(field)) noted.insert(field);
  }
  if (noted.empty() && !known.IsFound() && entry.Has(deviceField))
    noted[deviceField] = FieldValue::List({entry[deviceField]});
  if (!noted.empty()) store.Merge(known, std::move(noted));
}

std::set<std::string> PlayerOwners::PlayersIn(DocumentStore& store, const std::string& place,
                                              const std::string& account) const {
  std::set<std::string> players;
  for (const std::string& name : AccountKeeper::NamesOf(account)) {
    for (const std::string& field : accountFields) {
      for (const Document& player : store.Read({place, "", {{field, Is::Contains, name}}}, std::nullopt))
        players.insert(player.Id());
    }
  }
  return players;
}

std::set<std::string> PlayerOwners::PlayersOf(DocumentStore& store, const std::string& account) const {
  return PlayersIn(store, collection, account);
}

std::set<std::string> PlayerOwners::FirstPlayersOf(DocumentStore& store, const std::string& account) const {
  return PlayersIn(store, kFirstOwners, account);
}

void PlayerOwners::RemoveOtherOwners(DocumentStore& store, const std::string& account) const {
  const std::set<std::string> hersAtFirst = FirstPlayersOf(store, account);
  for (const std::string& player : PlayersOf(store, account)) {
    const Document entry = store.Find(Concat(collection, "/", player));
    const Document first = store.Find(Concat(kFirstOwners, "/", player));
    Fields staying;
    for (const std::string& field : accountFields) {
      std::vector<FieldValue> accounts = entry[field].Items();
      std::erase_if(accounts, [&](const FieldValue& one) {
        return !IsOf(account, one) && (hersAtFirst.contains(player) || !first[field].Contains(one));
      });
      if (!accounts.empty()) staying[field] = FieldValue::List(accounts);
    }
    store.Commit({.writes = {{WriteKind::Set, entry.path, staying}}});
  }
}

bool PlayerOwners::GiveBack(DocumentStore& store, const std::string& player, const std::string& account) const {
  const Document first = store.Find(Concat(kFirstOwners, "/", player));
  std::vector<std::pair<std::string, FieldValue>> hers;
  for (const std::string& field : accountFields) {
    for (const FieldValue& one : first[field].Items()) {
      if (IsOf(account, one)) hers.emplace_back(field, one);
    }
  }
  // If the account isn't among the player's first owners, a device may be: the player began there without an account,
  // and a thief may have added the first account later. If the given account has signed in on that device too, the
  // player goes back to the device.
  for (const FieldValue& device : first[deviceField].Items()) {
    if (hers.empty() && AccountKeeper::HasBeenOn(store, device.Text(), account)) hers.emplace_back(deviceField, device);
  }
  if (hers.empty()) return false;

  const std::string place = Concat(collection, "/", player);
  std::vector<DocumentWrite> writes = {{WriteKind::Set, place}};
  for (const auto& [field, one] : hers) {
    const bool isDevice = field == deviceField;
    // Each account and device leads to only one player. So remove it from all others.
    for (const Document& other :
         store.Read({collection, "", {{field, isDevice ? Is::Equal : Is::Contains, one}}}, std::nullopt)) {
      const Fields parted = {{field, isDevice ? FieldValue::DeleteField() : FieldValue::Remove(one)}};
      if (other.path != place) writes.push_back({WriteKind::Update, other.path, parted});
    }
    writes.push_back({WriteKind::Merge, place, {{field, isDevice ? one : FieldValue::Union(one)}}});
  }
  if (store.Commit({.writes = writes}) != CloudResult::Done) throw std::runtime_error("The player is being changed.");
  return true;
}
