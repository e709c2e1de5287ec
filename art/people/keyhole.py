"""The twin as she is seen through the keyhole: she winds up the night light, and then looks through the keyhole
herself."""
from kit.people import *


def kneeling(body):
    for side in (1, -1):
        body.limb(side, "leg", (0.1 * side, -0.35, -1), (0.02 * side, 1, -0.04))
    knee = body.carried([body.joint("lowerleg01.L")], "lowerleg01.L")[0]
    return body.moved(z=0.05 - knee[2])


def winding(turn, *others):
    """Lays her right hand on the key at the top of the night light."""
    on_the_key = hand(-1, (-0.19, -0.42, 0.84), direction=(turn, -0.5, 0.1), palm=(0, -0.3, -1), elbow=(-1, 0, -0.6))
    return combined(standing(), kneeling, *others, on_the_key, fingers(-1, 20, thumb=30))


bent = looks(0, 16)
one_way, other_way = winding(-1.1, bent), winding(-0.3, bent)
stops, turns = winding(-0.5, bent), winding(-0.5, looks(48, 6))
winds = {0: one_way, 0.45: other_way, 0.9: one_way, 1.35: other_way, 1.8: stops, 2.5: stops, 3.3: turns}
portray("twin-winds", twin(behind=True), winds, turn=180)

seeks = combined(standing(), eyes(-9, 5), calm(eye_left_opened_up=0.3))
finds = combined(standing(), eyes(0, 0), calm(eye_left_opened_up=0.45))
shut = combined(standing(), eyes(0, 3), calm(eye_left_closure=1.2, eye_left_opened_up=0))
peers = {0: seeks, 0.5: seeks, 0.6: finds, 1.7: finds, 1.8: shut, 1.95: finds}
portray("twin-peers", twin(), peers, near=8, wide=True, low=eyes_of(twin().body())[2] - 0.04)
