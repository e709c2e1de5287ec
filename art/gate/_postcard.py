"""The postcard from the Silent Wards. It lies in the green hamper, and is also shown in the diary."""
from flat import paper
from flat.shapes import box, emblem, frame, ring


def postcard():
    stamp = frame(52, 62, 3) | emblem("crown", 34)
    message = paper.writing("Dear Mother,\nI am One and\nshe is Two.\nAt night we swap.\nH. and H.", 27)
    address = paper.writing("Mrs Marsh\nDusk Hollow", 23)
    return (paper.sheet(390, 260, 3, paper.BLEACHED, ragged=0.4)
            .printed(paper.ink(message.moved(-78, -62) | address.moved(122, 44) | box(1.4, 210, 0, 42, 0), opacity=0.8))
            .printed(paper.ink(stamp.moved(152, -82), paper.RED_INK))
            .printed(paper.ink((ring(30, 1.6) | ring(23, 1)).moved(116, -66), opacity=0.55)))
