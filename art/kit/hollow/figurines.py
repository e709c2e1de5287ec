"""The china figurines that the player finds in the chapters Mothers and Admissions. Their pictures in the player's
cabinet are drawn by interface/figurines.py."""
from kit import *

WHITE, GREY, AUBURN, BROWN, DARK = "#e8e4dc", "#a8a4a0", "#984420", "#583820", "#28242c"
# The colours of coat, hair and hat, and whether the figurine wears a skirt.
LOOKS = {"DoctorCrane": (WHITE, DARK, None, False), "Nurse": ("#2c6468", BROWN, WHITE, True),
         "YoungHolly": ("#307044", AUBURN, None, True), "Mother": ("#b86c78", AUBURN, None, True),
         "Grandmother": ("#585074", WHITE, None, True), "Cook": ("#6080a0", GREY, WHITE, True),
         "DarkDahlia": ("#701c28", DARK, DARK, True), "Gardener": ("#48602c", GREY, "#c09c58", False),
         "Vicar": (DARK, GREY, None, False), "Dressmaker": ("#a87c38", DARK, None, True),
         "Sexton": ("#484850", BROWN, BROWN, False), "NightPorter": ("#2c6468", AUBURN, DARK, False)}


@thing
def figurine(name, holds=None):
    """A china figurine, 20 cm high, that stands on the origin. `holds` is a small thing to put into its hands."""
    coat, hair, hat, skirt = LOOKS[name]
    coat, hair, skin = (CHINA.but(colour, dust=0, stains=0.15) for colour in (coat, hair, "#f0c8a0"))
    lathe([(0, 0), (0.046, 0), (0.046, 0.006), (0.04, 0.013), (0, 0.013)], GOLD, flutes=14)
    hem = [(0.038, 0.013), (0.034, 0.05)] if skirt else [(0.016, 0.013), (0.016, 0.05), (0.027, 0.052)]
    lathe(curves.smooth([*hem, (0.018, 0.1), (0.023, 0.128), (0.008, 0.144)], steps=3), coat, flutes=9 * skirt)
    lathe([(0.026, 0.126), (0.009, 0.146)], CHINA, flutes=8)
    ball(0.02, skin, (0, 0, 0.162))
    ball((0.022, 0.019, 0.02), hair, (0, 0.006, 0.168))
    if hat:
        lathe([(0, 0.174), (0.034, 0.174), (0.019, 0.18), (0.015, 0.195), (0, 0.198)], coat.but(hat))
    elif skirt:
        ball(0.01, hair, (0, 0.005, 0.192))
    for side in (-1, 1):
        tube([(side * 0.02, 0, 0.128), (side * 0.029, -0.008, 0.104), (side * 0.008, -0.025, 0.096)], 0.0065, coat)
        ball(0.006, skin, (side * 0.005, -0.027, 0.096))
        ball(0.0025, BLACK, (side * 0.007, -0.018, 0.164))
    if holds:
        holds.put((0, -0.035, 0.09), size=0.05)
