"""Fingernails, for hands that a film shows from near: in the skin's texture, a whole hand is only 100 pixels wide."""
import numpy as np
from scipy.ndimage import gaussian_filter

from kit.materials import IVORY
from kit.people.body import MARK
from kit.people.clothes import cloth_from_grid

NAIL = IVORY.but("#f4cab8", dark="#ecbcaa", roughness=0.25, dust=0, stains=0)
ALONG, AROUND = np.linspace(0.46, 1, 12), np.linspace(-1, 1, 13)  # from the last joint to the fingertip; to both sides


def nails(body, side):
    """Builds the nails of a hand. `side` is 1 for the left hand."""
    def rest(bone, end=False):
        return body.joint(f"{bone}.{MARK[side]}", end)

    skin = body.hull(on="skin")
    palm = side * np.cross(rest("finger5-1") - rest("wrist"), rest("finger2-1") - rest("wrist"))
    # 0 at the nail's sides and at its root, which lie in the skin
    rounded = (1 - AROUND ** 4) * np.minimum(1, 8 * (ALONG[:, None] - ALONG[0]))
    for number in range(1, 6):
        bone = f"finger{number}-3.{MARK[side]}"
        start, end = body.carried([body.joint(bone), body.joint(bone, end=True)], bone)
        along, back = end - start, -body.matrices()[bone][:3, :3] @ palm
        across = np.cross(along, back) / np.linalg.norm(np.cross(along, back))
        back = np.cross(across, along) / np.linalg.norm(along)
        angles = 0.95 * AROUND
        middles = start + ALONG[:, None] * along
        directions = np.cos(angles)[:, None] * back + np.sin(angles)[:, None] * across
        far = np.linalg.norm([skin.cast(middle, directions) - middle for middle in middles], axis=2)
        far = gaussian_filter(far, 1, mode="nearest") + 0.0008 * rounded - 0.0003
        cloth_from_grid(middles[:, None] + far[..., None] * directions, NAIL, is_open=True)
