/*
 * Keeps count of open connections by address and household, and picks which must leave when room
 * is needed. A visit moves between being served, listening and idle, and only in the last two can
 * it be dismissed. Each change of a count goes through Count, which keeps the totals and the order
 * by size in step.
 */
#include "tools/host/Guests.h"

#include <algorithm>

Guests::Visit::Visit(std::shared_ptr<Guests> entered, std::string from, std::string home, std::function<void()> leave)
    : address(std::move(from)),
      household(std::move(home)),
      guests(std::move(entered)),
      leave(std::move(leave)),
      turn(0) {
  guests->Count(*this, 1);
  WaitForHim();
}

Guests::Visit::~Visit() {
  if (turn) End();
}

void Guests::Visit::End() {
  Serve();
  turn.reset();
  guests->Count(*this, -1);
}

void Guests::Visit::Serve() {
  if (!turn) return;
  Home& home = guests->HomeOf(*this);
  home.idle.erase(*turn);
  home.listening.erase(*turn);
}

void Guests::Visit::LetListen() {
  Serve();
  if (turn) guests->HomeOf(*this).listening[*turn] = this;
}

void Guests::Visit::WaitForHim() {
  Serve();
  if (!turn) return;
  // Turns only rise, so the first entry of a map has waited longest. LetListen keeps the old turn.
  turn = ++guests->lastTurn;
  guests->HomeOf(*this).idle[*turn] = this;
}

void Guests::Visit::MoveTo(const std::string& client, const std::string& itsHousehold) {
  if (!turn || (client == address && itsHousehold == household)) return;
  // Must come before the address changes, because HomeOf finds the entries by it.
  Serve();
  guests->Count(*this, -1);
  address = client;
  household = itsHousehold;
  guests->Count(*this, 1);
  WaitForHim();
}

void Guests::Count(const Visit& visit, int change) {
  Crowd& crowd = crowds[visit.address];
  Home& home = crowd.homes[visit.household];
  // The count is part of the key, so the old entry has to go before the count changes.
  bySize.erase({crowd.count, visit.address});
  count += change;
  crowd.count += change;
  home.count += change;
  if (home.count == 0) crowd.homes.erase(visit.household);
  crowd.count > 0 ? void(bySize.emplace(crowd.count, visit.address)) : void(crowds.erase(visit.address));
}

// Of the largest household where one can go.
bool Guests::Dismiss(const Crowd& crowd) {
  const Home* largest = nullptr;
  for (const auto& [name, home] : crowd.homes) {
    const bool canGo = !home.idle.empty() || !home.listening.empty();
    if (canGo && (!largest || home.count > largest->count)) largest = &home;
  }
  if (!largest) return false;
  Visit& longest = *(largest->idle.empty() ? largest->listening : largest->idle).begin()->second;
  // This may erase the home and the crowd, so neither may be used afterwards. It also empties
  // `turn`, so that the destructor doesn't count the visit off again.
  longest.End();
  longest.leave();
  return true;
}

void Guests::MakeRoom() {
  for (auto largest = bySize.rbegin(); largest != bySize.rend(); ++largest) {
    if (Dismiss(crowds.at(largest->second))) return;
  }
}

bool Guests::MakeRoomAt(const std::string& address, size_t most) {
  const auto known = crowds.find(address);
  if (known == crowds.end() || known->second.count < most) return true;
  // Taken before Dismiss lowers the counts. With `most` 10 and 10 connections, 3 of them waiting,
  // 7 are served: one is dismissed and the newcomer may enter.
  size_t served = known->second.count;
  for (const auto& [name, home] : known->second.homes) served -= home.idle.size() + home.listening.size();
  Dismiss(known->second);
  return served < most;
}
