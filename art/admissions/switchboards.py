"""Two puzzles: the diode board and the voltage board, each on a piece of the wall where it hangs."""
from admissions._apparatus import *
from admissions._switchgear import *
from kit import *

NEAR = Look(corners=0.04, vignette=0.42, shadows=(0.11, 0.14, 0.14))

with Thing() as cupboard_wall:
    masonry(2, 1.4, 0.2, BRICK.but("#b8b498", dark="#7c7c64", stains=0.6), block=(0.22, 0.075)).put((0, 0.11, -0.7))
    diodes = diode_board()
    for x in (-0.39, -0.2, 0.39):
        conduit((x, -0.03, 0.27), (x, -0.03, 0.6))
        conduit((x, -0.03, -0.27), (x, -0.03, -0.6))
    cable((0.54, -0.01, 0.5), (0.56, -0.02, 0.2), (0.53, -0.02, -0.1), (0.57, -0.01, -0.5), colour="#7c3428")
    forbidding_note().hang((-0.548, -0.04, 0.1), tilt=(0, -5))
    Lamp((-0.45, -0.9, 0.5), 21, (1, 0.7, 0.4), radius=0.12, halo=0.01)

with Thing() as watch_wall:
    card(2, 1.4, PLASTER.but("#8ca48c"), (0, 0.001, 0))
    voltages = voltage_board()
    for x in (-0.32, 0.32):
        conduit((x, -0.02, 0.28), (x, -0.02, 0.6))
    conduit((0, -0.02, -0.28), (0, -0.02, -0.6), radius=0.024)
    paper(prints.label("Half\neach,\nOwain!", "#d8c890", height=330, font=prints.HAND), 0.08).hang(
        (0.56, -0.03, 0.08), tilt=(0, 4))

Lamp((-0.45, -0.9, 0.5), 19, (1, 0.74, 0.45), radius=0.12, halo=0.01)
fill((0.7, -0.8, 0.1), (0, 0, 0), 3, WARD)
fill((0, -1.6, 0), (0, 0, 0), 4, (1, 0.9, 0.75))

board = Board("Admissions_EBoxDiodes", Camera.facing((0, -0.03, -0.036), width=1.2), NEAR, given=[watch_wall.gone()])
points = {f"Point{axis}{number}": value for number, point in enumerate((ENTRY, *VALVES, EXIT))
          for axis, value in zip("XY", point)}
board.place("grid_diodes", card(7 * PITCH, 4 * PITCH, BLACK, (0, -0.03, 0)).hide(), NumCellsX=7, NumCellsY=4,
            NumPoints=len(VALVES) + 2, StartConnect="Left", EndConnect="Right", **points)
for (column, row), cell in diodes.cells.items():
    measure = card(PITCH * 0.96, PITCH * 0.96, BLACK, cell.point()).hide()
    board.piece(f"item_{column}_{row}", cell, shadow=False, area=measure, glow=cell.wire, CellX=column, CellY=row,
                DisableRotation=int((column, row) in VALVES), **{f"CanConnect{side}": 1 for side in cell.sides})
board.instruction("ADMISSIONS_DIODES")
board.exit("E_Box")

board = Board("Admissions_SurveillanceGame", Camera.facing((0, -0.03, -0.036), width=1.22), NEAR,
              given=[cupboard_wall.gone()])
for number, (handle, voltage) in enumerate(zip(voltages.handles, VOLTAGES), 1):
    board.switch(f"switch_{number}", handle, handle.turned(y=180), font="head", Voltage=voltage)
board.piece("arrow", voltages.arrow)
for name, lamp in voltages.lamps.items():
    board.digit(name, lamp)
board.instruction("ADMISSIONS_VOLTAGES")
board.exit("Surveillance")
shoot()
