"""The diode board and the voltage board, which bring electricity to the watch room. Both are puzzles."""
import numpy as np

from admissions._apparatus import *
from kit import *

# The solution of the diode board. The current enters on the left, passes through the three valves (glass tubes), and
# leaves on the right.
DIODES = ("┌─┐┌┬─┐",
          "┘┌┘│└┐│",
          "┌┤┐└┐┘└",
          "┘└──┘─┴")
ENTRY, VALVES, EXIT = (0, 1), ((1, 0), (3, 3), (5, 0)), (6, 2)
OPEN = {"─": "Left Right", "│": "Top Bottom", "┌": "Right Bottom", "┐": "Left Bottom", "└": "Top Right",
        "┘": "Left Top", "┬": "Left Right Bottom", "┴": "Left Right Top", "┤": "Left Top Bottom"}
DIRECTIONS = {"Left": (-1, 0), "Right": (1, 0), "Top": (0, 1), "Bottom": (0, -1)}
PITCH = 0.1
# There is only one way to divide the voltages into equal halves: 9 + 18 + 22 in one half, and the rest in the other.
VOLTAGES = (13, 4, 22, 7, 25, 9, 18)
TRACK = COPPER.but("#c87848", dark="#7c4428", metal=0.45, stains=0.1)
PORCELAIN = CHINA.but("#c4c8b4", dark="#9ca48c", roughness=0.35, stains=0.2)


def forbidding_note():
    return paper(prints.label("Do not\nhit it.\nR. A.", "#d8c890", height=330, font=prints.HAND), 0.08)


def place_of(column, row):
    return (column - 3) * PITCH, (1.5 - row) * PITCH


def _diode_cell(sides, valve):
    reach = PITCH * 0.47
    ends = [(DIRECTIONS[side][0] * reach, DIRECTIONS[side][1] * reach) for side in sides]
    with Thing() as cell:
        if valve:
            box((PITCH * 0.93, 0.008, PITCH * 0.93), BAKELITE.but("#70281e"), edge=0.003)
            screws(0.072, 0.072, -0.005, 0.0045)
        else:
            disc(reach, 0.008, BAKELITE.but("#24342e", dark="#18221e", roughness=0.45, stains=0.1))
            ring(reach - 0.002, 0.0022, PORCELAIN, (0, -0.003, 0))
        if len(ends) == 2 and np.dot(*ends) == 0:
            runs = [[ends[0], np.multiply(ends[0], 0.55), np.add(*ends) * 0.14, np.multiply(ends[1], 0.55), ends[1]]]
        else:
            runs = [[(0, 0), end] for end in ends]
        with Thing() as wire:
            for run in runs:
                tube(curves.upright(run, -0.009), 0.0042, TRACK)
            if valve:
                ball(0.016, TRACK, (0, -0.014, 0))
        for x, z in ends:
            ball((0.0075, 0.005, 0.0075), SILVER, (x * 0.86, -0.009, z * 0.86))
        if valve:
            ring(0.029, 0.004, BRASS, (0, -0.008, 0))
            ball(0.027, GLASS.but("#c8d4cc", opacity=0.3), (0, -0.016, 0))
        elif len(ends) == 3:
            disc(0.011, 0.012, BRASS, (0, -0.01, 0))
        elif np.dot(*ends) < 0:
            lying = (0, 90 * ("Left" in sides))
            lathe([(0, -0.019), (0.0095, -0.017), (0.0095, 0.017), (0, 0.019)], CHINA.but("#b84828"), (0, -0.012, 0),
                  tilt=lying)
            lathe([(0.0099, 0.007), (0.0099, 0.013)], SILVER, (0, -0.012, 0), tilt=lying)
    cell.wire, cell.sides = wire, sides
    return cell


@thing
def diode_board():
    """A board of diodes in an open steel case. The origin is the middle of its back. `cells` is {(column, row):
    cell}."""
    width, height = 0.92, 0.5
    box((width, 0.02, height), BAKELITE.but("#a07848", dark="#6c4c2c", grain="weave", roughness=0.5), (0, -0.01, 0))
    slab(rounded(width + 0.05, height + 0.05, 0.02), 0.08, HAMMERED, (0, -0.04, 0),
         holes=[rounded(width, height, 0.012)])
    screws(width - 0.05, height - 0.05, -0.021, 0.008)
    cells = {}
    for row, line in enumerate(DIODES):
        for column, mark in enumerate(line):
            x, z = place_of(column, row)
            disc(PITCH * 0.485, 0.003, BLACK, (x, -0.021, z))
            for across, up, there in ((1, 0, column < 6), (0, -1, row < 3)):
                if there:
                    box((0.012, 0.006, 0.012), BRASS, (x + across * PITCH / 2, -0.023, z + up * PITCH / 2))
            cells[column, row] = _diode_cell(OPEN[mark].split(), (column, row) in VALVES).put((x, -0.028, z))
    for side, end, words, colour in ((-1, ENTRY, "MAINS", "#a83428"), (1, EXIT, "WATCH", "#3868a0")):
        x, z = side * 0.39, place_of(*end)[1]
        box((0.06, 0.022, 0.06), CHINA, (x, -0.03, z), edge=0.006)
        tube([(side * 0.348, -0.038, z), (x, -0.044, z)], 0.005, TRACK)
        lathe([(0.016, 0), (0.016, 0.012), (0, 0.014)], BRASS, (x, -0.04, z), tilt=(90, 0), sides=6)
        cable((x, -0.048, z), (x + side * 0.03, -0.05, z + side * 0.04), (x + side * 0.025, -0.04, z + side * 0.15),
              (x, -0.035, side * 0.25), radius=0.009, colour=colour)
        legend(words, 0.085, (x + side * 0.008, -0.022, z - side * 0.055), height=0.028)
    meter(0.036, "AMPS").put((-0.402, -0.02, 0.178))
    slab([(-0.042, -0.032), (0.042, -0.032), (0, 0.04)], 0.002, ENAMEL.but("#e0b838"), (0.402, -0.021, -0.165))
    slab([(0.008, 0.022), (-0.01, -0.004), (-0.001, -0.004), (-0.007, -0.026), (0.011, 0.003), (0.002, 0.003)], 0.003,
         BLACK, (0.402, -0.022, -0.167))
    return {"cells": cells}


