"""Turns the script in content/story/ into quests, cutscenes, dialogues, pages and their texts."""
