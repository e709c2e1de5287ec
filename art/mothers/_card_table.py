"""The layout of Mother's card box, in pixels of the screen. The rendered board and the drawn cards share it."""
CARD = WIDTH, HEIGHT = 84, 116
PLACES = [(212 + 95 * column, 112 + 129 * row) for row in range(3) for column in range(8)]  # the top left corners
AXLE = (1092, 436)
