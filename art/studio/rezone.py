"""Gives a view new zones, and leaves its finished pictures as they are."""
from xml.etree import ElementTree

from studio.output import Output, folder
from studio.panel import Panel
from workshop import documents, job


def write_zones(sitting):
    sitting.survey_zones()
    output, path = Output(sitting.view.name), f"{folder()}/{sitting.view.name}.xml"
    new = Panel(sitting, output).zone_controls()

    document = ElementTree.parse(job.DATA / path).getroot()
    panel, models = document.find(f".//Panel[@name='{sitting.view.name}']"), document.find("Models")
    outlines = {model.get("id"): model for model in models
                if model.find("Senszone") is not None and model.find(".//Sprite") is None}
    old = [control for control in panel.findall("PanelControl")
           if control.get("name").startswith("zone_") and control.get("mdl_idx") in outlines]
    controls = [each for each in panel if each not in old]
    place = list(panel).index(old[0]) if old else len(controls)
    panel[:] = [*controls[:place], *new, *controls[place:]]
    models[:] = [model for model in models if all(model.get("id") != each.get("mdl_idx") for each in old)]
    models.extend(output.models)
    documents.write(job.out(path), document)