def _change_over():
    """A switch that feeds the left or the right half of the monitor rack. Its handle points towards this half. The
    puzzle writes the voltage in the middle of the handle."""
    with Thing() as handle:
        slab(curves.smooth([(0.056, 0), (0.056, 0), (0.02, 0.024), (-0.026, 0.016), (-0.026, -0.016), (0.02, -0.024)],
                           True), 0.014, ENAMEL.but("#c03c28", stains=0.1))
        ring(0.0275, 0.003, BRASS, (0, -0.014, 0))
        disc(0.027, 0.02, BAKELITE.but("#1c1814", roughness=0.6), (0, -0.005, 0))
    return handle


@thing
def voltage_board():
    """A slate board that divides the current between the two halves of the monitor rack. Its origin is the middle of
    its back."""
    box((0.96, 0.03, 0.5), MARBLE.but("#54645e", dark="#2c3632", roughness=0.45, stains=0.25), (0, -0.015, 0))
    moulding(curves.rectangle(1.02, 0.56), 0.035, 0.05, OAK)
    screws(0.9, 0.44, -0.031, 0.009)

    scale = prints.Print(640, 360, "#e4dcc0")
    for number, (x, y) in enumerate(curves.arc(1, 0, 180, 37)):
        inner = 0.37 if number % 6 == 0 else 0.41
        scale.line([(x * inner, y * inner - 0.22), (x * 0.45, y * 0.45 - 0.22)], 0.006,
                   "#a02c22" if abs(number - 18) > 11 else prints.INK)
    scale.fill([(0, 0.15), (-0.025, 0.24), (0.025, 0.24)], "#2c7c48")
    for x, word in ((-0.19, "LEFT"), (0.19, "RIGHT")):
        scale.write(word, (x, -0.1), 0.055, font=PLAIN)
    dial = [*curves.arc(0.15, 0, 180, 30), (-0.15, -0.018), (0.15, -0.018)]
    slab(dial, 0.004, printed(scale.aged(0.6)), (0, -0.032, 0.065))
    tube(curves.upright(dial, -0.036), 0.006, BRASS, (0, 0, 0.065), closed=True, bent=False)
    with Thing() as arrow:
        slab([(-0.005, -0.008), (0.005, -0.008), (0.003, 0.1), (0.009, 0.1), (0, 0.128), (-0.009, 0.1), (-0.003, 0.1)],
             0.002, BLACK)
        disc(0.011, 0.006, BRASS)
    arrow.put((0, -0.04, 0.065))

    lamps, handles = {}, []
    for side, name, colour, z in ((-1, "left", "#3868a0", -0.028), (1, "right", "#d0a030", -0.205)):
        box((0.19, 0.012, 0.135), BLACK, (side * 0.32, -0.034, 0.135))
        tube(curves.upright(rounded(0.19, 0.135, 0.012), -0.04), 0.005, BRASS, (side * 0.32, 0, 0.135), closed=True,
             bent=False)
        legend(f"{name.upper()} RACK", 0.17, (side * 0.32, -0.031, 0.04), colour, "#f0ecd8"
               if side < 0 else "#1c1814", 0.032)
        for lamp, x in ((f"lamp10_{name}", side * 0.32 - 0.042), (f"lamp1_{name}", side * 0.32 + 0.042)):
            lathe(curves.smooth([(0.033, 0), (0.034, 0.075), (0.022, 0.1), (0, 0.108)]),
                  GLASS.but("#684830", opacity=0.25), (x, -0.044, 0.084)).node.scale.y = 0.35
            box((0.07, 0.024, 0.012), BAKELITE, (x, -0.046, 0.08))
            lamps[lamp] = card(0.04, 0.056, BLACK, (x, -0.05, 0.132)).hide()
        cable((side * 0.43, -0.04, z), (side * 0.445, -0.042, z + 0.03), (side * 0.44, -0.04, 0.08),
              (side * 0.415, -0.04, 0.11), radius=0.006, colour=colour)
        box((0.87, 0.006, 0.012), ENAMEL.but(colour), (0, -0.033, z))
        for number in range(len(VOLTAGES)):
            x = (number - 3) * 0.122 + side * 0.038
            tube([(x, -0.035, z), (x, -0.035, -0.117 - side * 0.044)], 0.004, ENAMEL.but(colour))
            disc(0.0095, 0.008, ENAMEL.but(colour), (x, -0.044, -0.117 - side * 0.032))
    for number in range(len(VOLTAGES)):
        at = ((number - 3) * 0.122, -0.036, -0.117)
        disc(0.057, 0.012, CHINA, at)
        handles.append(_change_over().put((at[0], -0.056, at[2]), tilt=(0, 40)))
    return {"arrow": arrow, "lamps": lamps, "handles": handles}
