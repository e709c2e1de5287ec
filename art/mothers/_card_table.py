"""The size and the positions of the cards on the board of Mother's card box, and the position of the handle, in pixels.
Two recipes use these values: card_box.py, which renders the board, and cards.py, which draws the cards."""
CARD = WIDTH, HEIGHT = 84, 116
# The top left corners of the cards.
PLACES = [(212 + 95 * column, 112 + 129 * row) for row in range(3) for column in range(8)]
AXLE = (1092, 436)
