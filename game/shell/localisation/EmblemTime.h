#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "engine/time/TimeSpan.h"

class Image;
class Text;

// The pill on an emblem of the main screen. A time stands there in its last 24 hours only, and of all words only
// "Free", so that the room can be seen.
class EmblemTime final : public Component {
 public:
  static void Describe(Description<EmblemTime>& type);

  // These write to any label, which may be one on an emblem.
  static void Write(Text& label, TimeSpan left);
  static void Write(Text& label, std::string_view words);

  void Show(TimeSpan left);
  void ShowFree();

  void OnCreated() override { ShowPill(false); }

 private:
  void ShowPill(bool shown);

  Ref<Text> label;
  // If the pill is a progress bar too: that stays without the time, unless there is nothing in it yet.
  Ref<Image> bar;
};
