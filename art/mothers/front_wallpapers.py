"""What the lantern gives to keep."""
from interface._wallpaper import wallpaper

SOURCES = ["made/mothers/front.json"]

wallpaper("Hill", "mothers/made/front/Mothers_House_Front-background.jpg")
