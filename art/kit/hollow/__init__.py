"""The parts of Dusk Hollow that several chapters show: its houses, their surroundings, and the people as figurines."""
