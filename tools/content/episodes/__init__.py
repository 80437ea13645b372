"""Makes the rooms and guests of the main scene from content/episodes/."""
