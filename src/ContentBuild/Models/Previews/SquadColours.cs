using Ironvale.ContentBuild.Models.Cast;
using Ironvale.Game;
using SkiaSharp;

namespace Ironvale.ContentBuild.Models;

/// <summary>
/// Measures how alike the squads of a side look in battles, which show them from above, at a size that leaves only their colours. It compares the
/// colours pixel by pixel, as averages would turn a white coat above black trousers into a grey suit.
/// </summary>
internal static class SquadColours
{
    private const int PIXELS = 40;

    /// <summary>Colours that differ by more, on a scale to 255, don't count as alike.</summary>
    private const float TOLERANCE = 30;

    /// <summary>From behind and from the front.</summary>
    private static readonly float[] s_Views = [35, 215];

    /// <summary>Hardly brighter than the model's own colours, which light would bleach.</summary>
    private static readonly Lighting s_Even = new(Vector3.Zero, new Vector3(.6f), new Vector3(.6f), Vector3.Zero, Vector3.Zero);

    /// <summary>The colours of all enemies' coats, and of what would be violet: enemyRed and enemyWine in Brask/Surface.glsl.</summary>
    private static readonly Vector3 s_EnemyRed = new(.82f, .11f, .15f), s_EnemyShade = new(.56f, .03f, .10f), s_EnemyWine = new(.62f, .03f, .10f);

    /// <summary>How much each colour of a coat lightens its red: coatLight there.</summary>
    private static readonly Vector3 s_CoatLight = new(.26f, .77f, .61f);

    /// <summary>Those of their hats, and of what else would be blue.</summary>
    private static readonly Vector3 s_EnemyBlack = new(.195f, .18f, .30f), s_EnemyGear = new(.39f, .36f, .40f);

    /// <summary>Those of their collars, cuffs and belts, and of their trousers and boots.</summary>
    private static readonly Vector3 s_EnemyTrim = new(.88f, .82f, .72f), s_LeastTrim = new(.75f, 0, 0), s_EnemyNavy = new(.13f, .14f, .22f);

    /// <summary>How much of their own colour is left on hats: leastHint and mostHint there.</summary>
    private static readonly Vector3 s_LeastHint = new(.1f, .1f, .38f), s_MostHint = new(.6f, 1, 1);

    /// <summary>How much of each colour is left on yellow and lime hats: enemyOilskin there.</summary>
    private static readonly Vector3 s_EnemyOilskin = new(.3f, .18f, .34f);

    /// <summary>
    /// Returns all pairs that may fight side by side: 1 for two figures with the same colours in the same shares, 0 for those without a common one.
    /// The most alike come first.
    /// </summary>
    /// <param name="areEnemies">Whether they wear red coats.</param>
    public static IEnumerable<(string One, string Other, float Alike)> FindClosest(bool areEnemies)
    {
        (ModelRecipe Recipe, Vector3[] Seen)[] squads =
        [
            .. ModelCatalogue.All.Where(static recipe => recipe.Name.StartsWith("Troop_", StringComparison.Ordinal) && recipe.Detail < 1)
                .AsParallel().AsOrdered().Select(recipe => (recipe, Paint(recipe, areEnemies))),
        ];
        return squads.SelectMany((one, i) => squads.Take(i).Select(other => (One: one, Other: other))).AsParallel()
            .Where(static pair => pair.One.Recipe.IsSkarn == pair.Other.Recipe.IsSkarn)
            .Select(static pair => (pair.One.Recipe.Name, pair.Other.Recipe.Name, Alike: Compare(pair.One.Seen, pair.Other.Seen)))
            .OrderByDescending(static pair => pair.Alike);
    }

