"""Mother's swallows, which appear on the tile picture in the yard and on the chest in the linen closet. They are plain
numbers, because diary pages, which are made without Blender, use them, too."""

# The wire of each swallow, counted from below. The swallows are listed from left to right.
SETTING = (2, 5, 3, 1, 4)

# A swallow that flies to the right: 1 unit long, centred on the origin, and y points up. A point that is listed twice
# makes a corner.
SWALLOW = [(0.5, 0.03), (0.5, 0.03), (0.41, 0.07), (0.33, 0.11), (0.24, 0.09), (0.24, 0.09), (0.19, 0.26), (0.02, 0.41),
           (-0.3, 0.5), (-0.3, 0.5), (-0.06, 0.3), (0.01, 0.06), (0.01, 0.06), (-0.16, 0.035), (-0.5, 0.17),
           (-0.5, 0.17),
           (-0.25, -0.01), (-0.25, -0.01), (-0.5, -0.17), (-0.5, -0.17), (-0.16, -0.055), (0.01, -0.08), (0.01, -0.08),
           (-0.04, -0.26), (-0.22, -0.44), (-0.22, -0.44), (0.05, -0.35), (0.19, -0.22), (0.24, -0.07), (0.24, -0.07),
           (0.34, -0.06), (0.42, 0)]
BREAST = [(0.38, -0.01), (0.3, -0.05), (0.1, -0.06), (-0.1, -0.03), (0.1, 0.0), (0.28, 0.02)]
EYE = (0.36, 0.05)
