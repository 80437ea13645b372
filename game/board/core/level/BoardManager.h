#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

struct CandyLevelModelData;
struct MyBoardItemSquarePosition;

// The part of BoardManager that is the same for all managers. AllBoardManagers calls Clear, InitLevel and RegisterMove,
// each in a fixed order of managers.
class BoardManagerBase : public Component {
 public:
  // Returns the manager of this class in the level scene, or null.
  static BoardManagerBase* Find(std::string_view className);
  // Returns all managers, sorted by class name.
  static std::vector<BoardManagerBase*> All();
  // Call this when the level scene closes. Sets the `Instance` of all managers except `kept` to null.
  static void ReleaseAllBut(const BoardManagerBase* kept);

  // Called before a level's model is built, even before the first one.
  virtual void Clear() {}
  // Called when the level's model is complete. The model lives until the next Clear.
  virtual void InitLevel(CandyLevelModelData& /*level*/) {}
  // Called after each move that counts.
  virtual void RegisterMove() {}

  // What the driver's command `board` prints about this manager. StatusLine is a line of its own, such as "freezers
  // [2,5]:3". StatusOf is a word for what the manager keeps on a square, such as "IceLayer2" or "HenBlock:3".
  virtual std::string StatusLine() const { return {}; }
  virtual std::string StatusOf(const MyBoardItemSquarePosition& /*square*/) const { return {}; }

 protected:
  // Override this instead of OnCreated.
  virtual void OnManagerCreated() {}
  void Enlist();

 private:
  virtual void ForgetInstance() = 0;
};

// The base class for a component that exists once in the level scene: `class RopeManager : public
// BoardManager<RopeManager>`.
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
