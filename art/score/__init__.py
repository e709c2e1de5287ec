"""Music that is written as text, played by the instruments of a sound font, and mixed by measured loudness."""
