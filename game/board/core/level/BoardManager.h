#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

struct CandyLevelModelData;
struct MyBoardItemSquarePosition;

// All of BoardManager that does not depend on the derived class. The three operations come in the fixed orders of
// LevelOrder.cpp, to the managers that are listed there.
class BoardManagerBase : public Component {
 public:
  // The manager of that class in the level scene, or none.
  static BoardManagerBase* Find(std::string_view className);
  // In the order of their names.
  static std::vector<BoardManagerBase*> All();
  // When the level scene closes: every Instance but that one reads none from here on.
  static void ReleaseAllBut(const BoardManagerBase* kept);

  // Before a level's model is built, also before the first.
  virtual void Clear() {}
  // The model is complete, and lives until the next Clear.
  virtual void InitLevel(CandyLevelModelData& /*level*/) {}
  // A move has been counted.
  virtual void RegisterMove() {}

  // For the driver's `board`: a line of its own ("goals RedColor 3/10"), and a word for what it keeps on a square
  // outside the container ("IceLayer2", "HenBlock:3").
  virtual std::string StatusLine() const { return {}; }
  virtual std::string StatusOf(const MyBoardItemSquarePosition& /*square*/) const { return {}; }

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
