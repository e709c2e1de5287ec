"""How children sit on the floor."""
from kit.people import hand


def huddled(body):
    """On the ground, with the arms round the knees."""
    for side in (1, -1):
        body.limb(side, "leg", (0.06 * side, -0.6, 0.8), (0.02 * side, 0.12, -1))
    hip, knee = (body.carried([body.joint(f"{part}leg01.L")], f"{part}leg01.L")[0] for part in ("upper", "lower"))
    for side in (1, -1):
        hand(side, knee * (0, 1, 1) + (0.03 * side, -0.13, -0.12), (-side, -0.1, -0.1), (0, 1, 0), (side, 0, -0.5))(body)
    return body.moved(z=0.06 * body.tall - hip[2])
