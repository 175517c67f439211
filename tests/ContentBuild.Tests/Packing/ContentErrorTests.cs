/*
 * Breaks small content files on purpose and checks where the mistake is reported. xUnit makes a
 * new instance for each case, so each has a temporary folder of its own, which the constructor
 * fills and Dispose deletes. A case then replaces or adds files and runs the readers, the problem
 * locator or the search for composed images on that folder.
 */
using Ironvale.ContentBuild.Checks;
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Motion;
using Ironvale.ContentBuild.Packing;
using Ironvale.ContentBuild.Images;
using Ironvale.ContentBuild.Sound;
using Ironvale.Engine;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Every mistake in a content file is reported with its file and line.</summary>
public sealed class ContentErrorTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// These files refer to each other: the tug needs the kind "boat", whose Idle state needs the
    /// clip "sail". A case can therefore break one link by writing a single file.
    /// </summary>
    public ContentErrorTests()
    {
        Write("clips/sail.json", """{ "clip": "sail", "length": 1 }""");
        Write("animators/boats.json", """{ "kind": "boat", "states": { "Idle": "sail" } }""");
        Write("animators/tugs.json", """{ "animators": { "Sea_Tug": { "kind": "boat" } } }""");
        Write("sounds/mixer.json", """{ "buses": [ { "name": "units" } ] }""");
        Directory.CreateDirectory(Path.Combine(m_Folder, "pictures/icons"));
        Write("pictures/composed.json", """{ "icons": {}, "pictures": {} }""");
    }

    [Theory]
    [InlineData("clips/sail.json", "null", 1)]
    [InlineData("clips/sail.json", "{ \"clip\": \"sail\",\n \"length\": \"long\" }", 2)]
    [InlineData("clips/sail.json", "{ \"clip\": \"sail\", \"length\": 1,\n \"hits\": [1.5] }", 2)]
    [InlineData("clips/sail.json", "{ \"clip\": \"sail\", \"length\": 1, \"joints\": { \"bn_hull01\": {\n \"trun\": [] } } }", 2)]
    [InlineData("animators/boats.json", "{ \"kind\": \"boat\", \"states\": {\n \"Idle\": \"sial\" } }", 2)]
    [InlineData("animators/boats.json", "{ \"kind\": \"boat\", \"like\": \"boat\", \"states\": {} }", 1)]
    [InlineData("animators/tenders.json", "{ \"kind\": \"boat\", \"states\": {} }", 1)]
    [InlineData("animators/tugs.json", "{ \"animators\": { \"Sea_Tug\": { \"kind\": \"boat\",\n \"onHitt\": { \"Idle\": \"horn\" } } } }", 2)]
    [InlineData("animators/tugs.json", "{ \"animators\": { \"Sea_Tug\": { \"kind\": \"boat\", \"onHit\": { \"Idel\": \"horn\" } } } }", 0)]
    [InlineData("sounds/units.json", "{ \"bus\": \"unitz\", \"sounds\": { \"horn\": {} } }", 1)]
    [InlineData("sounds/units.json", "{ \"bus\": \"units\", \"sounds\": {\n \"horn\": { \"levl\": 3 } } }", 2)]
    [InlineData("pictures/composed.json", "{ \"icons\": {}\n \"pictures\": {} }", 2)]
    public void An_error_is_reported_with_file_and_line(string file, string text, int line)
    {
        Write(file, text);
        // The readers run one after the other and the first exception ends them, so the rest of
        // the folder has to be free of mistakes.
        ContentException error = Assert.Throws<ContentException>(ReadAll);
        Assert.Equal((file, line), (error.File, error.Line));
    }

    [Theory]
    [InlineData("units/ironvale/Troop_Tar.json (Troop_Tar_Attack)", "", 2, "units/ironvale/Troop_Tar.json(2)")]
    [InlineData("units/ironvale/Troop_New.json", "", 1, "units/ironvale/Troop_New.json(1)")]
    [InlineData("Troop_Tar_Battle01", "", 0, "units/ironvale/Troop_Tar.json(1)")]
    [InlineData("UnitData", "Troop_Cook03", 0, "data/cards/soldiers.csv(3)")]
    [InlineData("en", "Text_Troop_New", 0, "texts/en.csv(2)")]
    [InlineData("numbers", "Sp_Soup", 0, "data/cards/numbers.csv(3)", "Rnage")]
    [InlineData("animators", "Sea_Tugboat", 0, "animators/tugs.json(1)")]
    public void A_problem_leads_to_the_file_and_line_to_edit(string source, string row, int line, string place, string column = "")
    {
        Write("units/ironvale/Troop_Tar.json", "{ \"like\": \"Troop\" }");
        Write("data/cards/soldiers.csv", "Name,Faction\nTroop_Tar,Brask\nTroop_Cook,Brask");
        Write("data/cards/numbers.csv", "Owner,Column\nSp_Soup,Heal\nSp_Soup,Rnage");
        Write("texts/en.csv", "key,text\nText_Troop_Tar,Tar\nText_UI_Yes,Yes");
        string described = new ProblemLocator(m_Folder).Describe(new Problem(source, row, column, "is wrong") { Line = line }, "error");
        // GetFullPath turns the slashes into those of the platform, and the line in brackets
        // passes through as part of the name. The wording after "error: " is left open.
        Assert.StartsWith($"{Path.GetFullPath(Path.Combine(m_Folder, place))}: error: ", described, StringComparison.Ordinal);
    }

    [Fact]
    public void An_image_is_rebuilt_only_when_one_of_its_drawings_has_changed()
    {
        Write("pictures/composed.json", """{ "icons": {}, "pictures": { "sprites/items": { "Coal": "plain Sack 3", "Rope": "plain Knot" } } }""");
        string[] before = Versions();
        // Only Rope is drawn from Knot, so Coal at index 0 must keep its version while Rope at
        // index 1 gets a new one.
        Write("pictures/icons/Knot.svg", "<svg/>");
        string[] after = Versions();
        Assert.Equal(before[0], after[0]);
        Assert.NotEqual(before[1], after[1]);
    }

    public void Dispose() => Directory.Delete(m_Folder, recursive: true);

    /// <summary>
    /// Versions are compared by position, so this relies on Find returning Coal and Rope first, in
    /// the order of composed.json.
    /// </summary>
    private string[] Versions() => [.. new ComposedImages().Find(m_Folder, m_Folder).Take(2).Select(file => file.Version)];

    private void ReadAll()
    {
        // Counting runs through the results, so that mistakes which only show while they are
        // enumerated are thrown here too.
        _ = new MotionAssets().Find(m_Folder, m_Folder).Count();
        _ = new ComposedImages().Find(m_Folder, m_Folder).Count();
        SoundBankBuilder.Names(Path.Combine(m_Folder, "sounds"));
    }

    /// <summary>
    /// The tests rely on this to create missing folders and to replace what the constructor wrote.
    /// </summary>
    private void Write(string file, string text) => SafeFile.Write(Path.Combine(m_Folder, file), text);
}
