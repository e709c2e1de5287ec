"""The twin who is always first on the stairs, and looks back for her sister."""
from kit.people import *
from kit.people.actions import Gait, in_step

TWO_STAIRS = Gait(hip=(74, 63, 45, 25, 6, -4, 16, 50, 78, 82), knee=(80, 70, 52, 31, 12, 20, 72, 106, 108, 94),
                  shoulder=(-46, -36, -16, 8, 26, 34, 26, 6, -20, -40), elbow=(70, 72, 78, 86, 92, 94, 92, 86, 78, 72))

on_the_rail = combined(hand(-1, (-0.25, -0.3, 0.93), direction=(0, -1, 0.55), palm=(0, -0.3, -1),
                            elbow=(-0.8, 0.6, -0.6), part=0.6), fingers(-1, 40, thumb=30))
upstairs = going(TWO_STAIRS, twin().body(), hips(bowed=12), on_the_rail, looks(bowed=-12))
portray("twin-runs-upstairs", twin(flying=0.7), upstairs, turn=76)


def over_her_shoulder(chest, *others):
    """Turns her chest by `chest` degrees to her right, so that it follows her head a little."""
    return combined(standing(), waist(turned=-chest), *others)


ahead = combined(standing(), looks(4, -4), calm())
come_on = over_her_shoulder(6, looks(-50, 5, 7), eyes(-9, 8), calm(eye_left_opened_up=0.4, eyebrows_left_up=0.45))
waits = over_her_shoulder(9, looks(-49, 13, -2), eyes(-9, 11), calm(eye_left_opened_up=0.3, eyebrows_left_inner_up=0.4))
nobody = over_her_shoulder(3, looks(-43, 19, -4), eyes(-4, 15), calm(eyebrows_left_inner_up=0.9, eye_left_closure=0.3))
left, right = (combined(in_step(RUN, part), hips(bowed=9), waist(turned=turned), looks(0, -8), calm())
               for part, turned in ((0.5, 8), (0, -8)))
looks_back = {0: ahead, 0.1: ahead, 0.55: come_on, 0.8: come_on, 1.1: waits, 1.2: waits, 1.5: nobody, 1.55: nobody,
              1.9: left, 2.2: right, 2.5: left}
portray("twin-looks-back", twin(behind=True), looks_back, near=0.85, turn=62)
