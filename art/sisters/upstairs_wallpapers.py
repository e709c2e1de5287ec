"""What mending the hair dryer gives to keep."""
from interface._wallpaper import wallpaper

SOURCES = ["made/sisters/nursery.json"]

wallpaper("Nursery", "sisters/made/nursery/Sisters_night-background.jpg")
