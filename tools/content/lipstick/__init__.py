"""The backs of the torn recipe. A child with a fever wrote them with a stolen lipstick: too large, sinking, cramped where the
paper ends, and wiped by her sleeve. Each language has its own, written anew from its texts."""
