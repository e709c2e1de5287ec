"""The girls as films show them after their time: alone or hand in hand, coming, going and crossing."""
from kit.people import girl, hand_in_hand
from people._portrait import PALE, portray

standing = dict(ribbon=False, veil=18, bowed=9)
running = dict(ribbon=False, stride=0.8, bowed=2)
portray({"girl": girl(*PALE, **standing),
         "girl-back": girl(*PALE, **standing).put(turn=180),
         "girl-side": girl(*PALE, **running).put(turn=72),
         "twins": hand_in_hand(*PALE, **standing),
         "twins-back": hand_in_hand(*PALE, **standing).put(turn=180),
         "twins-side": hand_in_hand(*PALE, **running).put(turn=52)}, 1.3)
