#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class EpisodeAllMainTaskHolder;
struct MapObjectTasks;

// What shows the states of one decoration task of its episode.
class MapGenerateBase : public Component {
 public:
  static void Describe(Description<MapGenerateBase>& type);

  virtual int GetTaskID() const { return MainTaskID; }
  virtual void GenerateCurrentState() = 0;
  // Gives the object that is shown now.
  virtual GameObject* GenerateStateOnDemand(int stateIndex, bool ForAnimation, bool isDataSave) = 0;
  // Fetches the states, and tells whether there are any.
  virtual void GenerateScriptable(const Callback<bool>& isScriptableAvailable) = 0;

  int MainTaskID = 0;

 protected:
  bool AreTasksReady() const;
  // None, with a line in the log, when the episode has no such task.
  const MapObjectTasks* FindStates() const;

 private:
  const EpisodeAllMainTaskHolder* Tasks() const;
};
