"""Builds the section "hidden": pictures that players rub clean, where a task's scene says "> scratch"."""
from ..jsonfile import OBJECT, TEXT
from ..story.source import Stage


def _moments(story):
    return {task.name: task for task in story.tasks for lines in task.scenes.values() for line in lines
            if isinstance(line, Stage) and line.verb == "scratch"}


def build(episode, section):
    tasks = _moments(episode.story)
    episode.file.check(section, dict.fromkeys(tasks, OBJECT), "hidden", required=tasks)
    for name, picture in section.items():
        episode.file.check(picture, {"cover": TEXT}, "hidden", name, required=("cover",))
    if tasks:
        episode.children.append({
            "name": "hidden",
            "components": {"ScratchTemplateGenerator": {"TemplateDatas": [
                {"TaskID": task.id, "Template": f"#hidden-{name}"} for name, task in tasks.items()]}},
            "children": [{"name": f"hidden-{name}", "from": "mansion/hidden-picture", "active": False,
                          "picture": episode.picture(f"hidden/{name}"), "cover": picture["cover"]} for name, picture in section.items()]})
