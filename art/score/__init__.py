"""Music written down as text, played by the instruments of a sound font, and mixed by measure."""
