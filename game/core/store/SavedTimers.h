#pragma once

// Keys of countdowns that have their own rules when two devices of a player are merged. Saves contain these texts, so
// never change them.
namespace SavedTimers {

// The wait for the next life. It isn't merged, because each device has its own lives.
inline constexpr char LifeRefill[] = "LifeUpdateTime";
// The beginning of a timed item's key, as in "Unlimited-Life". The player has got or bought this time.
inline constexpr char TimedItem[] = "Unlimited-";
// These two are for the day's extra level. The first runs while the game offers the level, the second until it offers
// the next one. If only the second runs, the player has played the level.
inline constexpr char ExtraLevel[] = "TipLevelActive";
inline constexpr char ExtraLevelWait[] = "TipLevelCooldown";

}  // namespace SavedTimers
