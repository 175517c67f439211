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

    private static readonly (string Card, float Size)[] s_Controlled =
        [("Def_Lamp", .42f), ("Build_OilProd", .44f), ("Def_Barracks", .44f), ("Build_Radar", .36f), ("Build_MetalProd", .44f)];

    private static readonly (string Card, float Size)[] s_Invaders = [("Build_Outpost", .28f), ("Build_OilStor", .35f), ("Build_Radar", .35f)];

    public IEnumerable<ModelRecipe> Models => [.. Of("Ironvale", 'B', 'S'), .. Of("Skarn", 'S', 'B')];

    private static IEnumerable<ModelRecipe> Of(string side, char own, char enemy)
    {
        ModelRecipe Piece(string state, Action<MeshBuilder> build) => new($"Map_{side}_{state}", build) { Facing = ModelFacing.Backward, Detail = DETAIL };
        yield return Piece("HQ", m => Small(m, own + "Build_HQ", 0, .36f));
        foreach ((int index, (string card, float size)) in s_Controlled.Index())
            yield return Piece($"Controlled{index + 1}", m => Flagged(m, own, card, size));
        foreach ((int index, (string card, float size)) in s_Invaders.Index())
            yield return Piece($"Invasion{index + 1}", m => Flagged(m, enemy, card, size));
        yield return Piece("Campaign", m => FlagOf(m, enemy, .42f));
        yield return Piece("Unlockable", m => ForSale(m, own));
        yield return Piece("HiddenCampaign", m => FlagOf(m, enemy, .5f));
    }

    private static void Flagged(MeshBuilder m, char side, string card, float size)
    {
        Small(m, side + card, -.06f, size);
        FlagOf(m, side);
    }

    private static void Small(MeshBuilder m, string card, float x, float size)
    {
        using (m.At(x, 0, -.05f, 0, size))
            ModelCatalogue.Find(card + "_Model01").Build(m);
    }

    private static void FlagOf(MeshBuilder m, char side, float size = .3f)
    {
        using (m.At(.72f, 0, .62f, 0, size))
        {
            if (side == 'B')
                Flag(m, 0, 0, 0, 2.6f, Teal, Orange);
            else
                Banner(m, default, 2.6f);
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
