#include "tools/host/Guests.h"

Guests::Visit::Visit(std::shared_ptr<Guests> entered, std::string from, std::function<void()> leave)
    : address(std::move(from)), guests(std::move(entered)), leave(std::move(leave)), turn(0) {
  ++guests->count;
  ++guests->crowds[address].count;
  WaitForHim();
}

Guests::Visit::~Visit() {
  if (turn) End();
}

void Guests::Visit::End() {
  Serve();
  turn.reset();
  --guests->count;
  if (--guests->crowds[address].count == 0) guests->crowds.erase(address);
}

void Guests::Visit::Serve() {
  if (!turn) return;
  guests->idle.erase(*turn);
  guests->crowds[address].idle.erase(*turn);
}

void Guests::Visit::WaitForHim() {
  if (!turn) return;
  turn = ++guests->lastTurn;
  guests->idle[*turn] = guests->crowds[address].idle[*turn] = this;
}

void Guests::Dismiss(const Idle& idle) {
  if (idle.empty()) return;
  Visit& longest = *idle.begin()->second;
  longest.End();
  longest.leave();
}

bool Guests::MakeRoomAt(const std::string& address, size_t most) {
  const auto known = crowds.find(address);
  if (known == crowds.end()) return true;
  const Crowd& crowd = known->second;
  const bool isRoom = crowd.count - crowd.idle.size() < most;
  if (crowd.count >= most) Dismiss(crowd.idle);
  return isRoom;
}
