"""Makes all views of a set (a 3D scene). Call `shoot()` at the end of the set's script."""
from studio import icons
from studio.camera import Camera
from studio.effects import EffectPanel
from studio.output import Output
from studio.panel import Panel
from studio.rezone import write_zones
from studio.view_renderer import ViewRenderer
from studio.views import Board, Scene, Still
from workshop import job, stills


def _keep_for_films(renderer):
    view = renderer.view
    if not isinstance(view, Board) and not job.NAME.startswith("samples/"):
        stills.keep_depth(view.name, view.camera.distance(renderer.without_sprites(None).raw["position"]))
    if isinstance(view, Still):
        if view.camera.part != Camera.part:
            stills.keep_part(view.camera.part, view.name)
        for state in [None, *(layer for layer in view.layers if layer.kind == "state")]:
            stills.keep(renderer.composed(state), view.name, state and state.name)


def _write_panels(renderer):
    output = Output(renderer.view.name)
    panel = Panel(renderer, output)
    panel.write()
    for name, (seconds, plays) in renderer.view.effects.items():
        EffectPanel(name, seconds, panel).write(plays)
    output.write()


def shoot():
    renderers = [ViewRenderer(view) for view in Scene.all]
    for renderer in renderers:
        renderer.check()
    job.say("the set is built")
    if job.DRAFT:
        for renderer in renderers:
            if job.is_asked_for(renderer.view.name):
                renderer.draft(None)
            for layer in renderer.view.layers:
                if layer.kind == "state" and job.ONLY and job.is_asked_for(layer.name, whole=True):
                    renderer.draft(layer)
        return

    if job.ONLY_ZONES:
        for renderer in renderers:
            if not isinstance(renderer.view, Still):
                write_zones(renderer)
            ViewRenderer.without_sprites.cache_clear()
        return

    for renderer in renderers:
        if not job.is_asked_for(renderer.view.name):
            continue
        renderer.finish()
        _keep_for_films(renderer)
        if not isinstance(renderer.view, Still):
            _write_panels(renderer)
        ViewRenderer.without_sprites.cache_clear()  # frees the view's shots, which take 70 MB each
    if icons.wanted and job.is_asked_for("items", whole=True):
        job.say("icons")
        output = Output("items")
        icons.write(output)
        output.write()
