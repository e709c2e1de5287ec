#pragma once

// Sliders and data use volumes from 0 to 1, on a scale that sounds even to the ear. An attenuation is in
// hundredths of a decibel, from -10000 (silent) to 0.
int VolumeToAttenuation(float volume);
float AttenuationToVolume(int attenuation);
// Returns the factor by which to multiply the samples.
float VolumeToGain(float volume);
