"""The building blocks of sets, which are the 3D scenes of the game's places. Most scripts of sets import them with
`from kit import *`, and end with `shoot()`."""
import random

from mathutils import Vector

from kit import curves, prints, small
from kit.age import cobweb, fallen_leaves, paper, straw, torn_patch
from kit.cloth import curtains, cushion, doily, hanging, spread
from kit.furniture import (bed, book, books, chest_of_drawers, coffer, cupboard, framed, longcase_clock, pile_of_books,
                           shelf, table)
from kit.joinery import door, drawer, keyhole, knob, panel, pull, rail, stairs, turned_post, window
from kit.lamps import bulb, candlestick, lantern, light_switch, oil_lamp, wall_lamp
from kit.lights import BULB, FLAME, MOON, WARD, Fog, Lamp, Shafts, fill, moonlight, night_sky
from kit.materials import *
from kit.outdoors import (bush, fern, flagstones, grass, ground, ivy, ivy_sprig, masonry, pier, plank, puddle, railing,
                          slates, tree, wood)
from kit.patterns import patchwork, pattern, wallpaper
from kit.props import prop
from kit.room import Room, floorboards, tiles
from kit.shapes import (ball, beads, beam, blob, box, boxes, card, chain, disc, lathe, leaves, lettering, mesh,
                        moulding, ring, slab, surface, tube)
from studio.camera import Camera
from studio.effects import acting, closer, dust, fading, flicker, lightning, mist, moving, rain, showing, smoke
from studio.icons import icon
from studio.paint import Look
from studio.shoot import shoot
from studio.thing import Thing, pixel, thing
from studio.views import BELOW, LEFT, RIGHT, Board, CloseBoard, CloseUp, Scene, Search, Still
