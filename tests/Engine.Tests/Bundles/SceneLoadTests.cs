/*
 * Loads scenes from a bundle in memory and checks when a load is done, in what order objects come
 * and go, and what a single load does to other loads. The constructor packs three scenes, each
 * with one object whose Recorder notes its life in the static Recorder.Lines. StepUntil runs
 * frames until a load reports Done.
 */
namespace Ironvale.Engine.Tests;

public class SceneLoadTests : EngineTest
{
    public SceneLoadTests() => TestBundle.Open("a", Scene("First"), Scene("Second"), Scene("Third"));

    [Fact]
    public void A_load_is_done_in_the_frame_of_the_first_update()
    {
        SceneLoad load = Scenes.Load("First", additive: true);
        StepUntil(() => load.Done);
        Assert.Equal(["First created", "First enabled", "First started"], Recorder.Lines.Take(3));
        Assert.Equal(1, Recorder.Lines.Count(line => line == "First frame"));
    }

    [Fact]
    public void A_single_load_replaces_all_scenes_and_cancels_additive_loads()
    {
        SceneLoad old = Scenes.Load("First", additive: true);
        StepUntil(() => old.Done);
        SceneLoad dropped = Scenes.Load("Second", additive: true);
        SceneLoad alone = Scenes.Load("Third");
        SceneLoad guest = Scenes.Load("First", additive: true);
        Recorder.Lines.Clear();
        // The guest is asked for after the single load and so is not cancelled by it; once it is
        // done, the loads before it have ended too.
        StepUntil(() => guest.Done);

        Assert.True(alone.Done && dropped.Done && dropped.Scene == null);
        Assert.Equal(["Third", "First"], Scenes.All.Select(scene => scene.Name));
        Assert.Equal("Third", Scenes.Active.Name);
        Assert.True(Recorder.Lines.IndexOf("First destroyed") < Recorder.Lines.IndexOf("Third created"));
    }

    [Fact]
    public void A_missing_scene_ends_without_objects()
    {
        SceneLoad load = Scenes.Load("Nowhere", additive: true);
        StepUntil(() => load.Done);
        Assert.Null(load.Scene);
        Assert.Single(Problems);
    }

    private static (string, string) Scene(string name) =>
        ($"{name}.json", $$"""{ "scene": "{{name}}", "objects": [ { "name": "{{name}}", "components": [ { "type": "Recorder" } ] } ] }""");

    private static void StepUntil(Func<bool> done)
    {
        // The limit of 500 frames turns a stalled load into a failed assertion instead of an
        // endless loop; the sleep leaves time for work outside this thread.
        for (int i = 0; i < 500 && !done(); i++)
        {
            Thread.Sleep(1);
            Host.Step(FRAME);
        }

        Assert.True(done());
    }
}
