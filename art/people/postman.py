"""The postman, who waits in the street."""
from kit.people import *

portray("postman-waits", postman(), standing(), turn=8)
