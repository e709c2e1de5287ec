"""What the fourth candle gives to keep."""
from cinema.plates import view
from interface._wallpaper import wallpaper

SOURCES = ["made/mothers/temple_crypt.json"]

NAMES = [f"bg_name_{name}" for name in ("laurel", "ivy", "dahlia", "twins")]
CANDLES = [f"bg_candle_{number}" for number in (1, 2, 3, 4)]

wallpaper("Table", view("Mothers_Table", "bg_mosaic", *NAMES, *CANDLES).picture)
