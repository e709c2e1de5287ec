"""The films of the ground floor: the feet on the stairs, and the doctor's message."""
from cinema import *

SOURCES = ["made/sisters/stairs.json", "made/sisters/corridor.json"]
