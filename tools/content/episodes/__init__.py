"""Makes the rooms and guests of the main screen from content/episodes/."""
