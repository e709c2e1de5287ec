"""Makes all sounds except music. They are calculated from the physics of the things that make them."""
