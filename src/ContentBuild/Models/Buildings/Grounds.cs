using Ironvale.Game;
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Foundations and ruins for each footprint and faction: <c>Skirt_Ironvale_3_Model01</c> on land, <c>Platform_…</c> on water, and
/// <c>PlatformWreck_…</c> and <c>Rubble_…</c> after destruction.
/// </summary>
internal sealed class Grounds : IModelSource
{
    /// <summary>The height of the plinth under buildings on land.</summary>
    private const float SKIRT_HEIGHT = .2f;

    /// <summary>How far it reaches into the ground, which may fall away towards a pond or a beach.</summary>
    private const float SKIRT_FOOT = 1.3f;

    /// <summary>Buildings at sea stay level with the land, on piles that end under the water.</summary>
    private const float PILE_FOOT = HeightManager.WATER_HEIGHT - .7f;

    private const int LARGEST = 6, KINDS_OF_RUBBLE = 2;

    private delegate void Build(MeshBuilder m, int cells, bool skarn);

    public IEnumerable<ModelRecipe> Models =>
        from skarn in new[] { false, true }
        from cells in Enumerable.Range(1, LARGEST)
        from recipe in Of(cells, skarn)
        select recipe;

    private static IEnumerable<ModelRecipe> Of(int cells, bool skarn)
    {
        ModelRecipe Part(string name, Build build, int kind = 1) =>
            new($"{name}_{(skarn ? "Skarn" : "Ironvale")}_{cells}_Model{kind:00}", m => build(m, cells, skarn))
            {
                Facing = ModelFacing.Backward, NeverTurns = true,
            };
        yield return Part("Skirt", Skirt);
        yield return Part("Platform", Platform);
        yield return Part("PlatformWreck", PlatformWreck);
        for (int i = 1; i <= KINDS_OF_RUBBLE; i++)
        {
            int seed = i * 20;
            yield return Part("Rubble", (m, n, s) => Rubble(m, n, s, seed), i);
        }
    }

    /// <summary>Its origin is on top, so that the game can place it at the building's height.</summary>
    private static void Skirt(MeshBuilder m, int cells, bool skarn)
    {
        float size = cells + .36f;
        Vector3 side = skarn ? Plinth * .62f : DarkStone * .82f, top = skarn ? Plinth * .8f : Stone * .92f;
        m.PaintHeight = 0;
        m.Prism(Outline.Rectangle(size, size, .30f), -SKIRT_FOOT, -.01f, .06f, side, top, .08f);
    }

    /// <summary>A deck of planks on piles, or a caisson with a strip of light. Its origin is on top.</summary>
    private static void Platform(MeshBuilder m, int cells, bool skarn)
    {
        float size = cells + .1f;
        if (skarn)
        {
            m.Prism(Outline.Rectangle(size, size, .24f), -.40f, 0, .05f, Gunmetal * 1.4f, DarkSlate * 1.2f);
            m.Prism(Outline.Rectangle(size - .16f, size - .16f, .24f), PILE_FOOT, -.40f, 0, Gunmetal, Gunmetal * 1.4f);
            using (m.Glowing(.6f))
                m.Prism(Outline.Rectangle(size + .02f, size + .02f, .24f), -.16f, -.11f, 0, Ice);
            AddSurf(m, size / 2 - .08f, cells);
            return;
        }

        m.Prism(Outline.Rectangle(size, size), -.12f, 0, .02f, Wood, Plank, closed: true);
        for (int i = 0; i <= cells; i++)
        {
            float place = (i - cells / 2f) * .92f;
            foreach (int side in BothSides)
            {
                BuildingLooks.Surf(m, V(place, HeightManager.WATER_HEIGHT, side * size * .44f), .24f + .12f * Chance(i, 7));
                BuildingLooks.Surf(m, V(side * size * .44f, HeightManager.WATER_HEIGHT, place), .24f + .12f * Chance(i + 20, 7));
                m.Rod(V(place, PILE_FOOT, side * size * .44f), V(place, -.1f, side * size * .42f), .15f, Wood * .75f, 6);
                m.Rod(V(side * size * .44f, PILE_FOOT, place), V(side * size * .42f, -.1f, place), .15f, Wood * .75f, 6);
                m.Rod(V(place, -.26f, side * size * .42f), V(place, -.26f, side * size * .52f), .19f, i % 2 == 0 ? Orange : Teal, 8);
                m.Rod(V(side * size * .42f, -.26f, place), V(side * size * .52f, -.26f, place), .19f, i % 2 == 0 ? Teal : Orange, 8);
            }
        }
    }

