using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// The pieces on the world map's hexagons, as each faction sees them: <c>Map_Ironvale_HQ</c>, <c>Map_Skarn_Invasion</c> and so on. They are
/// miniature base buildings with the owner's flag. A camp has only the flag, as the landmark beside it comes from <see cref="Places"/>.
/// A hexagon is 2.6 m wide.
/// </summary>
internal sealed class MapPieces : IModelSource
{
    private const float DETAIL = .7f;

    /// <summary>Two pixels wide in a small window.</summary>
    private const float THINNEST_ROD = .022f;

    private static readonly (string Card, float Size)[] s_Controlled =
        [("Def_Lamp", .42f), ("Build_OilProd", .44f), ("Def_Barracks", .44f), ("Build_Radar", .36f), ("Build_MetalProd", .44f)];

    private static readonly (string Card, float Size)[] s_Invaders = [("Build_Outpost", .28f), ("Build_OilStor", .35f), ("Build_Radar", .35f)];

    public IEnumerable<ModelRecipe> Models => [.. Of("Ironvale", 'B', 'S'), .. Of("Skarn", 'S', 'B')];

    private static IEnumerable<ModelRecipe> Of(string side, char own, char enemy)
    {
        ModelRecipe Piece(string state, Action<MeshBuilder> build) =>
            new($"Map_{side}_{state}", build) { Facing = ModelFacing.Backward, Detail = DETAIL, ThinnestRod = THINNEST_ROD };
        yield return Piece("HQ", m => Small(m, own + "Build_HQ", 0, .36f));
        foreach ((int index, (string card, float size)) in s_Controlled.Index())
            yield return Piece($"Controlled{index + 1}", m => Flagged(m, own, card, size));
        foreach ((int index, (string card, float size)) in s_Invaders.Index())
            yield return Piece($"Invasion{index + 1}", m => Flagged(m, enemy, card, size));
        yield return Piece("Campaign", m => FlagOf(m, enemy, 1));
        yield return Piece("Unlockable", m => ForSale(m, own));
        yield return Piece("HiddenCampaign", m => FlagOf(m, enemy, 1.2f));
    }

    private static void Flagged(MeshBuilder m, char side, string card, float size)
    {
        Small(m, side + card, .06f, size);
        FlagOf(m, side);
    }

    private static void Small(MeshBuilder m, string card, float x, float size)
    {
        using (m.At(x, 0, -.05f, 0, size))
            ModelCatalogue.Find(card + "_Model01").Build(m);
    }

    /// <summary>It stands on the sunny side, so that its shadow stays on the hexagon, and leans back to face the viewer, who looks down on it.</summary>
    private static void FlagOf(MeshBuilder m, char side, float height = .8f)
    {
        const float DROP = .48f;
        using (m.At(-.64f, 0, .62f))
        {
            m.Rod(V(0, 0, 0), V(0, height, 0), .03f, side == 'B' ? Wood : LightSlate, 5);
            using (m.Glowing(.25f))
            {
                Patch(V(0, 0), V(1, 0), DROP, side == 'B' ? Teal : Crimson, 0);
                if (side == 'B')
                    Patch(V(.28f, 0), V(.56f, 0), DROP, Orange, .01f);
                foreach (float end in side == 'B' ? [] : (float[])[.15f, .85f])
                    Patch(V(end, .26f), V(.5f, .1f), .13f, Bone, .01f);
            }
        }

        // Hangs from the line between two points, given as shares of the cloth's length and the pole's height below its top.
        void Patch(Vector2 from, Vector2 to, float drop, Vector3 colour, float above)
        {
            Vector2 down = V(0, drop);
            m.Sheet(At(to + down), At(from + down), At(from), At(to), colour);

            Vector3 At(Vector2 place) => V(-.62f * place.X, 1 - place.Y, .7f * place.Y) * height + V(0, above, above);
        }
    }

    /// <summary>A post with a board and some rope.</summary>
    private static void ForSale(MeshBuilder m, char side)
    {
        Vector3 post = side == 'B' ? Wood : LightSlate, board = side == 'B' ? Cream : Crimson, mark = side == 'B' ? Orange : Bone;
        foreach (int end in BothSides)
            m.Rod(V(end * .26f, 0, 0), V(end * .26f, .72f, 0), .045f, post, 5);
        m.Box(0, .36f, .03f, .82f, .42f, .06f, board, .02f, closed: true);
        m.Box(0, .52f, .065f, .50f, .09f, .02f, mark, 0);
        foreach ((float x, float z) in new[] { (-.75f, .45f), (.75f, .45f), (.75f, -.45f), (-.75f, -.45f) })
            m.Rod(V(x, 0, z), V(x, .26f, z), .05f, post, 5);
        foreach (int end in BothSides)
        {
            m.Rod(V(-.75f, .20f, end * .45f), V(.75f, .20f, end * .45f), .025f, mark, 4);
            m.Rod(V(end * .75f, .20f, -.45f), V(end * .75f, .20f, .45f), .025f, mark, 4);
        }
    }
}
