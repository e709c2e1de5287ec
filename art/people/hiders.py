"""A twin who hides her face behind her hands and then uncovers it, and one who waits at a window for an answer."""
from kit.people import *

hidden = combined(standing(), looks(bowed=7), over_eyes, calm())
uncovered = combined(standing(), looks(bowed=4), calm(eye_left_opened_up=0.4))
portray("twin-uncovers", twin(), {0: hidden, 0.7: uncovered})


def at_the_pane(body):
    """Lays her left hand on the pane. The films show only her shadow, so her hand has to be far enough from her body to
    stand out."""
    hand(1, (0.25, -0.24, body.tall + 0.02), direction=(0.12, 0, 1), palm=(0, -1, 0), elbow=(0.7, -1, -0.4))(body)
    return fingers(1, 0, (2, -3), thumb=-30)(body)


waits = standing()
asks = combined(standing(), tiptoe, at_the_pane)
portray("twin-asks", twin(), {0: waits, 0.9: asks, 2.6: asks, 3.6: waits})
