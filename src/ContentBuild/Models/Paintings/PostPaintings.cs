using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Paintings.StoryPaintings;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>The post office of each side, where a letter will be shown.</summary>
internal static class PostPaintings
{
    public static IEnumerable<Painting> All =>
    [
        new("Post_Brask", PaintingFormat.Post, Pier, 0xFFFFE2A8, 0xFF3C93A8,
            new("Troop_Deckhand", -1.55f, .7f, 155, 1.75f), new("Air_Postcopter", 1.15f, 0, 212, 2.3f, .45f))
            {
                Sea = 0xFF2A8FA0,
            },
        new("Post_Skarn", PaintingFormat.Post, Counter, 0xFFD8647A, 0xFF2A2148,
            new("Troop_SkarnTrooper", -1.55f, .4f, 155, 1.75f), new("Air_Gavel", 1.15f, 0, 212, 2.1f, .55f))
            {
                Sea = 0xFF34507A,
            },
    ];

    private static void Pier(MeshBuilder m)
    {
        Waves(m);
        Isle(m, V(-4.6f, 2.3f, -7), 1, 2);
        m.Drum(0, -.55f, -.2f, 3.6f, .55f, Plank, 24, .08f, Sand);
        m.Drum(0, -1.3f, -.2f, 3.2f, .8f, DarkStone, 24, .1f);
        Crate(m, -2.6f, 0, -.7f, .62f, 15, Wood);
        Crate(m, -.35f, 0, .5f, .5f, -12, Teal);
        Letters(m, V(-.35f, .5f, .5f), Orange);
        using (m.At(V(-.3f, 1.45f, -.9f), 0, .62f))
            IronvaleSpells.AirMail(m);
    }

    private static void Counter(MeshBuilder m)
    {
        SaleStage(m);
        m.Box(-.35f, 0, .5f, .9f, .5f, .5f, DarkSlate, .04f, Crimson * 1.4f);
        Letters(m, V(-.35f, .5f, .5f), Crimson * 1.4f);
    }

    /// <summary>A stack that leans, with a sealed letter in front of it.</summary>
    private static void Letters(MeshBuilder m, Vector3 place, Vector3 seal)
    {
        for (int i = 0; i < 5; i++)
        {
            using (m.At(place + V(i % 2 * .04f - .02f, i * .05f, 0), i * 23 - 40, 1))
                m.Box(0, 0, 0, .42f, .04f, .28f, i % 2 == 0 ? Paper : Cream, .01f);
        }

        using (m.At(TurnX(-14) * Move(place.X, place.Y - .42f, place.Z + .42f)))
        {
            m.Box(0, 0, 0, .62f, .42f, .04f, Paper, .015f);
            m.Sheet(V(-.3f, .41f, .03f), V(0, .18f, .03f), V(.3f, .41f, .03f), V(0, .4f, .03f), Cream * .8f, Cream * .8f);
            m.Ball(V(0, .2f, .04f), .055f, seal);
        }
    }
}
