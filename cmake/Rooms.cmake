# The rooms of src/, from the lowest to the highest. A room may include only its own headers and those of the rooms
# before it.
set(ROOMS
  # The engine, which is independent of any game.
  platform core loading render text video audio scene anim input ui tutorial app
  # The framework for this kind of game.
  Testing script game adventure minigames
  # The game.
  shell puzzles levels)
