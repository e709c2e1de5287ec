"""Gives a view new zones, and leaves its finished pictures as they are."""
from xml.etree import ElementTree

from studio.output import Output, folder
from studio.panel import LABELS, Panel
from workshop import documents, job


def write_zones(renderer):
    renderer.survey_zones()
    output, path = Output(renderer.view.name), f"{folder()}/{renderer.view.name}.xml"
    new = Panel(renderer, output).zone_controls()

    document = ElementTree.parse(job.DATA / path).getroot()
    panel, models = document.find(f".//Panel[@name='{renderer.view.name}']"), document.find("Models")
    outlines = {model.get("id") for model in models
                if model.find("Senszone") is not None and model.find(".//Sprite") is None}
    others = {layer.name for layer in renderer.view.layers if layer.kind != "zone"}
    old = [control for control in panel.findall("PanelControl")
           if control.get("name").startswith("zone_") and control.get("mdl_idx") in outlines
           and control.get("name") not in others]
    gone = {control.get("mdl_idx") for control in old}

    # Put the new zones where a complete run would put them. In the panel, only the list of a search (LABELS) comes
    # after the zones. The models of the zones come after those of the other layers, and before those of the effects.
    panel[:] = [each for each in panel if each not in old]
    place = next((index for index, each in enumerate(panel) if each.get("name") == LABELS), len(panel))
    panel[:] = [*panel[:place], *new, *panel[place:]]
    models[:] = [model for model in models if model.get("id") not in gone]
    own = {control.get("mdl_idx") for control in panel.iter("PanelControl")}
    place = max(index for index, model in enumerate(models) if model.get("id") in own) + 1
    models[:] = [*models[:place], *output.models, *models[place:]]
    documents.write(job.out(path), document)