    /// <summary>Returns the colour of each visible pixel.</summary>
    private static Vector3[] Paint(ModelRecipe recipe, bool isEnemy)
    {
        Mesh figure = ModelPoser.At(ModelCatalogue.Make(recipe), new AnimationClip { Length = 1 }, 0, Matrix4x4.Identity);
        // The catalogue's own must not change.
        figure.Colors = [.. figure.Colors];
        for (int i = 0; i < figure.Colors.Length; i++)
        {
            var own = new Vector3(figure.Colors[i].R, figure.Colors[i].G, figure.Colors[i].B);
            own = (isEnemy ? GetEnemyColour(own, figure.Uv2[i].Y, figure.Normals[i].Y) : own) * ViewerPose.BRIGHTNESS;
            figure.Colors[i] = new Color(own.X, own.Y, own.Z);
        }

        return
        [
            .. s_Views.SelectMany(yaw =>
            {
                using SKBitmap picture = new ModelPainter([figure], s_Even, yaw: yaw, aspect: 1).Draw(PIXELS, PIXELS);
                return picture.Pixels;
            }).Where(static pixel => pixel.Alpha > 128).Select(static pixel => new Vector3(pixel.Red, pixel.Green, pixel.Blue)),
        ];
    }

    /// <summary>As enemyColor in Brask/Surface.glsl, without its smooth transitions.</summary>
    private static Vector3 GetEnemyColour(Vector3 own, float livery, float up)
    {
        const float VIOLET = .8f, BELOW_HAT = 1.4f, LEAST = .2f, LIGHTEST = 1.35f, OWN_COAT = .12f, OWN_TRIM = .2f, OWN_LEGS = .4f;
        float light = Vector3.Dot(own, new Vector3(.3f, .59f, .11f));
        if (livery == Figure.TRIM_LIVERY)
            return s_EnemyTrim * Vector3.Lerp(Vector3.One, Vector3.Max(own / MathF.Max(own.X, MathF.Max(own.Y, own.Z)), s_LeastTrim), OWN_TRIM);
        if (livery > Figure.SIDE_LIVERY - .01f)
        {
            Vector3 red = Vector3.Lerp(s_EnemyShade, s_EnemyRed, .5f + .5f * up) * MathF.Min(Vector3.Dot(own, s_CoatLight), LIGHTEST);
            return Vector3.Max(red + OWN_COAT * (own - new Vector3(light)), Vector3.Zero);
        }

        if (livery == Figure.HAT_LIVERY)
            return GetEnemyHat(own, light);
        if (livery == Figure.LEG_LIVERY)
            return Vector3.Lerp(s_EnemyNavy, own, OWN_LEGS);
        bool isTool = livery > 0 && livery < Figure.TOOL_LIVERY + .01f;
        if (isTool || MathF.Max(own.X, .7f * own.Y) > .8f * own.Z || own.Z - MathF.Min(own.X, own.Y) < LEAST)
            return own;
        if (own.X < .4f * own.Z && !Figure.IsHead(livery))
            return s_EnemyGear * (.6f + light);
        return (s_EnemyWine + new Vector3(0, 0, VIOLET * own.X)) * (.1f + 2 * light) * (Figure.IsHead(livery) ? 1 : BELOW_HAT);
    }

    private static Vector3 GetEnemyHat(Vector3 own, float light)
    {
        const float YELLOW = .05f;
        if (own.X > .4f * own.Z)
            return own.Y - (own.X + own.Z) / 2 > YELLOW ? own * s_EnemyOilskin : own;
        float most = MathF.Max(own.Y, own.Z);
        Vector3 hint = Vector3.Clamp(new Vector3(.1f) + .9f * own / most, s_LeastHint, s_MostHint);
        return own.Y < .7f * own.Z ? s_EnemyRed * (.5f + .7f * light) : s_EnemyBlack * hint * (.5f + .8f * light);
    }

    private static float Compare(Vector3[] one, Vector3[] other) => Share(one, other) / MathF.Sqrt(Share(one, one) * Share(other, other));

    /// <summary>The share of all pairs that have the same colour. Light and shade count half.</summary>
    private static float Share(Vector3[] some, Vector3[] others) => some.Average(one => others.Average(other =>
    {
        Vector3 difference = one - other;
        difference -= new Vector3(Vector3.Dot(difference, new Vector3(.30f, .59f, .11f)) / 2);
        return MathF.Exp(-difference.LengthSquared() / (2 * TOLERANCE * TOLERANCE));
    }));
}
