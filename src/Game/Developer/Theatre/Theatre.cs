/*
 * Copies the model of each unit that has one into a grid centred on the origin, then adds a floor
 * to fit, a main camera and a StateCycler. The cycler looks the animators up afresh for each
 * state, so the models need not be handed to it.
 */
namespace Ironvale.Game.Developer;

/// <summary>Lines up all units and plays their animator states one after another, in unison.</summary>
internal sealed class Theatre : IDeveloperScene
{
    private const int COLUMNS = 8;
    private const float SPACE = 3.4f;

    public void Open()
    {
        // OfType drops the nulls, so a name without a model leaves no gap in the grid.
        Template[] cast = [.. Cards().Select(card => Resources.Find<Template>(card + "_Model01")).OfType<Template>()];
        // Rounds up, so that a part-filled row counts: 9 models give 16 / 8 = 2 rows.
        int rows = (cast.Length + COLUMNS - 1) / COLUMNS;
        for (int i = 0; i < cast.Length; i++)
        {
            // Columns run from -3.5 * 3.4 = -11.9 to 11.9; i / COLUMNS is a whole row number, as
            // both are ints.
            var place = new Vector3((i % COLUMNS - (COLUMNS - 1) / 2f) * SPACE, 0, (i / COLUMNS - (rows - 1) / 2f) * SPACE);
            World.Copy(cast[i], place, Maths.Euler(0, 190, 0));
        }

        Floor(COLUMNS * SPACE, rows * SPACE);
        SceneObject eye = World.Create("Camera");
        Camera camera = eye.Add<Camera>();
        camera.IsMain = true;
        camera.Background = Color.Parse("4D809E");
        eye.Add<StageCamera>().Distance = 40;
        World.Create("StateCycler").Add<StateCycler>();
    }

    /// <summary>Each unit has its own bundle.</summary>
    private static IEnumerable<string> Cards()
    {
        string folder = Path.Combine(Resources.Folder, AssetBundleUtil.GetPackedPath(BraskABM.ABM_NAME), "soldier");
        return Directory.EnumerateFiles(folder).Select(file => Path.GetFileName(file)!).Order(StringComparer.Ordinal);
    }

    private static void Floor(float width, float depth)
    {
        var built = new MeshBuilder { PaintHeight = 0 };
        built.Prism(Outline.Rectangle(width + 4, depth + 4, .5f), -.3f, -.02f, .1f, ModelMaths.Hex(0xD8B67C));
        World.Create("Floor").Add<SkinnedRenderer>().Model = ModelBaker.Bake("Floor", built, ModelFacing.Backward);
    }
}
