"""Small old things, modelled for this game. For example, `small.key().lay((400, 500), turn=30)` lays down a key.
Large tools and weapons are much smaller than in reality: set their `size`.

Most flat or long things are upright and face the front: hang them up or lay them down. Most others stand on the
origin."""
from kit.small.bathing import *
from kit.small.churchyard import *
from kit.small.creatures import *
from kit.small.desk import *
from kit.small.household import *
from kit.small.masons import *
from kit.small.tools import *
from kit.small.toys import *
from kit.small.trinkets import *
from kit.small.ward import *
from kit.small.wardrobe import *
from kit.small.woodland import *