    /// <summary>A broken line of foam along the hull of a caisson.</summary>
    private static void AddSurf(MeshBuilder m, float half, int cells)
    {
        int flakes = 2 * cells;
        for (int i = 0; i < 4 * flakes; i++)
        {
            float along = half * ((i % flakes + .3f + .4f * Chance(i, 3)) * 2 / flakes - 1);
            float reach = .14f + .3f * Chance(i, cells), width = .07f + .06f * Chance(i, 5);
            Vector2[] flake =
            [
                V(-reach, 0), V(-reach * .5f, width), V(reach * .6f, width * .8f), V(reach, 0), V(reach * .5f, -width), V(-reach * .6f, -width),
            ];
            using (m.At(Move(along, HeightManager.WATER_HEIGHT, half) * TurnY(i / flakes * 90)))
                m.Prism(flake, 0, .03f, 0, BuildingLooks.Foam);
        }
    }

    private static void PlatformWreck(MeshBuilder m, int cells, bool skarn)
    {
        for (int i = 0; i < 3 + cells * 2; i++)
        {
            Vector3 place = Around(i * 137, cells * .5f * MathF.Sqrt(Chance(i, cells)), HeightManager.WATER_HEIGHT);
            using (m.At(TurnZ(Chance(i, 3) * 30 - 15) * TurnX(Chance(i, 4) * 30 - 15) * TurnY(i * 53) * Move(place)))
                m.Box(0, -.05f, 0, skarn ? .70f : .95f, .09f, skarn ? .70f : .24f, skarn ? Plinth * (.7f + .3f * Chance(i, 5)) : Mix(Wood, Plank, Chance(i, 5)),
                    .01f, closed: true);
        }
    }

    /// <summary>A few stones, where the game lays the remains of the building, or what is left of a wall if there are none.</summary>
    private static void Rubble(MeshBuilder m, int cells, bool skarn, int seed)
    {
        Vector3 low = skarn ? DarkSlate : DarkStone * .6f, high = skarn ? LightSlate : Stone * .75f;
        m.PaintHeight = .4f + cells * .1f;

        // Walls and traps are the only buildings this small.
        if (cells == 1)
            BrokenWall(m, low, Mix(low, high, .45f), seed);
        for (int i = 0; i < 3 && cells > 1; i++)
        {
            const float REACH = .2f;
            float size = .06f + .08f * Chance(i, seed);
            Vector3 place = Around(i * 137 + seed, (REACH - size) * (.55f + .45f * Chance(i, seed + 1)), size * .25f);
            m.Blob(place, V(size, size * .75f, size * .9f), low, high, i + seed, .22f, 0);
        }

        for (int i = 0; i < 3; i++)
            SmokeSpot(m, Around(i * 120 + 40, cells * .11f, .25f + cells * .06f));
    }

    /// <summary>Blocks that lie askew, half sunk in soot.</summary>
    private static void BrokenWall(MeshBuilder m, Vector3 low, Vector3 high, int seed)
    {
        const int BLOCKS = 4;
        Vector3 soot = Mix(Leather, Dark, .6f) * .7f;
        m.Blob(V(0, -SKIRT_HEIGHT, 0), V(.52f, SKIRT_HEIGHT + .03f, .52f), soot * .8f, soot * 1.1f, seed, .14f);
        for (int i = 0; i < BLOCKS; i++)
        {
            float size = .24f + .14f * Chance(i, seed);
            using (m.At(TurnX(44 * Chance(i, seed + 2) - 22) * TurnZ(44 * Chance(i, seed + 3) - 22) * TurnY(i * 67) * Move(Around(i * 90 + seed, .3f))))
                m.Box(0, -size * .5f, 0, size * 1.3f, size * .85f, size, low, 0, high);
        }
    }
}
