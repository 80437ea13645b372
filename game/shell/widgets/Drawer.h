#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/DoubleTap.h"

// Buttons that a press on its opener brings out. One drawer is open at a time. A press beside it closes it, and still
// does what it was meant for; a window that opens closes it too.
class Drawer : public Component {
 public:
  static void Describe(Description<Drawer>& type);
  // The object, or what stands for it while it waits in a closed drawer. What flies to the object lands there.
  static GameObject& SeenAt(GameObject& object);
  // For the back key: closes the open drawer, if there is one.
  static bool CloseOpenOne();

  void Open();
  void Close();
  // For a press on the opener. The second half of a double tap does not take back what the first half did.
  void Toggle();
  bool IsOpen() const { return openOne == this; }

  // Whether the object waits for this drawer to be opened.
  virtual bool Hides(const GameObject& object) const;
  // Stands for all that the drawer hides.
  GameObject& Opener() const { return *opener; }

  void OnUpdate() override;
  void OnDisabled() override { Close(); }

 protected:
  // The object's animator plays "Open" or "Close", unless a drawer has its own way.
  virtual void Show(bool open);

 private:
  Routine CloseLater();
  bool IsPressedBeside() const;

  static inline Ref<Drawer> openOne;

  Ref<GameObject> opener;
  Ref<GameObject> contents;
  // The drawer closes by itself after so long; 0 is never.
  float seconds = 0;
  Running closing;
  DoubleTap doubleTap;
};
