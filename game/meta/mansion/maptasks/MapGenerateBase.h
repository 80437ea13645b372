#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class EpisodeAllMainTaskHolder;
struct MapObjectTasks;

// Base class for an object that shows the states of one decoration task of its episode.
class MapGenerateBase : public Component {
 public:
  static void Describe(Description<MapGenerateBase>& type);

  virtual int GetTaskID() const { return MainTaskID; }
  virtual void GenerateCurrentState() = 0;
  // Shows the state, and returns its object.
  virtual GameObject* GenerateStateOnDemand(int stateIndex, bool ForAnimation, bool isDataSave) = 0;
  // Looks up the task's states, and calls back with false if there are none.
  virtual void GenerateScriptable(const Callback<bool>& isScriptableAvailable) = 0;

  int MainTaskID = 0;

 protected:
  bool AreTasksReady() const;
  // Returns null and logs an error if the episode has no such task.
  const MapObjectTasks* FindStates() const;

 private:
  const EpisodeAllMainTaskHolder* Tasks() const;
};
