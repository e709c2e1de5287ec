"""A pose of children who sit on the floor."""
from kit.people.body import MARK


def on_her_heels(body):
    for side, mark in MARK.items():
        body.limb(side, "leg", (0.08 * side, -1, -0.42), (-0.02 * side, 1, 0.02))
        body.aim(f"foot.{mark}", (-0.1 * side, 1, -0.1))
    knee = body.carried([body.joint("lowerleg01.L")], "lowerleg01.L")[0]
    return body.moved(z=0.05 - knee[2])
