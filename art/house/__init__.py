"""The neighbour's plot, his house, and everything under the town."""
