using Ironvale.Game;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Shared building conventions: a few looks by level, each with more parts than the last, and weapon joints with the same names for both
/// factions, so that they share animations.
/// </summary>
public static class BuildingLooks
{
    /// <summary>Idle weapons point to the left of the camera, where their silhouette is clearest.</summary>
    public const float WATCH = -72;

    /// <summary>It doesn't glow, or a building without power would turn it red.</summary>
    public static readonly Vector3 Foam = Hex(0xF2FDFF);

    /// <summary>
    /// The levels at which a building of so many levels gets its next look. The first upgrade always shows; later looks come at growing
    /// distances.
    /// </summary>
    private static readonly Dictionary<int, int[]> s_Steps = new() { [20] = [1, 2, 5, 12, 21], [10] = [1, 2, 5, 8, 11], [1] = [1, 2] };

    /// <summary>A headquarters grows with every level.</summary>
    private static readonly int[] s_HeadquartersSteps = [.. Enumerable.Range(1, 21)];

    /// <param name="build">Receives the look to build, 1 to 4; a building of one level has only the first.</param>
    /// <param name="sign">See <see cref="Headquarters"/>.</param>
    public static IEnumerable<ModelRecipe> Building(
        string card, int levels, Action<MeshBuilder, int> build, Action<MeshBuilder, int>? sign = null) => Building(card, s_Steps[levels], build, sign);

    /// <param name="build">Receives the level to build, 1 to 20.</param>
    /// <param name="sign">Adds the mast by which it is found from afar. Fires and the hit box end below it.</param>
    public static IEnumerable<ModelRecipe> Headquarters(string card, Action<MeshBuilder, int> build, Action<MeshBuilder, int> sign) =>
        Building(card, s_HeadquartersSteps, build, sign);

    private static IEnumerable<ModelRecipe> Building(string card, int[] steps, Action<MeshBuilder, int> build, Action<MeshBuilder, int>? sign)
    {
        for (int look = 1; look < steps.Length; look++)
        {
            int from = steps[look - 1], until = steps[look], shown = look;
            yield return new ModelRecipe(Name(card, from), m => Build(m, KindColours.Of(card), shown, build, sign))
            {
                Aliases = [.. Enumerable.Range(from + 1, until - from - 1).Select(level => Name(card, level))],
                Animator = card,
                Facing = ModelFacing.Backward,
                NeverTurns = true,
            };
        }
    }

    /// <summary>A decoration with a single look.</summary>
    public static ModelRecipe Dressing(string name, Action<MeshBuilder> build) =>
        new($"{name}_Model01", m => Weathering.Build(m, build)) { Facing = ModelFacing.Backward, NeverTurns = true };

    /// <summary>A wall piece that rises out of the ground, in any orientation.</summary>
    public static ModelRecipe WallSegment(string card, Action<MeshBuilder> build) =>
        new($"{card}_Model01", m => Weathering.Build(m, build)) { Animator = card };

    /// <summary>The boom over a gap in a wall, in any orientation.</summary>
    public static ModelRecipe WallGate(string name, Action<MeshBuilder> build) => new($"{name}_Model01", m => Weathering.Build(m, build));

    private static void Build(MeshBuilder m, KindColours colours, int look, Action<MeshBuilder, int> build, Action<MeshBuilder, int>? sign)
    {
        Weathering.Build(m, built => build(built, look), colours);
        float top = m.Corners.Max(c => c.Position.Y);
        m.Locator("loc_hit01", V(0, top * .45f, 0));
        m.Locator("loc_top01", V(0, top, 0));
        for (int i = 0; i < 3; i++)
            m.Locator($"loc_damage{i + 1:00}", HighestTowards(m, Around(i * 120 + 75, 1)));
        sign?.Invoke(m, look);
    }

