"""What art/README.md shows can be copied."""
from tests.support import WorkshopTest, examples
from workshop import job


class ReadmeTest(WorkshopTest):
    def test_its_examples_can_be_made(self):
        self.data = job.DATA  # a draft leaves it alone
        self.art.mkdir()
        (self.art / "texts").symlink_to(job.ART / "texts")
        for number, example in enumerate(examples()):
            if "portray(" in example:
                continue  # test_people.py makes it, and looks at who is there
            with self.subTest(example.split("\n")[0]):
                self.write(f"a/example{number}.py", example)
                self.assertEqual(self.make("--draft", f"a/example{number}").stderr, "")
