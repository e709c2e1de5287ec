"""How one goes up stairs, and a ladder."""
from kit.people import *
from kit.people.actions import Gait

CLIMB = Gait(hip=(62, 54, 40, 25, 10, 0, 8, 34, 56, 64), knee=(74, 66, 48, 28, 12, 8, 46, 82, 92, 84),
             shoulder=(-14, -10, -5, 2, 8, 12, 10, 4, -4, -11), elbow=(16, 16, 18, 20, 22, 24, 24, 22, 20, 18))
