"""The postman, who waits in the street."""
import functools

from intro._postman import postman
from kit.people import *

portray("postman-waits", Person(functools.partial(Body, "male", 60, 1.78), lambda *_: postman()), standing(), turn=8)
