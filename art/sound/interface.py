"""The sounds of menus, bars, searches and the diary."""
from foley.library import Sounds
from foley.rooms import FAR, HALL, NEAR, ROOM

with Sounds() as sounds:
    sounds.named("btn_over", "tap", NEAR, -15, multi=3, also=["over"])
    sounds.named("btn_press", "put_wood", NEAR, -5, also=["SoundTest"])
    sounds.named("bonus_sel_1", "glint", ROOM, -12)
    sounds.named("Zoom_fadein", "swish_in", NEAR, -10)
    sounds.named("Zoom_fadeout", "swish_out", NEAR, -11)
    sounds.named("Hint", "hint", HALL, -2)
    sounds.named("Figurine_Find", "put_china+treasure", HALL)
    # "finditem" and "add_item" are only the sound of a hand that takes something. The chimes, such as "additem", are
    # separate sounds.
    sounds.named("finditem", "take", NEAR, -7, multi=3)
    sounds.named("additem", "gained", ROOM, -4, multi=3)
    sounds.named("add_item", "take", NEAR, -5)
    sounds.named("HO_Item_Find", "found", HALL, -4, multi=4)
    sounds.named("ho_wrong", "wrong", NEAR, -8)
    sounds.named("HOPA_FIN", "solved", HALL)

    sounds.named("book_open", "book_open", NEAR, -3)
    sounds.named("book_close_3", "book_close", NEAR, -3)
    sounds.named("page_turn_1a", "page_turn", NEAR, -6, also=["page_turn_3b"])
    sounds.named("page_turn_1b", "page_turn", NEAR, -6, also=["page_turn_3a"])
    sounds.named("writing", "writing", NEAR, -7, multi=1)  # one at a time, even if several pages are written at once
    sounds.looped("pencil_2", "loop_pencil", -1)

    # The sounds of the lodge in the main menu.
    sounds.looped("rain", "air_rain_inside", -1.5)
    sounds.named("creak", "floor_creak", ROOM, -9, multi=1)
    sounds.named("lamp", "hinge", ROOM, -18, multi=1)
    sounds.named("thunder_near", "thunder_near", FAR, 2)
    sounds.named("thunder_far", "thunder_far", FAR, -4)
