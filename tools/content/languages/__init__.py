"""What content/languages/ says in each language, beside the English texts that stand with their keys."""
