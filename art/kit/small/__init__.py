"""Small old things of our own, in their true sizes: `small.key().lay((400, 500), turn=30)`.

Flat ones stand upright and face the front, to be hung or laid; all others stand on the origin."""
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
