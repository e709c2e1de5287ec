"""What art/README.md shows can be copied."""
import re

from tests.support import WorkshopTest
from workshop import job


class ReadmeTest(WorkshopTest):
    def test_its_examples_can_be_made(self):
        self.data = job.DATA  # a draft leaves it alone
        self.art.mkdir()
        (self.art / "texts").symlink_to(job.ART / "texts")
        examples = re.findall(r"```python\n(.*?)```", (job.ART / "README.md").read_text("utf-8"), re.DOTALL)
        for number, example in enumerate(examples):
            with self.subTest(example.split("\n")[0]):
                self.write(f"a/example{number}.py", example)
                self.assertEqual(self.make("--draft", f"a/example{number}").stderr, "")
