/*
 * Keeps its object across scene changes, and shares the first started component through Instance.
 */
#include "game/core/shelf/FileWriter.h"

#include "engine/objects/GameObject.h"

REGISTER(FileWriter);

void FileWriter::Describe(Description<FileWriter>& type) {
  type.Field("IsReset", &FileWriter::IsReset).Field("saveFile", &FileWriter::saveFile);
}

void FileWriter::OnStart() {
  Object().KeepAcrossScenes();
  // A later component stays alive, but doesn't replace the first.
  if (!Instance) Instance = this;
}
