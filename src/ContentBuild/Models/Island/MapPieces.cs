using Ironvale.Game;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// The pieces on the world map's hexagons, as each faction sees them: <c>Map_Ironvale_HQ1</c>, <c>Map_Skarn_Invasion</c> and so on. They are
/// miniature base buildings with the owner's flag. A camp has only the flag, as the landmark beside it comes from <see cref="Places"/>.
/// A hexagon is 2.6 m wide.
/// </summary>
internal sealed class MapPieces : IModelSource
{
    private const float DETAIL = .7f;

    /// <summary>Two pixels wide in a small window.</summary>
    public const float THINNEST_ROD = .03f;

    private static readonly (string Card, float Size)[] s_Controlled =
    [
        ("Def_Lamp", .42f), ("Build_OilProd", .44f), ("Def_Barracks", .44f), ("Build_Radar", .36f), ("Build_MetalProd", .44f),
        ("Build_IntelProd", .42f), ("Build_Dynamo", .42f), ("Build_MetalStor", .36f), ("Build_Helipad", .34f),
    ];

    private static readonly (string Card, float Size)[] s_Invaders = [("Build_Outpost", .28f), ("Build_OilStor", .35f), ("Build_Radar", .35f)];

    /// <summary>The levels of the headquarters that have a piece. Tall ones are smaller, so as not to hide what is behind.</summary>
    private static readonly (int Level, float Size)[] s_Headquarters = [(1, .33f), (8, .3f), (14, .27f), (18, .27f)];

    private static readonly Vector3 s_SkarnRed = Hex(0xCE2E42);

    public IEnumerable<ModelRecipe> Models => [.. Of("Ironvale", 'B', 'S'), .. Of("Skarn", 'S', 'B')];

    private static IEnumerable<ModelRecipe> Of(string side, char own, char enemy)
    {
        ModelRecipe Piece(string state, Action<MeshBuilder> build) =>
            new($"Map_{side}_{state}", build) { Facing = ModelFacing.Backward, Detail = DETAIL, ThinnestRod = THINNEST_ROD };
        foreach ((int level, float size) in s_Headquarters)
        {
            yield return Piece($"HQ{level}", m => Small(m, $"{own}Build_HQ_Model{level:00}", -.08f, size, GameView.HEADING));
        }

        foreach ((int index, (string card, float size)) in s_Controlled.Index())
            yield return Piece($"Controlled{index + 1}", m => Flagged(m, own, isEnemy: false, card, size));
        foreach ((int index, (string card, float size)) in s_Invaders.Index())
            yield return Piece($"Invasion{index + 1}", m => Flagged(m, enemy, isEnemy: true, card, size));
        yield return Piece("Campaign", m => FlagOf(m, enemy, isEnemy: true));
        yield return Piece("HiddenCampaign", m => FlagOf(m, enemy, isEnemy: true, 1.3f));
        yield return Piece("WonCampaign", m => FlagOf(m, own, isEnemy: false));
        yield return Piece("Unlockable", m => ForSale(m, own));
        yield return Piece("Surveyed", m => Survey(m, own));
    }

    private static void Flagged(MeshBuilder m, char side, bool isEnemy, string card, float size)
    {
        Small(m, $"{side}{card}_Model01", .06f, size);
        FlagOf(m, side, isEnemy);
    }

    private static void Small(MeshBuilder m, string model, float x, float size, float turn = 0)
    {
        m.Miniature = size;
        using (m.At(x, 0, -.05f, turn, size))
            ModelCatalogue.Find(model).Build(m);
    }

    /// <summary>
    /// It leans back, because the viewer looks down on it, and flies to the sunny side, so that its shadow stays on the hexagon. Each side has
    /// the same colours for all viewers; the enemy's flag is notched.
    /// </summary>
    private static void FlagOf(MeshBuilder m, char side, bool isEnemy, float size = 1)
    {
        const int FOLDS = 6;
        const float LENGTH = .52f, DROP = .46f, TOP = 1.12f, LEAN = 24, PHASES = 400;
        (Vector3 field, Vector3 sign) = side == 'B' ? (LightTeal * .8f, Orange) : (s_SkarnRed, White);
        using (m.At(ModelMaths.Size(size) * TurnX(-LEAN) * Move(-.7f, 0, .4f)))
        {
            m.Drum(0, -.05f, 0, .1f, .11f, Stone, 6, 0);
            m.Rod(V(0, 0, 0), V(0, TOP + .08f, 0), .04f, side == 'B' ? Cream : LightSlate, 5);
            m.Ball(V(0, TOP + .1f, 0), .065f, Brass, 6, 4);
            int from = m.Corners.Count;
            for (int i = 0; i < FOLDS; i++)
            {
                float near = i / (float)FOLDS, far = (i + 1f) / FOLDS, light = 1 - .26f * Cos((near + far) / 2 * PHASES);
                bool isStripe = side == 'B' && i is 2 or 3;
                using (m.Glowing(.4f))
                {
                    foreach (float v in (float[])[0, .5f])
                        Patch(near, far, v, v, .5f, (isStripe ? sign : field) * light, 0);
                    if (side != 'B' && i is > 0 and < FOLDS - 1)
                        Patch(near, far, Chevron(near), Chevron(far), .24f, sign * light, .012f);
                }
            }

            m.SwayFrom(from, static p => MathF.Max(-.8f - p.X, 0) * 1.6f);
        }

        static float Chevron(float along) => .22f + MathF.Abs(along - .5f) * 1.1f;

        // Hangs from the line between two points, given as shares of the cloth's length and height.
        void Patch(float near, float far, float nearTop, float farTop, float drop, Vector3 colour, float above)
        {
            m.Quad(At(far, farTop + drop), At(near, nearTop + drop), At(near, nearTop), At(far, farTop), colour);

            Vector3 At(float along, float down)
            {
                float notch = isEnemy ? .3f * along * along * (1 - MathF.Abs(down * 2 - 1)) : 0, wave = Sin(along * PHASES) * along;
                return V(-LENGTH * (along - notch), TOP - DROP * down - .07f * along + .06f * wave, above - .08f * wave);
            }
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

    /// <summary>Pegs with pennants and a line around a plot, and a surveyor's level on its tripod.</summary>
    private static void Survey(MeshBuilder m, char side)
    {
        const float WIDTH = .66f, DEPTH = .46f, HEIGHT = .42f, EYE = .6f;
        Vector3 cloth = side == 'B' ? Orange : s_SkarnRed;
        Vector3[] corners = [V(-WIDTH, 0, -DEPTH), V(WIDTH, 0, -DEPTH), V(WIDTH, 0, DEPTH), V(-WIDTH, 0, DEPTH)];
        foreach ((int i, Vector3 peg) in corners.Index())
        {
            Vector3 top = peg + V(0, HEIGHT, 0), line = V(0, HEIGHT * .4f, 0);
            m.Rod(peg, top, .035f, Cream, 5);
            m.Rod(peg + line, corners[(i + 1) % corners.Length] + line, .018f, Cream, 4);
            using (m.Glowing(.3f))
                m.Triangle(top, top + V(-.26f, -.1f, .05f), top + V(0, -.2f, .1f), cloth);
        }

        for (int leg = 0; leg < 3; leg++)
            m.Rod(Around(leg * 120, .24f), V(0, EYE, 0), .035f, Wood, 5);
        m.Drum(0, EYE - .03f, 0, .1f, .06f, Brass, 8, 0);
        m.Rod(V(-.17f, EYE + .1f, .05f), V(.17f, EYE + .1f, -.05f), .075f, Brass, 8);
    }
}
