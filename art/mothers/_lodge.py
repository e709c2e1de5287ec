"""The panes of the lodge's window, for films that show who is behind it: left, top, right and bottom."""
PANES = [(left, top, right, bottom) for left, right in ((429, 515), (526, 620))  # of "Mothers_lodge"
         for top, bottom in ((268, 346), (354, 437), (445, 530))]
NEAR_PANES = [(left, top, right, bottom) for left, right in ((217, 566), (599, 950))  # of "Mothers_lodge_window"
              for top, bottom in ((0, 183), (213, 525), (555, 720))]
