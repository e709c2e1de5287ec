"""What several chapters show of Dusk Hollow: its houses, what lies round them, and who lived there."""
