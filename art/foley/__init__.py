"""Makes all sounds except music. Most are calculated from the physics of the things that make them."""
