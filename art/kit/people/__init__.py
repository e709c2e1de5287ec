"""People, for films, photographs and sets. They stand on the origin and look to -y.

A recipe in people/ photographs an action of a person: `portray("twin-uncovers", twin(), {0: hidden, 0.7: uncovered})`.

A pose (poses.py) bends a Body (body.py), and an Action (actions.py) is a series of poses. A Person (person.py) is a
Body with skin, hair and clothes. The people of the story are defined in women.py, men.py and children.py. portrait.py
photographs them for films."""
from kit.people.actions import RUN, WALK, Action, acted, going, softly
from kit.people.body import Body
from kit.people.children import boy, ivy, laurel, twin
from kit.people.men import doctor, porter, postman
from kit.people.person import Person, eyes_of, grip
from kit.people.portrait import daylight, portray
from kit.people.poses import (arms_aside, calm, combined, eyes, face, facing, fingers, hand, hips, in_lap, looks,
                              over_eyes, shoulders, sitting, standing, tiptoe, waist)
from kit.people.women import cook, dahlia, daphne, her_suitcase, iris, mother, nurse
