"""The measures of the card box, in units of the screen: its board is rendered, its cards are drawn."""
CARD = WIDTH, HEIGHT = 84, 116
PLACES = [(212 + 95 * column, 112 + 129 * row) for row in range(3) for column in range(8)]  # top left corners
AXLE = (1092, 436)
