"""The mail program on the porter's terminal: the login, a person's list of letters, a letter, and the error message."""
from admissions._phosphor import *
from admissions._screens import TERMINAL
from flat.document import Document, sprite, text_box
from flat.panels import CENTRED, CREAM, FLOWING, attributes, button, control, group, panel, text
from flat.picture import Picture, stack
from flat.shapes import box, emblem, frame
from workshop.documents import element

X, Y = 640, TERMINAL.middle_y
WIDTH, HEIGHT = TERMINAL.size
INNER = WIDTH - 64
HEAD, FOOT = Y - HEIGHT // 2 + 46, Y + HEIGHT // 2 - 48
LOGIN, LIST, LETTER, ERROR = 10, 30, 50, 70  # where the sort values of each panel start
LEFT = "LEFT|TOP|BOTTOM"


def line(name, at, width, sort, key=None, colour=TEXT, align="Center", height=22, **settings):
    return doc.label(name, at, (width, height), text(key, "screen", colour, align), sort=sort + 5, **settings)


def key(name, at, words, sort, does="email_minigame"):
    model = f"mail_key_{sort}"
    if all(other.get("id") != model for other in doc.models):
        doc.model(model, screen_button(160, 40, sort + 2))
    return button(name, model, at, does, text(words, "screen", BRIGHT_TEXT))


def cover(name, sort):
    return doc.show(name, tube, (X, Y), sort)


def login():
    def field(name, y, words):
        return [line("asks", (X - 160, y), 140, LOGIN, words, align=LEFT),
                doc.show("field", field_frame, (X + 80, y), LOGIN),
                line(name, (X + 80, y), 270, LOGIN, None, BRIGHT_TEXT, LEFT, 40, type="Editbox", ok_btn="btn_ok",
                     maxlen=16)]

    field_frame = window(300, 40)
    picture = stack(surroundings("terminal"), stack(tube, shining(emblem("deer", 104), DIM).moved(0, -128)).moved(X, Y))
    return element(
        "Panel", doc.show("bg_background", picture, (0, 0), 0),
        line("title", (X, HEAD), INNER, LOGIN, "EMAIL_TITLE", BRIGHT_TEXT),
        line("ask", (X, Y - 48), INNER, LOGIN, "EMAIL_ASK"),
        *field("editbox_name", Y + 4, "EMAIL_NAME"), *field("editbox_surname", Y + 58, "EMAIL_SURNAME"),
        key("btn_ok", (X - 95, Y + 130), "EMAIL_SIGN_IN", LOGIN),
        key("btn_cancel", (X + 95, Y + 130), "EMAIL_LEAVE", LOGIN),
        line("notice", (X, FOOT - 26), INNER, LOGIN, "EMAIL_NOTICE", DIM_TEXT),
        doc.show("email_zip_drive_icon", shining(emblem("floppy disk", 24), DIM), (X - 88, FOOT + 8), LOGIN,
                 line("disk", (108, 0), 170, LOGIN, "EMAIL_DISK", DIM_TEXT, LEFT)),
        control("zone_goto_Computer_Monitor", "puzzle_exit", (96, 528), text("PUZZLE_BACK", "button", CREAM)),
        name="Admissions_EMail1", music="Admissions")


def mailbox():
    def columns(sender, subject, y, colour):
        return [line("from", (-122, y), 250, LIST, sender, colour, LEFT),
                line("subject", (170, y), 310, LIST, subject, colour, LEFT)]

    marker, top = (24 - INNER // 2 + 14, 0), HEAD + 116
    lit = doc.model("mail_row", sprite(Picture.painted(box(INNER, 22), DIM, 0.6), LIST + 2, "B_ACTIVE|B_PRESSED"),
                    text_box(INNER, 22, LIST + 2))
    row = group("letter", (X, -200), attributes(PosX=float(X), PosY=float(top)),
                button("zone_letter", lit, (0, 0), "email_minigame"), columns(None, None, 0, TEXT),
                line("unread", marker, 64, LIST, "EMAIL_UNREAD", AMBER_TEXT),
                line("draft", marker, 64, LIST, "EMAIL_DRAFT", AMBER_TEXT),
                doc.show("read", shining(emblem("envelope", 19), DIM), marker, LIST + 3),
                line("sent", (INNER // 2 - 38, 0), 64, LIST, "EMAIL_SENT", AMBER_TEXT))
    return panel("Admission_EMail1_Mailbox", "menu", cover("list", LIST),
                 line("caption1", (X, HEAD), INNER, LIST, None, BRIGHT_TEXT),
                 doc.show("box", window(INNER + 8, 180), (X, top + 34), LIST + 1),
                 group("heads", (X, top - 34), columns("EMAIL_FROM", "EMAIL_SUBJECT", 0, DIM_TEXT)), row,
                 doc.show("crest", shining(emblem("deer", 104), DIM).faded(0.5), (X, Y + 110), LIST + 1),
                 line("caption2", (X - INNER // 2 + 110, FOOT), 200, LIST, None, TEXT, LEFT),
                 key("btn_logout", (X + INNER // 2 - 90, FOOT), "EMAIL_SIGN_OUT", LIST))


def letter():
    return panel("Admission_EMail1_Letter", "menu", cover("page", LETTER),
                 line("title", (X, HEAD), INNER, LETTER, "EMAIL_LETTER", BRIGHT_TEXT),
                 line("text", (X, Y - 4), INNER - 16, LETTER, None, TEXT, FLOWING, HEIGHT - 172),
                 line("sent", (X - INNER // 2 + 130, FOOT), 240, LETTER, "EMAIL_GONE", AMBER_TEXT, LEFT),
                 key("btn_send", (X + INNER // 2 - 270, FOOT), "EMAIL_SEND", LETTER),
                 key("btn_close", (X + INNER // 2 - 90, FOOT), "EMAIL_CLOSE", LETTER))


def error():
    again = key("btn_again", (X, Y + 92), "EMAIL_AGAIN", ERROR, "close")
    again.append(element("Shortcut", val="ENTER"))
    return panel("Admission_EMail1_Error", "menu",
                 doc.show("box", window(540, 250, (1, 0.78, 0.38)), (X, Y + 30), ERROR),
                 line("title", (X, Y - 56), 500, ERROR, "EMAIL_ERROR_TITLE", AMBER_TEXT),
                 line("text", (X, Y + 10), 500, ERROR, "EMAIL_ERROR", TEXT, CENTRED, 70), again, modal=True)


doc = Document("admissions/made/mail")
bar = stack(Picture.painted(box(INNER + 8, 34), DIM, 0.55), shining(frame(INNER + 8, 34, 1.4), DIM))
tube = stack(blank_tube(WIDTH, HEIGHT), bar.moved(0, HEAD - Y))
doc.add(login(), mailbox(), letter(), error())
doc.write()
