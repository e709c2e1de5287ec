"""Sounds of switches, clockwork, motors and electrical equipment."""
import numpy as np

from foley.bodies import (BONE, BRASS, GLASS, IRON, TIN, WOOD, Body, beep, bell, click, creak, escapement, hit, hum,
                          ratchet, rattle, ringing, scrape, then, thud)
from foley.voices import whistle
from foley.waves import (about, band, crackle, dying, fade, line, mix, noise, pulses, rng, swell, tone, unit_peak,
                         unit_power, wander)


def switch():
    return mix(click(1300, BONE), (0.012, 0.6 * hit(WOOD, 300, 2500)), (0.012, 0.12 * hit(IRON, 2800, 9000)))


def big_switch():
    return mix(0.3 * scrape(0.12, IRON, 600), (0.1, click(520)), (0.115, 0.7 * hit(TIN, 150, 1500)),
               (0.115, 0.6 * thud(90)))


def lever():
    return mix(0.5 * ratchet(0.4, 20, 900), 0.3 * creak(0.4, (200, 420), IRON, 500), (0.36, big_switch()))


def button():
    return Body(BONE._replace(loss=0.06), 900).hit_at((0, about(0.08)), (1, 0.5), 5000)


def tick():
    return click(2400)


def dial():
    return mix(ratchet(0.13, 26, 1900), (0.1, 0.5 * hit(WOOD, 400)))


def gear():
    return mix(0.8 * ratchet(0.3, 30, 950), 0.4 * scrape(0.3, IRON, 380), (0.28, hit(IRON, 430)))


def gears():
    return mix(0.6 * ratchet(1.5, 24, 1200), 0.8 * ratchet(1.5, 7, 430), 0.35 * scrape(1.5, IRON, 190),
               (1.45, click(500)))


def wind_up():
    return mix(*((0.62 * turn, ratchet(0.42, 30, 2100)) for turn in range(3)))


def pulley():
    return mix(*((0.45 * turn, creak(0.36, (520, 800, 640), IRON, 800)) for turn in range(3)),
               0.5 * ratchet(1.3, 12, 700))


def valve():
    return then(creak(0.4, (300, 700), IRON, 600), 0.1, creak(0.45, (380, 840, 600), IRON, 600), 0.6 * hit(IRON, 210))


def safe_open():
    return then(0.5 * ratchet(0.3, 20, 1400), mix(click(380), thud(75)), 0.15,
                0.4 * creak(0.9, (60, 180, 130), IRON, 200))


def clock_tick():
    return escapement(6, 0.5, 1500)


def clock_strike():
    """A longcase clock that strikes three times on a steel rod."""
    modes = 147 * np.array([1, 1.003, 2.76, 2.77, 5.4, 8.93, 13.3, 18.6])
    rod = ringing(modes, (0.6, 0.4, 1, 0.5, 0.7, 0.45, 0.25, 0.1), (5, 5, 4, 4, 2.5, 1.5, 0.8, 0.4))
    return mix(0.15 * ratchet(0.5, 25),
               *((0.6 + 1.4 * stroke, mix(unit_peak(rod), 0.3 * thud(140, 0.08))) for stroke in range(3)))


def church_bell():
    return bell(294, 11)


def telephone():
    ring = mix(*(Body(BRASS, pitch).driven(pulses(line(0.42, 21, 21), 0.03), 7000) for pitch in (1150, 1420)))
    return mix(ring, (0.62, ring))


def typewriter():
    return mix(*((0.15 * number + rng.uniform(0, 0.07), mix(0.4 * button(), (0.03, click(900, TIN))))
                 for number in range(8)))


def keyboard():
    return mix(*((0.11 * number + rng.uniform(0, 0.06), button() * about(1, 0.4)) for number in range(8)))


def shutter():
    return mix(click(2000), 0.2 * ratchet(0.1, 120, 3000), (0.11, 0.8 * click(1500)))


def _running(speed, pitch, stuff, body):
    """A motor in its housing. `speed` is given for each sample."""
    beat = Body(stuff, body).driven(pulses(pitch * (0.1 + speed), 0.03) * speed, 4 * body)
    return unit_peak(mix(beat, 0.08 * tone(pitch * 11 * speed, 0.4) * speed,
                         0.1 * band(rng.randn(len(speed)), 400, 3000) * speed))


def motor():
    return _running(swell(2.2, 0.3) ** 0.35, 48, TIN._replace(loss=0.06), 150)


