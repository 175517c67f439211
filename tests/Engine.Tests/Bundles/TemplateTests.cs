/*
 * Loads templates from JSON bundles and checks the objects made from them: the values read,
 * references after copying, overrides of a base, and error messages. A test that uses Make opens
 * its bundle into m_Bundle first, as Make loads the named template from there and returns the
 * Specimen on the copy's root. BASE is the machine that several tests share, with an Arm and a
 * Hand below it.
 */
namespace Ironvale.Engine.Tests;

public class TemplateTests : EngineTest
{
    private const string BASE = """
        { "template": "Machine", // comments are allowed
          "components": [ { "type": "Specimen", "Whole": 3, "Share": 0.5, "Text": "a", "Flags": ["Red", "Blue"], "Place": [1, 2, 3],
            "Tint": "#FF000080", "Way": "linear", "Numbers": [1, 2], "m_Hidden": 9, "Counts": { "x": 1 },
            "Parts": [ { "type": "Specimen.Wheel", "Size": 4, "Spinning": true } ],
            "Child": "@Arm/Hand", "Other": "@Arm", "Model": "Machine", "Asset": "Numbers",
            "Clicked": [ { "on": "@/:Specimen", "call": "Press", "with": 5 }, { "on": "@Arm", "call": "Press", "with": 2 },
              { "on": "@Arm", "call": "set_Active", "with": false } ] } ],
          "children": [ { "name": "Arm", "pos": [0, 1, 0], "components": [ { "type": "Specimen", "Whole": 1 } ],
            "children": [ { "name": "Hand", "active": false } ] } ] }
        """;

    private AssetBundle? m_Bundle;

    [Fact]
    public void Every_type_of_value_is_read()
    {
        m_Bundle = TestBundle.Open("a", ("Machine.json", BASE), ("Numbers.json", """{ "asset": "SpecimenAsset", "Value": 8, "Owner": "Machine" }"""));
        Specimen made = Make("Machine");

        Assert.Equal((3, .5f, "a", 9), (made.Whole, made.Share, made.Text, made.Hidden));
        Assert.Equal(Specimen.Marks.Red | Specimen.Marks.Blue, made.Flags);
        Assert.Equal(new Vector3(1, 2, 3), made.Place);
        Assert.Equal(1, made.Tint.R);
        Assert.Equal(.25f, made.Way!.Evaluate(.25f), .001f);
        Assert.Equal([1, 2], made.Numbers);
        Assert.Equal(1, made.Counts["x"]);
        Assert.True(Assert.IsType<Specimen.Wheel>(Assert.Single(made.Parts)) is { Size: 4, Spinning: true });
        Assert.Equal(8, made.Asset!.Value);
        Assert.Equal("Machine", made.Asset.Owner!.Name);
        // Machine and Numbers refer to each other; both ends must meet in one Template object.
        Assert.Same(made.Model, made.Asset.Owner);
        Assert.Empty(Problems);
    }

    [Fact]
    public void UI_objects_get_a_RectTransform()
    {
        m_Bundle = TestBundle.Open(
            "a", ("Note.json", """{ "template": "Note", "children": [ { "name": "Line", "components": [ { "type": "Text", "Value": "a" } ] } ] }"""));
        SceneObject made = World.Copy(Resources.Find<Template>("Note")!);
        // The JSON does not ask for it; the Text component is what makes Line a UI object.
        Assert.IsType<RectTransform>(made.Transform.Child(0));
        Assert.Empty(Problems);
    }

    [Fact]
    public void References_and_bound_calls_are_remapped_to_the_copy()
    {
        m_Bundle = TestBundle.Open("a", ("Machine.json", BASE), ("Numbers.json", """{ "asset": "SpecimenAsset" }"""));
        Specimen first = Make("Machine"), second = Make("Machine");
        // Differs from the initial 7, so the copy shows whether the value was carried over.
        second.Measured = 1;
        Specimen copy = World.Copy(second);

        Assert.Same(first.Object, first.Child!.Transform.Root.Object);
        Assert.Same(copy.Object, copy.Other!.Transform.Root.Object);
        Assert.Same(first.Asset, copy.Asset);
        Assert.NotSame(second.Parts[0], copy.Parts[0]);
        Assert.Equal(7, copy.Measured);
        copy.Clicked.Raise();
        // The copy's root gets 5 and its Arm 2; the two earlier machines stay at 0, so the calls
        // were bound anew.
        Assert.Equal((5, 2, 0, 0), (copy.Pressed, copy.Other.Pressed, first.Pressed, second.Pressed));
        Assert.False(copy.Other.Object.Active);
    }

    [Fact]
    public void A_template_overrides_its_base()
    {
        m_Bundle = TestBundle.Open("a",
            ("Machine.json", BASE),
            ("Numbers.json", """{ "asset": "SpecimenAsset" }"""),
            ("Better.json", """
                { "template": "Better", "base": "Machine",
                  "set": { "Arm:Specimen.Whole": 20, "/:Specimen.Parts.0.Size": 5, "Arm/Hand:active": true },
                  "add": [ { "to": "Arm", "name": "Claw" }, { "template": "Machine", "name": "Rider" } ],
                  "remove": [ "Arm/Hand" ] }
                """));
        Specimen made = Make("Better");

        // Other is the Specimen on Arm, changed from 1 to 20; the part's size goes from 4 to 5.
        Assert.Equal((20, 5), (made.Other!.Whole, made.Parts[0].Size));
        Assert.NotNull(made.Transform.Find("Arm/Claw"));
        // The removal counts only for Better's own Arm/Hand; the machine added as Rider keeps its
        // hand.
        Assert.NotNull(made.Transform.Find("Rider/Arm/Hand"));
        Assert.Null(made.Transform.Find("Arm/Hand"));
    }

    [Theory]
    [InlineData("\"components\": [ { \"type\": \"Specimen\",\n \"Wohle\": 3 } ]", "3: Specimen has no authored field \"Wohle\"")]
    [InlineData("\"components\": [\n { \"type\": \"Specimne\" } ]", "3: There is no component class \"Specimne\"")]
    [InlineData("\"components\": [ { \"type\": \"Specimen\", \"Other\": \"@Leg\" } ]", "2: There is no object \"Leg\"")]
    [InlineData("\"components\": [ { \"type\": \"Specimen\", \"Whole\": 1.5 } ]", "2: Write a number here that fits Int32")]
    [InlineData("\"components\": [ { \"type\": \"Specimen\", \"Clicked\": [ { \"on\": \"@/\", \"call\": \"Pres\" } ] } ]", "no public method \"Pres\"")]
    public void Errors_are_reported_with_their_line(string text, string problem)
    {
        m_Bundle = TestBundle.Open("a", ("Faulty.json", $"{{ \"template\": \"Faulty\",\n{text} }}"));
        m_Bundle.Load<Template>("Faulty");
        Assert.Contains(problem, Assert.Single(Problems));
    }

    private Specimen Make(string name) => World.Copy(m_Bundle!.Load<Template>(name)!).Get<Specimen>()!;
}
