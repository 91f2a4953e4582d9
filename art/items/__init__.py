"""Everything that the player can carry, and what his guns shoot."""
