# The rooms of src/, from the lowest to the highest. Each may include only itself and those before it.
set(ROOMS
  # The engine knows no game.
  platform core loading render text video audio scene anim input ui tutorial app
  # The framework knows this kind of game, not this one.
  Testing script game adventure minigames
  # The game.
  shell puzzles levels)
