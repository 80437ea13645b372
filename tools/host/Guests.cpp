#include "tools/host/Guests.h"

#include <algorithm>

Guests::Visit::Visit(std::shared_ptr<Guests> entered, std::string from, std::function<void()> leave)
    : address(std::move(from)), guests(std::move(entered)), leave(std::move(leave)), turn(0) {
  guests->Count(address, 1);
  WaitForHim();
}

Guests::Visit::~Visit() {
  if (turn) End();
}

void Guests::Visit::End() {
  Serve();
  turn.reset();
  guests->Count(address, -1);
}

void Guests::Visit::Serve() {
  if (!turn) return;
  Crowd& crowd = guests->crowds[address];
  crowd.idle.erase(*turn);
  crowd.listening.erase(*turn);
}

void Guests::Visit::LetListen() {
  Serve();
  if (turn) guests->crowds[address].listening[*turn] = this;
}

void Guests::Visit::WaitForHim() {
  Serve();
  if (!turn) return;
  turn = ++guests->lastTurn;
  guests->crowds[address].idle[*turn] = this;
}

void Guests::Visit::MoveTo(const std::string& client) {
  if (!turn || client == address) return;
  Serve();
  guests->Count(address, -1);
  address = client;
  guests->Count(address, 1);
  WaitForHim();
}

void Guests::Count(const std::string& address, int change) {
  Crowd& crowd = crowds[address];
  bySize.erase({crowd.count, address});
  count += change;
  crowd.count += change;
  crowd.count > 0 ? void(bySize.emplace(crowd.count, address)) : void(crowds.erase(address));
}

bool Guests::Dismiss(const Turns& turns) {
  if (turns.empty()) return false;
  Visit& longest = *turns.begin()->second;
  longest.End();
  longest.leave();
  return true;
}

void Guests::MakeRoom() {
  const auto canGo = [this](const auto& one) {
    const Crowd& crowd = crowds.at(one.second);
    return !crowd.idle.empty() || !crowd.listening.empty();
  };
  const auto largest = std::find_if(bySize.rbegin(), bySize.rend(), canGo);
  if (largest == bySize.rend()) return;
  const Crowd& crowd = crowds.at(largest->second);
  Dismiss(crowd.idle.empty() ? crowd.listening : crowd.idle);
}

bool Guests::MakeRoomAt(const std::string& address, size_t most) {
  const auto known = crowds.find(address);
  if (known == crowds.end()) return true;
  const Crowd& crowd = known->second;
  const bool isRoom = crowd.count - crowd.idle.size() - crowd.listening.size() < most;
  if (crowd.count >= most && !Dismiss(crowd.idle)) Dismiss(crowd.listening);
  return isRoom;
}
