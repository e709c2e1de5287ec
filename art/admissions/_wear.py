"""Metal and paint that nobody has cleaned for eighteen years."""
import dataclasses
import functools

from kit import Material
from kit.nodes import Graph


@dataclasses.dataclass(frozen=True, eq=False)
class Crusted(Material):
    """A material with old dirt or rust, which has the colour `crust`. The dirt gathers in hollows up to `reach` metres
    wide, and runs down in streaks. The higher `runs` is (from 0 to 1), the more of the surface the streaks cover."""

    crust: str = "#4c8c78"
    reach: float = 0.02
    runs: float = 0.3

    @functools.cached_property
    def built(self):
        material = super().built
        graph = Graph(material)
        surface, place = graph.tree.nodes["Principled BSDF"], graph.add("NewGeometry")["Position"]
        shut = graph.remap(graph.add("AmbientOcclusion", {"Distance": self.reach}, samples=3)["AO"], 0.97, 0.55, 0, 0.3)
        streaks = graph.noise(graph.scaled(place, (1, 1, 0.16)), 0.9 / self.reach, 5, 0.72)
        flecks = graph.noise(place, 2.2 / self.reach, 4, 0.8)
        growth = graph.math("ADD", graph.math("MULTIPLY_ADD", flecks, 0.5, shut), streaks)
        begins = 1.02 - 0.4 * self.runs
        crusted = graph.remap(growth, begins - 0.03, begins + 0.06)
        clean = surface.inputs["Base Color"].links[0].from_socket
        tarnished = graph.mix(graph.remap(growth, begins - 0.24, begins), clean, (0.3, 0.26, 0.2), "MULTIPLY")
        crust = graph.mix(graph.remap(flecks, 0.6, 0.35), self.crust, (0.3, 0.3, 0.3), "MULTIPLY")
        graph.feed(surface, {"Base Color": graph.mix(crusted, tarnished, crust),
                             "Metallic": graph.remap(crusted, 0, 1, self.metal, 0),
                             "Roughness": graph.remap(crusted, 0, 1, self.roughness, 0.8)})
        return material


TARNISHED = Crusted("#e0ac60", "#a87838", tile=0.12, roughness=0.3, metal=0.85, relief=0.1, dust=0.05, stains=0.15,
                    crust="#3c6450", reach=0.012, runs=0.12)


def rusting(colour, runs=0.3):
    """Painted steel with rust."""
    return Crusted(colour, colour, tile=0.3, roughness=0.32, relief=0.25, dust=0.15, stains=0.2, crust="#7c4020",
                   reach=0.022, runs=runs)
