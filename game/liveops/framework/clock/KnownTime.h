#pragma once

#include <optional>

#include "engine/time/DateTime.h"

template <class T>
class Description;

// When the game last looked at the time. By it the device's clock is judged at the next start, so that a wrong one ends
// no week, streak, pass or offer. A leap of up to a week is believed. Beyond that time goes on from where it was until
// the server has been asked. Without its answer
//   a leap ahead is believed if the clock goes on from there on a later day, so that who was really away loses nothing
//   but the wait.
//   a leap back is believed only with a network, and if the clock goes on from there on a later day.
struct KnownTime {
  static void Describe(Description<KnownTime>& type);
  static std::optional<KnownTime> Stored();
  void Store() const;

  // The game's time while the device shows this one.
  DateTime At(DateTime deviceTime, bool isOnline) const;
  // The game's time is now that one. For a week after a leap ahead the way back stays open.
  void BeginAt(DateTime time);
  bool IsLongPast(DateTime time) const;

  DateTime game;
  // What the device showed at that moment.
  DateTime device;
  // The game's time at the last start, or before that if it was a leap ahead: a clock that goes back to there has been
  // put right.
  DateTime earliest;
  // Where the last leap ahead led.
  DateTime leapt;
  // How far the two are apart, the server has told.
  bool isServerTime = false;
  // That day began without a network, and the server has yet to say whether it is one.
  bool isDayUnasked = false;

 private:
  bool IsFarAhead(DateTime time) const;
};
