"""All that is heard but the music: sounds made from the physics of the things, and the files that hold them."""
