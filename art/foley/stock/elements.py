"""Sounds of water, fire and weather."""
from foley import weather
from foley.bodies import CARD, IRON, Body, bubble, bubbling, click, creak, hit, ratchet, rustle, scrape, thud, whoosh
from foley.waves import about, dying, fade, line, mix, noise, peak_at, scattered, shaped, swell, unit_peak, wander


def drip():
    return mix(0.25 * hit(CARD, 1800, 7000), (0.008, unit_peak(bubble(about(1150, 0.35)))))


def drips():
    return scattered(1.8, 4, drip)


def splash():
    return mix(unit_peak(noise(0.45, 600, 7000, 1) * dying(0.45, 0.012)), (0.05, 0.7 * unit_peak(bubble(about(260)))),
               (0.04, 0.7 * bubbling(line(0.9, 700, 160, 40, 5))))


def pour():
    """Water that fills a vessel. The column of air above the water gets shorter, so its note rises."""
    note = line(1.7, 520, 800, 1400)
    filling = shaped(weather.stream(1.7), lambda frequencies, at: 0.4 + 2 * peak_at(frequencies, note[at], 200))
    return unit_peak(fade(filling, 0.1, 0.3))


def glug():
    return mix(*((0.17 * number, unit_peak(bubble(about(230 + 22 * number)))) for number in range(7)),
               0.25 * unit_peak(fade(weather.stream(1.3), 0.1, 0.3)))


def water_tap():
    return mix(0.6 * creak(0.3, (600, 1000), IRON, 900),
               (0.25, unit_peak(fade(weather.stream(2, 700, 5000), 0.15, 0.7))))


def drain():
    return mix(bubbling(line(2.2, 20, 90, 70, 10), 160, 700), 0.3 * unit_peak(weather.stream(2.2) * swell(2.2)))


def bubbles():
    return bubbling(line(1.3, 30, 70, 10), 350, 1400)


def steam():
    return unit_peak(noise(1.5, 2000, 8000) * swell(1.5, 0.08) * (0.8 + 0.2 * wander(1.5, 20)))


def sizzle():
    return rustle(1.6, 2500, 10000, 0.7, 5000)


def _flare(seconds):
    return unit_peak(noise(seconds, 90, 650) * swell(seconds, 0.15) * (0.5 + wander(seconds, 14)))


def match():
    return mix(scrape(0.16, CARD, 1400, 2500, 6000), (0.14, 0.7 * unit_peak(noise(0.9, 1200, 7000) * dying(0.9, 0.03))),
               (0.15, 0.5 * _flare(0.7)))


def lighter():
    return mix(click(2300), (0.28, 0.8 * ratchet(0.07, 260, 3000)), (0.34, 0.4 * _flare(0.6)))


def candle():
    return mix(_flare(0.7), 0.3 * rustle(0.5, 2000, 7000, 1, 40))


def blow_out():
    return mix(whoosh(0.35, 500, 2500, 0.2), (0.05, 0.6 * _flare(0.2)))


def fire():
    return mix(_flare(1.1), (0.2, unit_peak(fade(weather.fire(2.4), 0.3, 1.2))))


def blast():
    return mix(thud(50, 0.9), unit_peak(noise(1.1, 100, 2200, 1) * dying(1.1)),
               (0.3, 0.2 * Body(IRON, 600).dropped(0.2)))


def wind_gust():
    return unit_peak(fade(weather.wind(0.15 + 0.85 * swell(3.2, 0.4), 0.5), 0.5, 0.9))


def tree_in_wind():
    speed = swell(4.5, 0.4)
    return mix(0.6 * unit_peak(weather.leaves(speed ** 0.5)), 0.5 * unit_peak(weather.wind(speed, 0.1)),
               (1.2, 0.7 * creak(1.7, (12, 42, 75, 30), pitch=150)))


def thunder_near():
    return weather.thunder(6.5, True)


def thunder_far():
    return weather.thunder(7, False)
