"""What the balcony gives to keep."""
from interface._wallpaper import wallpaper

SOURCES = ["made/sisters/balcony.json"]

wallpaper("Avenue", "sisters/made/balcony/Sisters_balcony-background.jpg")
