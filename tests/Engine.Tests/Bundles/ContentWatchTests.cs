/*
 * Checks that content loaded before a change takes on the new version while ContentWatch runs.
 * Pack writes a bundle and a state.json with a chosen time into Resources.Folder; the test loads
 * the first version, lets the watch run a frame, writes the second and steps again.
 * Resources.Folder is static, so its old value is put back at the end.
 */
namespace Ironvale.Engine.Tests;

public sealed class ContentWatchTests : EngineTest
{
    [Fact]
    public void A_referenced_template_instantiates_its_reloaded_version()
    {
        string usual = Resources.Folder;
        Resources.Folder = Directory.CreateTempSubdirectory().FullName;
        Pack(1, DateTime.UnixEpoch);
        AssetBundle bundle = AssetBundle.Open(Path.Combine(Resources.Folder, "a"))!;
        var template = bundle.Load<Template>("Box")!;
        var asset = bundle.Load<SpecimenAsset>("Facts")!;
        World.Create("Watch").Add<ContentWatch>();
        Host.Step(FRAME);

        Pack(2, DateTime.UnixEpoch.AddDays(1));
        Host.Step(1);
        // Both checks use the objects loaded from version 1: the old template makes new copies,
        // and the asset is updated in place.
        Assert.Equal(2, World.Copy(template).Get<Specimen>()!.Whole);
        Assert.Equal(2, asset.Value);
        Directory.Delete(Resources.Folder, recursive: true);
        Resources.Folder = usual;
    }

    private static void Pack(int value, DateTime time)
    {
        SafeFile.Write(Path.Combine(Resources.Folder, "a"), TestBundle.Pack("a",
            ("Box.json", $$"""{ "template": "Box", "components": [ { "type": "Specimen", "Whole": {{value}} } ] }"""),
            ("Facts.json", $$"""{ "asset": "SpecimenAsset", "Value": {{value}} }""")));
        string mark = Path.Combine(Resources.Folder, "state.json");
        File.WriteAllText(mark, "{}");
        // Set by hand, as two writes in quick succession might carry the same time.
        File.SetLastWriteTimeUtc(mark, time);
    }
}
