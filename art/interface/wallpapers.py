"""The wallpapers that are cut from the pictures of the menu."""
from interface._wallpaper import wallpaper

SOURCES = ["../data/img/loading/*.jpg", "../data/img/menu/pause.jpg"]

wallpaper("House", "img/loading/house.jpg")
wallpaper("Lodge", "img/menu/pause.jpg", 300, 120, 976)
wallpaper("Moonlight", "img/loading/dark.jpg", 160, 0, 1120)
