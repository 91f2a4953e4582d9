"""What every level script builds with. See art/README.md."""
