"""Silhouettes of the Doctors Crane, who all have the same face."""
import numpy as np

from kit import curves


def draw_crane(canvas, beard, shade="#14100c", at=(0, 0), size=1.0, coat=None, spectacles="#c8a458"):
    """Draws a doctor who looks to the right. `beard` is the length of his beard, or 0.

    With `size` 1, the bust is almost as high as the canvas is wide. If `coat` is a colour, the figure reaches down to
    the canvas's lower edge."""
    def placed(points):
        return np.multiply(points, size) + at

    skull = curves.smooth([(-0.1, -0.06), (-0.12, 0.06), (-0.2, 0.2), (-0.19, 0.37), (-0.05, 0.48), (0.1, 0.45),
                           (0.17, 0.34), (0.18, 0.28)])
    face = [(0.17, 0.255), (0.215, 0.205), (0.25, 0.14), (0.185, 0.125), (0.205, 0.075), (0.17, 0.065)]
    chin = curves.smooth([(0.19, 0.04), (0.2 + beard * 0.25, -0.02 - beard * 0.5), (0.17 + beard * 0.4, -0.03 - beard),
                          (0.11, -0.03 - beard * 0.4), (0.06, -0.04)])
    bust = curves.smooth([(0.08, -0.1), (0.15, -0.24), (0.2, -0.38), (0, -0.36), (-0.26, -0.3), (-0.22, -0.16)])
    if coat:
        bust = [(0.07, -0.1)]
        canvas.fill(placed(curves.smooth([(0.07, -0.08), (0.2, -0.2), (0.27, -0.45), (0.28, -1.5), (-0.34, -1.5),
                                          (-0.33, -0.4), (-0.26, -0.18), (-0.12, -0.06)])), coat)
    canvas.fill(placed([*skull, *face, *chin, *bust]), shade)
    canvas.fill(placed([(-0.115, 0.0), (0.065, -0.06), (0.085, -0.12), (-0.135, -0.06)]), "#e8e0c8")
    if spectacles:
        glass = curves.arc((0.026, 0.04), 0, 360, 20, (0.175, 0.245))
        canvas.line(placed(glass), 0.012 * size, spectacles, closed=True)
        canvas.line(placed([(0.15, 0.25), (-0.02, 0.255), (-0.05, 0.22), (-0.035, 0.17)]), 0.01 * size, spectacles)
