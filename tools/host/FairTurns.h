#pragma once

#include <list>
#include <memory>
#include <queue>
#include <span>
#include <string>
#include <vector>

#include "engine/objects/Strings.h"

// Who waits for the server, wherever he does: networks take turns, in each of them its households, and there the
// players. So whoever comes with thousands of requests, players or connections makes only those wait who cannot be told
// from him. Those in one place wait in a `Line`, which is used as a std::queue.
template <class Item, class Line = std::queue<Item, std::list<Item>>>
class FairTurns {
 public:
  // From the largest crowd that he belongs to down to himself.
  using Place = std::vector<std::string>;

  void Add(const Place& place, Item item) { AddWithin(place, std::move(item)); }
  bool IsEmpty() const { return order.empty() && line.empty(); }
  // The largest crowd of the next one.
  const std::string& NextCrowd() const { return order.front(); }
  Item Take() {
    if (order.empty()) {
      Item next = std::move(line.front());
      line.pop();
      return next;
    }
    const auto crowd = crowds.find(order.front());
    Item next = crowd->second->Take();
    order.splice(order.end(), order, order.begin());
    if (crowd->second->IsEmpty()) {
      crowds.erase(crowd);
      order.pop_back();
    }
    return next;
  }

 private:
  void AddWithin(std::span<const std::string> place, Item item) {
    if (place.empty()) return line.push(std::move(item));
    std::unique_ptr<FairTurns>& crowd = crowds[place.front()];
    if (!crowd) {
      crowd = std::make_unique<FairTurns>();
      order.push_back(place.front());
    }
    crowd->AddWithin(place.subspan(1), std::move(item));
  }

  Line line;
  StringMap<std::unique_ptr<FairTurns>> crowds;
  // Each of them once.
  std::list<std::string> order;
};
