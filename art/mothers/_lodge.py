"""The window panes of the lodge, as (left, top, right, bottom) in pixels. Films use them to show people behind the
window."""
# In the picture "Mothers_lodge".
PANES = [(left, top, right, bottom) for left, right in ((429, 515), (526, 620))
         for top, bottom in ((268, 346), (354, 437), (445, 530))]
# In the picture "Mothers_lodge_window", which is a close-up of the window.
NEAR_PANES = [(left, top, right, bottom) for left, right in ((217, 566), (599, 950))
              for top, bottom in ((0, 183), (213, 525), (555, 720))]
