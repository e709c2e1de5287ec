"""Checks that the examples in art/README.md work as they are."""
from tests.support import WorkshopTest, examples
from workshop import job


class ReadmeTest(WorkshopTest):
    def test_its_examples_can_be_made(self):
        self.data = job.DATA  # a draft doesn't change the game's files
        self.art.mkdir()
        (self.art / "texts").symlink_to(job.ART / "texts")
        for number, example in enumerate(examples()):
            if "portray(" in example:
                continue  # test_people.py makes this example, and checks the people in it
            with self.subTest(example.split("\n")[0]):
                self.write(f"a/example{number}.py", example)
                self.assertEqual(self.make("--draft", f"a/example{number}").stderr, "")
