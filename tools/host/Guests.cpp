#include "tools/host/Guests.h"

Guests::Visit::Visit(std::shared_ptr<Guests> entered, std::string from, std::function<void()> leave)
    : address(std::move(from)), guests(std::move(entered)), leave(std::move(leave)) {
  ++guests->count;
  ++guests->crowds[address].count;
  WaitForHim();
}

Guests::Visit::~Visit() {
  Serve();
  --guests->count;
  if (--guests->crowds[address].count == 0) guests->crowds.erase(address);
}

void Guests::Visit::Serve() {
  guests->idle.erase(turn);
  guests->crowds[address].idle.erase(turn);
}

void Guests::Visit::WaitForHim() {
  turn = ++guests->lastTurn;
  guests->idle[turn] = guests->crowds[address].idle[turn] = this;
}

size_t Guests::CountFrom(const std::string& address) const {
  const auto crowd = crowds.find(address);
  return crowd == crowds.end() ? 0 : crowd->second.count;
}

bool Guests::Dismiss(const Idle& idle) {
  if (idle.empty()) return false;
  Visit& longest = *idle.begin()->second;
  longest.Serve();
  longest.leave();
  return true;
}

bool Guests::MakeRoom() { return Dismiss(idle); }

bool Guests::MakeRoomAt(const std::string& address) {
  const auto crowd = crowds.find(address);
  return crowd != crowds.end() && Dismiss(crowd->second.idle);
}
