"""Parts of Dusk Hollow, the place of the story, for the sets of several chapters: the houses, their surroundings, the
car, and figurines of the people."""
