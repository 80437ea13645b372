/*
 * Switches the log window's object on or off, and keeps one instance: a further component destroys
 * its own object when it is created.
 */
#include "game/shell/widgets/LiveReporter.h"

#include "engine/objects/GameObject.h"

REGISTER(LiveReporter);

void LiveReporter::Describe(Description<LiveReporter>& type) {
  type.Field("_reporter", &LiveReporter::_reporter).Call("ReporterOn", &LiveReporter::ReporterOn);
}

void LiveReporter::ReporterOn(bool value) { _reporter->SetActive(value); }

void LiveReporter::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
}
