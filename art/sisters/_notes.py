"""The note that the player takes from the twins' home to the house on the hill."""
from flat import paper


def mothers_note():
    lines = paper.writing("I had a sister too.\n \nI was not brave\nenough to make one.\nAsk your grandmother.", 33)
    return paper.sheet(350, 300, 15, paper.CREAM, [("across", 0)]).printed(paper.ink(lines.moved(0, -72)))
