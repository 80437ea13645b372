"""Writes the backs of the torn recipe, in each language. In the story, a child with a fever wrote them with a stolen
lipstick. The letters are too large, the lines sink and get cramped where the paper ends, and a sleeve has smeared
them."""
