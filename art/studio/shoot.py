"""Makes all views of a set: `shoot()` is the last line of every set."""
from studio import icons
from studio.camera import Camera
from studio.effects import EffectPanel
from studio.output import Output
from studio.panel import Panel
from studio.rezone import write_zones
from studio.sitting import Sitting
from studio.views import Board, Scene, Still
from workshop import job, stills


def _keep_for_films(sitting):
    view = sitting.view
    if not isinstance(view, Board) and not job.NAME.startswith("samples/"):
        stills.keep_depth(view.name, view.camera.distance(sitting.bare(None).raw["position"]))
    if isinstance(view, Still):
        if view.camera.part != Camera.part:
            stills.keep_part(view.camera.part, view.name)
        for state in [None, *(layer for layer in view.layers if layer.kind == "state")]:
            stills.keep(sitting.composed(state), view.name, state and state.name)


def _write_panels(sitting):
    output = Output(sitting.view.name)
    panel = Panel(sitting, output)
    panel.write()
    for name, (seconds, plays) in sitting.view.effects.items():
        EffectPanel(name, seconds, panel).write(plays)
    output.write()


def shoot():
    sittings = [Sitting(view) for view in Scene.all]
    for sitting in sittings:
        sitting.check()
    job.say("the set stands")
    if job.DRAFT:
        for sitting in sittings:
            if job.is_asked_for(sitting.view.name):
                sitting.draft(None)
            for layer in sitting.view.layers:
                if layer.kind == "state" and job.ONLY and job.is_asked_for(layer.name, whole=True):
                    sitting.draft(layer)
        return

    if job.ONLY_ZONES:
        for sitting in sittings:
            if not isinstance(sitting.view, Still):
                write_zones(sitting)
            Sitting.bare.cache_clear()
        return

    for sitting in sittings:
        if not job.is_asked_for(sitting.view.name):
            continue
        sitting.finish()
        _keep_for_films(sitting)
        if not isinstance(sitting.view, Still):
            _write_panels(sitting)
        Sitting.bare.cache_clear()  # a shot takes 70 MB
    if icons.wanted and job.is_asked_for("items", whole=True):
        job.say("icons")
        output = Output("items")
        icons.write(output)
        output.write()
