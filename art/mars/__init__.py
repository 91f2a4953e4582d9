"""Level 3: the nursery on Mars."""
