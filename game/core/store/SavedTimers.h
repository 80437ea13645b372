#pragma once

// The kinds of saved countdowns that two devices of one player join in a way of their own. Saves hold these texts.
namespace SavedTimers {

// Lives are each device's own, and so is the wait for the next one.
inline constexpr char LifeRefill[] = "LifeUpdateTime";
// Followed by the item: time that the player was given or has bought.
inline constexpr char TimedItem[] = "Unlimited-";
// The day's extra level is on offer, and the wait for the next one. Where only the wait runs, it has been played.
inline constexpr char ExtraLevel[] = "TipLevelActive";
inline constexpr char ExtraLevelWait[] = "TipLevelCooldown";

}  // namespace SavedTimers
