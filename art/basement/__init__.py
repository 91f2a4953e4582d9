"""Level 2: the cistern under the waterworks."""
