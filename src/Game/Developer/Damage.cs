/*
 * Lays out one block of buildings for each side, with a row for each kind and a column for each
 * step of damage. Open prepares the stage, then Show works out the positions and Place fills them.
 * Other scenes can call Prepare alone for the same light, floor and camera.
 */
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Shows buildings of both sides in all steps of damage, from intact at the left to ruined at the right.</summary>
internal sealed class Damage : IDeveloperScene
{
    private static readonly (string Card, int Cells)[] s_Buildings =
    [
        ("Build_HQ", 6), ("Build_OilStor", 4), ("Build_MetalStor", 4), ("Def_Cannon", 3), ("Def_Barracks", 3), ("Def_MGTurret", 2), ("Def_Lamp", 2),
        ("Def_Mortar", 2), ("Def_Lookout", 2),
    ];

    public void Open()
    {
        Prepare(distance: 50);
        Show("B", -18);
        Show("S", 18);
    }

    /// <summary>Creates sun, floor and camera.</summary>
    internal static void Prepare(float distance)
    {
        IslandData island = IslandData.Load("ironvale");
        Daylight.Shine(island.Light, island.Sea);
        World.Create("Sun").Add<Sun>();
        Floor();
        SceneObject eye = World.Create("Camera");
        Camera camera = eye.Add<Camera>();
        camera.IsMain = camera.SeesTrimmed = true;
        camera.Background = Color.Parse("4D809E");
        eye.Add<StageCamera>().Distance = distance;
    }

    private static void Show(string side, float x)
    {
        float z = 16;
        foreach ((string card, int cells) in s_Buildings)
        {
            // Half the depth before and half after placing, each with a margin of .5, leave a gap
            // of 1 between rows of any size. From 16, the 6 cells of the first row centre it on
            // 12.5 and end it at 9; the next, with 4 cells, stands at 6.5.
            z -= cells / 2f + .5f;
            for (int step = 0; step <= DamagedModels.STEPS + 1; step++)
                Place($"{side}{card}_Model05", step, cells, new Vector3(x + (step - 2) * (cells + .6f), 0, z));
            z -= cells / 2f + .5f;
        }
    }

    private static void Place(string name, int step, int cells, Vector3 place)
    {
        Template template = Resources.Find<Template>(name)!;
        // The column after the last step shows rubble. Its template is chosen by side and cells,
        // as in Rubble_Ironvale_6_Model01, so a size in s_Buildings needs a rubble template to
        // match. The ruin is made from the template's model, as no building is placed here.
        if (step > DamagedModels.STEPS)
        {
            string side = name[0] == 'B' ? "Ironvale" : "Skarn";
            SceneObject rubble = World.Copy(Resources.Find<Template>($"Rubble_{side}_{cells}_Model01")!, place, Quaternion.Identity);
            DamagedModels.AddRuin(rubble, template.Get<SkinnedRenderer>()!.Model!);
            return;
        }

        var body = World.Copy(template, place, Quaternion.Identity).Get<SkinnedRenderer>()!;
        body.Model = DamagedModels.Get(body.Model!, step);
    }

    private static void Floor()
    {
        var built = new MeshBuilder { PaintHeight = 0 };
        built.Prism(Outline.Rectangle(76, 60, .5f), -.3f, -.02f, .1f, ModelMaths.Hex(0x91AA58));
        World.Create("Floor").Add<SkinnedRenderer>().Model = ModelBaker.Bake("Floor", built, ModelFacing.Backward);
    }
}
