#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Component;

// What clips, skeletons, particles and trails share: they move on once a frame, after the tweens.
class Animated {
 public:
  Animated(const Animated&) = delete;
  Animated& operator=(const Animated&) = delete;

  // 1 is as authored, 0 stands; never backwards.
  void SetSpeed(float speed) { this->speed = speed; }
  float Speed() const { return speed; }
  // Whatever shows over a paused level needs it.
  void SetUnscaled(bool unscaled = true) { this->unscaled = unscaled; }

  // The pass of a frame.
  static void AdvanceAll();
  // The paths of the objects on which something moves that is going to end; loops do not count.
  static std::vector<std::string> Unsettled();

 protected:
  explicit Animated(Component& host) : host(host) {}
  ~Animated() { Rest(); }

  // From Stir to Rest it gets Advance in every frame, also while it is disabled or inactive.
  void Stir();
  void Rest();

  // May run game code, which may destroy the host; its memory stays good to the end of the frame.
  virtual void Advance(float seconds) = 0;
  virtual bool IsSettled() const = 0;

  float speed = 1;
  bool unscaled = false;

 private:
  static constexpr int kResting = -1;

  Component& host;
  int place = kResting;
};
