"""The places of the online matches. Each is one half, drawn twice, so that no side has an advantage."""
