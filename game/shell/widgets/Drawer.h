#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/DoubleTap.h"

// Buttons that appear when the player presses another button, the opener. An example is the gear on the main screen.
// Only one drawer is open at a time. It closes when a window opens, or when the player presses something outside it.
// That press still does its usual work.
class Drawer : public Component {
 public:
  static void Describe(Description<Drawer>& type);
  // Returns the object that the player sees in place of `object`. This is the opener if `object` is in a closed drawer,
  // or else `object` itself. Things that fly to `object` land there.
  static GameObject& SeenAt(GameObject& object);
  // Closes the open drawer. Returns false if none is open. The back key calls this.
  static bool CloseOpenOne();

  void Open();
  void Close();
  // Opens or closes the drawer when the player presses the opener. Ignores the second press of a double tap.
  void Toggle();
  bool IsOpen() const { return openOne == this; }

  // Returns true if the player can't see `object` because this drawer is closed.
  virtual bool Hides(const GameObject& object) const;
  // The button that opens this drawer.
  GameObject& Opener() const { return *opener; }

  void OnUpdate() override;
  void OnDisabled() override { Close(); }

 protected:
  // Shows or hides the buttons. By default, the Animator on the same object plays "Open" or "Close".
  virtual void Show(bool open);

 private:
  Routine CloseLater();
  bool IsPressedBeside() const;

  static inline Ref<Drawer> openOne;

  Ref<GameObject> opener;
  Ref<GameObject> contents;
  // The drawer closes by itself when the player has touched nothing for so long. 0 means never.
  float seconds = 0;
  Running closing;
  DoubleTap doubleTap;
};
