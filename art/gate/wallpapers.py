"""What the garden gives to keep."""
from interface._wallpaper import wallpaper

SOURCES = ["made/gate/garden.json"]

wallpaper("Garden", "gate/made/garden/Gate_garden-background.jpg")
