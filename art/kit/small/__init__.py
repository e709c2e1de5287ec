"""Small old things in their real sizes, modelled for this game: `small.key().lay((400, 500), turn=30)`.

Flat things are upright and face the front: hang them up or lay them down. All others stand on the origin."""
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
