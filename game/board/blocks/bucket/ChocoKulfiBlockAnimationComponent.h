/*
 * Stores one callback for each event and runs it when the clip calls the matching method.
 * Registering again replaces the callback before it, and ClearAnimationActions removes them.
 */
#pragma once

#include "game/board/blocks/BlockAnimationComponent.h"

// Turns the events of the bucket's last clip into callbacks. In this clip the bucket tips over.
class ChocoKulfiBlockAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<ChocoKulfiBlockAnimationComponent>& type);

  void RegisterRevealObjectsEvent(Callback<> action) { revealObjectsEvent = std::move(action); }
  void OnRevealObjects() { Relay(revealObjectsEvent); }
  void RegisterCreateIceEvent(Callback<int> action) { createIceEvent = std::move(action); }
  // Passes on the number that comes with the clip's event, so this callback takes an int and is
  // called directly, while the others go through Relay.
  void OnCreateIce(int level) { createIceEvent(level); }
  void RegisterCreateChocoKulfisEvent(Callback<> action) { createChocoKulfisEvent = std::move(action); }
  void OnCreateChocoKulfis() { Relay(createChocoKulfisEvent); }
  void RegisterCreateParticlesEvent(Callback<> action) { createParticlesEvent = std::move(action); }
  void OnCreateParticles() { Relay(createParticlesEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> revealObjectsEvent;
  Callback<> createParticlesEvent;
  Callback<> createChocoKulfisEvent;
  Callback<int> createIceEvent;
};