def generator():
    return _running(fade(line(3, 0.1, 0.25, 0.15, 0.9, 1, 1, 1), 0.05, 0.8), 22, TIN._replace(loss=0.08), 70)


def hair_dryer():
    speed = swell(2, 0.2) ** 0.25
    return mix(0.5 * _running(speed, 170, BONE._replace(loss=0.1), 500), unit_peak(noise(2, 500, 4500, 1) * speed ** 2))


def projector():
    speed = swell(3, 0.2) ** 0.2
    return mix(switch(), 0.7 * _running(speed, 18, TIN._replace(loss=0.05), 520), 0.15 * hum(3) * speed)


def tape():
    return mix(button(), 0.6 * big_switch(), (0.15, 0.12 * fade(noise(1.2, 1500, 7000) / 3 + hum(1.2), 0.05, 0.4)))


def car():
    """A car that passes on a wet road. Its pitch drops as it goes by."""
    near = swell(5) ** 2
    engine = Body(TIN._replace(loss=0.15), 75).driven(pulses(line(5, 62, 63, 61, 52, 51, 51), 0.04) * near ** 0.6, 300)
    return mix(engine, 0.7 * unit_peak(noise(5, 700, 4500, 1) * near))


def toy_train():
    wheels = mix(*((0.3 * joint + 0.07 * axle, hit(TIN, 700) * about(1, 0.3)) for joint in range(7) for axle in (0, 1)))
    return mix(0.5 * wheels, 0.5 * ratchet(2.2, 45, 1800), (0.9, 0.3 * whistle(0.5, 1150, 1200, 1180)))


def sparks():
    bursts = (wander(0.6, 22) > 0.5) * line(0.6, 1, 0.9, 0.1)
    return unit_peak(fade(band(unit_power(crackle(2500 * bursts + 20)) + 2 * hum(0.6, 100, 1) * bursts, 400, 10000)))


def power_on():
    return mix(big_switch(), (0.12, 0.3 * hum(1.6, 100, 0.6) * swell(1.6, 0.15)))


def power_off():
    return mix(big_switch(), (0.1, 0.3 * fade(tone(line(1.3, 200, 95, 50, 35), 0.6, 0.4, 0.3) * line(1.3, 1, 0.4, 0))))


def tube_light():
    flickers = [(at, mix(0.5 * hit(GLASS._replace(loss=0.01), 2600), 0.4 * fade(hum(0.08, 100, 0.9))))
                for at in (0, 0.22, 0.33)]
    return mix(*flickers, (0.6, 0.35 * fade(hum(1.1, 100, 0.8), 0.01, 0.7)))


def bulb_pop():
    return mix(0.3 * fade(hum(0.25, 100, 1)), (0.25, hit(GLASS._replace(loss=0.05), 900, 9000)),
               (0.26, 0.25 * hit(GLASS, 4200)))


def bulb_screw():
    return mix(*((0.28 * turn, mix(scrape(0.2, TIN, 1700, 700, 6000), 0.4 * creak(0.15, (900, 1300), GLASS, 2000)))
                 for turn in range(3)))


def static():
    return unit_peak(fade(noise(1, 400, 6000, 1) * (0.4 + wander(1, 25)) + 1.5 * hum(1, 50, 1), 0.01, 0.1))


def screen_on():
    return mix(button(), (0.05, 0.7 * hum(0.9, 50, 0.6) * dying(0.9, 0.01)),
               (0.1, 0.25 * unit_peak(band(crackle(line(0.7, 900, 10)), 2500, 9000))))


def computer_start():
    disk = tone(line(1.8, 150, 700, 1000, 1100), 0.3) * swell(1.8, 0.6)
    return mix(screen_on(), (0.2, 0.06 * disk), (0.7, 0.2 * rattle(BONE, 1800, 0.9, 24, 2)),
               (1.5, 0.3 * beep(880, 0.16)))


def key_beep():
    return mix(0.7 * button(), (0.01, 0.4 * beep(1175, 0.07)))


def beep_yes():
    return mix(beep(880, 0.08), (0.09, beep(1319, 0.16)))


def beep_no():
    return mix(*((at, fade(hum(0.17, 147, 0.65))) for at in (0, 0.22)))


def buzzer_lock():
    return mix(0.4 * fade(hum(0.6, 100, 0.95)), (0.58, click(560)), (0.59, 0.6 * hit(TIN, 120, 1200)))
