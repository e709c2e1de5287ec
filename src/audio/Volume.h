#pragma once

// Both functions convert between a volume and an attenuation. Sliders and data use volumes from 0 to 1: half
// the volume is 10 decibels less, which sounds half as loud. An attenuation is in hundredths of a decibel,
// from -10000 (silent) to 0.
int VolumeToAttenuation(float volume);
float AttenuationToVolume(int attenuation);
// Returns the factor by which to multiply the samples.
float VolumeToGain(float volume);
