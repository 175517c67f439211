using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// What all buildings have in common: four looks on their way up, each with more parts than the one before,
/// and weapons whose joints have the same names on both sides, so that twins share their animations.
/// </summary>
public static class BuildingLooks
{
    /// <summary>Idle weapons look to the left of the camera, where their outline is clearest.</summary>
    public const float WATCH = -72;

    /// <summary>The levels at which a building of twenty or of ten levels gets its next look.</summary>
    private static readonly int[] s_Twenty = [1, 4, 9, 15, 21], s_Ten = [1, 3, 5, 8, 11];

    /// <param name="build">Gets the look to build, 1 to 4.</param>
    public static IEnumerable<ModelRecipe> Building(string card, int levels, Action<MeshBuilder, int> build)
    {
        int[] steps = levels == 10 ? s_Ten : s_Twenty;
        for (int look = 1; look <= 4; look++)
        {
            int from = steps[look - 1], until = steps[look], shown = look;
            yield return new ModelRecipe(Name(card, from), m => Build(m, shown, build))
            {
                Aliases = [.. Enumerable.Range(from + 1, until - from - 1).Select(level => Name(card, level))],
                Animator = card,
                Facing = ModelFacing.Backward,
                NeverTurns = true,
            };
        }
    }

    /// <summary>Something that stands there in one look only.</summary>
    public static ModelRecipe Dressing(string name, Action<MeshBuilder> build) =>
        new($"{name}_Model01", build) { Facing = ModelFacing.Backward, NeverTurns = true };

    /// <summary>Rises out of the ground, along any of its sides.</summary>
    public static ModelRecipe WallSegment(string card, Action<MeshBuilder> build) => new($"{card}_Model01", build) { Animator = card };

    private static void Build(MeshBuilder m, int look, Action<MeshBuilder, int> build)
    {
        build(m, look);
        float top = m.Corners.Max(c => c.Position.Y);
        m.Locator("loc_hit01", V(0, top * .45f, 0));
        m.Locator("loc_top01", V(0, top, 0));
        for (int i = 0; i < 3; i++)
            m.Locator($"loc_damage{i + 1:00}", HighestTowards(m, Around(i * 120 + 75, 1)));
    }

    /// <summary>Fires of a damaged building break out where it is highest, on each side of it.</summary>
    private static Vector3 HighestTowards(MeshBuilder m, Vector3 side) =>
        m.Corners.Select(c => c.Position).Where(p => Vector3.Dot(p, side) > V(p.X, p.Z).Length() * .5f).DefaultIfEmpty(side * .3f).MaxBy(p => p.Y);

    private static string Name(string card, int level) => $"{card}_Model{level:00}";

    /// <summary>The part of a weapon that turns after its target, seen from its own place.</summary>
    public static MeshBuilder.Scope Turret(MeshBuilder m) => m.Joint("bn_turret01");

    /// <summary>The part that is raised and recoils.</summary>
    public static MeshBuilder.Scope Barrel(MeshBuilder m, Vector3 pivot) => m.Joint("bn_barrel01", pivot);

    /// <summary>A third of what a store holds; the game shrinks it to nothing while the store is emptier than that.</summary>
    public static MeshBuilder.Scope Filled(MeshBuilder m, int third, Vector3 foot) => m.Joint($"bn_fill{third:00}", foot);

    /// <summary>Where smoke or steam comes out; a house may have several.</summary>
    public static void SmokeSpot(MeshBuilder m, Vector3 place) =>
        m.Locator($"loc_smoke{m.Joints.Count(j => j.Name.StartsWith("loc_smoke", StringComparison.Ordinal)) + 1:00}", place);

    /// <summary>The end of a barrel; its +z points the way of the shot.</summary>
    public static void Muzzle(MeshBuilder m, Vector3 from, Vector3 end, int number = 1)
    {
        using (m.At(TurnX(-90) * Aim(from, end)))
            m.Locator($"loc_muzzle{number:00}", V(0, 0, Vector3.Distance(from, end)));
    }
}
