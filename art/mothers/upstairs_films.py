"""The toy train, and whom it brings."""
from cinema import *

SOURCES = ["made/mothers/playroom.json"]

room = view("Mothers_Play-Room", "bg_rails_laid")
empty, arrived = still("Mothers_platform"), still("Mothers_platform", "train")
TUNNEL = 662, 432

# The figurine on the tunnel and the glue stay out of sight: they may be gone by now.
film = Film("Main_Mothers_Train_Run", "Mothers")
film.air("air_house")
film.shot(4.5, room, (560, 500, 2.05), (578, 495, 2.15), flame(TUNNEL, 14, {1: 0, 3: 1}),
          glow(TUNNEL, 50, {1: 0, 4: 1.3}),
          dust(30, AMBER))
film.sound(0.8, "toy_train", ROOM, -4, 0.2)
film.say(0.7, "FILM_MOTHERS_TRAIN_COMES")
film.shot(3.5, empty, (680, 402, 1.22), (650, 402, 1.25), become(arrived, {0.4: 0, 1.5: 1}), dust(30, AMBER))
film.sound(0, "toy_train steam-8", ROOM, 0, -0.1)
film.shot(6.5, empty, (510, 350, 1.6), (495, 348, 1.78), brightness({3.6: 1, 5.6: 0.45}),
          figure((538, 446), 104, {0.3: 0, 1.4: 0.95, 4.6: 0.95, 6: 0}, "woman"), dust(30, AMBER), dissolve=1.4)
film.sound(0.4, "music_box", FAR, -6)
film.say(1, "FILM_MOTHERS_TRAIN_WAITS")
film.write()
