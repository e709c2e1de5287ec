"""The window panes of the lodge, as (left, top, right, bottom), for films that show somebody behind them."""
PANES = [(left, top, right, bottom) for left, right in ((429, 515), (526, 620))  # in the still "Mothers_lodge"
         for top, bottom in ((268, 346), (354, 437), (445, 530))]
NEAR_PANES = [(left, top, right, bottom) for left, right in ((217, 566), (599, 950))  # in "Mothers_lodge_window"
              for top, bottom in ((0, 183), (213, 525), (555, 720))]
