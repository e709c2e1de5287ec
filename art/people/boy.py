"""The player's character as a boy, seen from behind at his window."""
from kit.people import *


def on_the_sill(lifted=0.0):
    """Rests both arms on the window sill in front of him. If `lifted` is set, he holds one hand to the pane instead."""
    def pose(body):
        chest = body.joint("spine02")[2]
        for side in (1, -1):
            hand(side, (0.1 * side, -0.3, chest), direction=(-0.8 * side, -0.5, 0), palm=(0, 0, -1),
                 elbow=(side, 0, -0.3))(body)
        if lifted:
            hand(1, (0.2, -0.2, body.tall - 0.06), direction=(0.12, -0.1, 1), palm=(0, -1, 0), elbow=(1, 0, -0.6))(body)
        return body
    return combined(standing(), looks(bowed=-4), pose)


rests, answers = on_the_sill(), on_the_sill(1)
portray("boy-answers", boy(), {0: rests, 0.8: answers, 2.6: answers, 3.4: rests}, turn=180, near=True)