    /// <summary>
    /// The mast of a headquarters: a lamp over a flag that no other building has. In the corner behind the house, it rises above all roofs on the
    /// screen, and the flag flies to the right there.
    /// </summary>
    /// <param name="corner">Metres to the east and north from the middle of the building.</param>
    /// <param name="emblem">Draws on the cloth, facing +z, around the origin and up to .5 m high.</param>
    public static void Standard(MeshBuilder m, float corner, float height, Vector3 cloth, Vector3 border, Action emblem)
    {
        const float LENGTH = 2.7f, DROP = 1.7f, BORDER = .2f, BEND = .14f, SWAY = 1.6f;
        using (m.At(corner, 0, -corner, -45))
        {
            m.Rod(V(0, 0, 0), V(0, height, 0), .085f, border, 6, .06f);
            using (m.Glowing(1))
                m.Ball(V(0, height + .12f, 0), .19f, Palette.Warm, 8, 5);

            int from = m.Corners.Count;
            float top = height - .12f;
            using MeshBuilder.Scope flying = m.Joint(FurlingFlag.JOINT, V(0, top, 0));
            (float X, float Z)[] folds = [(.06f, 0), (LENGTH * .2f, BEND), (LENGTH * .8f, -BEND), (LENGTH, 0)];
            for (int i = 1; i < folds.Length; i++)
            {
                Stripe(i, top - BORDER, top, border);
                Stripe(i, top - DROP + BORDER, top - BORDER, cloth);
                Stripe(i, top - DROP, top - DROP + BORDER, border);
            }

            using (m.At(LENGTH / 2, top - DROP / 2, .05f, MathF.Atan2(2 * BEND, LENGTH * .6f) * 180 / MathF.PI))
                emblem();
            m.SwayFrom(from, p => V(p.X - corner, p.Z + corner).Length() * SWAY);

            void Stripe(int fold, float low, float high, Vector3 colour)
            {
                ((float x0, float z0), (float x1, float z1)) = (folds[fold - 1], folds[fold]);
                m.Sheet(V(x0, low, z0), V(x1, low, z1), V(x1, high, z1), V(x0, high, z0), colour);
            }
        }
    }

    /// <summary>The highest point on one side of the building, where fires break out when it is damaged.</summary>
    private static Vector3 HighestTowards(MeshBuilder m, Vector3 side) =>
        m.Corners.Select(c => c.Position).Where(p => Vector3.Dot(p, side) > V(p.X, p.Z).Length() * .5f).DefaultIfEmpty(side * .3f).MaxBy(p => p.Y);

    private static string Name(string card, int level) => $"{card}_Model{level:00}";

    /// <summary>The part of a weapon that rotates to track its target.</summary>
    public static MeshBuilder.Scope Turret(MeshBuilder m) => m.Joint("bn_turret01");

    /// <summary>The part that elevates and recoils.</summary>
    public static MeshBuilder.Scope Barrel(MeshBuilder m, Vector3 pivot) => m.Joint("bn_barrel01", pivot);

    /// <summary>One third of a store's contents; the game scales it to zero while the store holds less.</summary>
    public static MeshBuilder.Scope Filled(MeshBuilder m, int third, Vector3 foot) => m.Joint($"bn_fill{third:00}", foot);

    /// <summary>Where smoke or steam is emitted; a building may have several.</summary>
    public static void SmokeSpot(MeshBuilder m, Vector3 place) =>
        m.Locator($"loc_smoke{m.Joints.Count(j => j.Name.StartsWith("loc_smoke", StringComparison.Ordinal)) + 1:00}", place);

    /// <summary>Where guards step out of a door, and their four posts in a row along the wall around <paramref name="middle"/>.</summary>
    public static void GuardPosts(MeshBuilder m, Vector3 exit, Vector3 middle)
    {
        m.Locator("loc_exit01", exit);
        for (int i = 0; i < 4; i++)
            m.Locator($"loc_guard{i + 1:00}", middle + V(i - 1.5f, 0, 0));
    }

    /// <summary>The end of a barrel; its +z is the direction of the shot.</summary>
    public static void Muzzle(MeshBuilder m, Vector3 from, Vector3 end, int number = 1)
    {
        using (m.At(TurnX(-90) * Aim(from, end)))
            m.Locator($"loc_muzzle{number:00}", V(0, 0, Vector3.Distance(from, end)));
    }

    /// <summary>Where the waves break at a pile.</summary>
    public static void Surf(MeshBuilder m, Vector3 place, float radius) => m.Drum(place.X, place.Y, place.Z, radius, .03f, Foam, 7, 0, closed: true);
}
