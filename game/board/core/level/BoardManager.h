#pragma once

#include <string_view>

#include "engine/objects/Component.h"

struct CandyLevelModelData;

// All of BoardManager that does not depend on the derived class. The three operations come in the fixed orders of
// LevelOrder.cpp, to the managers that are listed there.
class BoardManagerBase : public Component {
 public:
  // The manager of that class in the level scene, or none.
  static BoardManagerBase* Find(std::string_view className);
  // When the level scene closes: every Instance reads none from here on.
  static void ReleaseAll();

  // Before a level's model is built, also before the first.
  virtual void Clear() {}
  // The model is complete, and lives until the next Clear.
  virtual void InitLevel(CandyLevelModelData& /*level*/) {}
  // A move has been counted.
  virtual void RegisterMove() {}

 protected:
  // In place of OnCreated.
  virtual void OnManagerCreated() {}
  void Enlist();

 private:
  virtual void ForgetInstance() = 0;
};

// A component that exists once in the level scene: `class RopeManager : public BoardManager<RopeManager>`.
template <class T>
class BoardManager : public BoardManagerBase {
 public:
  static inline Ref<T> Instance;

  void OnCreated() final {
    Instance = static_cast<T*>(this);
    Enlist();
    OnManagerCreated();
  }

 private:
  void ForgetInstance() final { Instance = nullptr; }
};
