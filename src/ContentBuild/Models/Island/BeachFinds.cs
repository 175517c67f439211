using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What people and animals leave on a beach, or do there.</summary>
internal static class BeachFinds
{
    private static readonly Vector3 s_Castle = Hex(0xFFD68C), s_Cloth = Hex(0xF6EEDC);
    private static readonly Vector3 s_Fur = Hex(0x5C6478), s_Dark = Hex(0x20242C), s_Ball = Hex(0xE8503C);

    /// <summary>Four towers turned out of a bucket, smooth walls, and a keep with battlements and a flag. The bucket is still there.</summary>
    public static void Castle(MeshBuilder m, Flora flora)
    {
        const float WALL = .5f, COURT = .14f;
        m.Drum(0, 0, 0, .95f, .04f, s_Castle * .86f, 10, 0, s_Castle * .92f);
        m.Box(0, .04f, 0, 2 * WALL, COURT, 2 * WALL, s_Castle * .95f, 0);
        for (int side = 0; side < 4; side++)
        {
            using (m.At(0, .04f, 0, side * 90))
            {
                m.Box(0, 0, WALL, 2 * WALL, COURT + .08f, .13f, s_Castle, 0);
                Turn(m, V(WALL, 0, WALL), .22f, .42f);
            }
        }

        Turn(m, V(0, COURT, 0), .29f, .5f);
        for (int tooth = 0; tooth < 4; tooth++)
        {
            Vector3 place = Around(tooth * 90 + 45, .2f, COURT + .5f);
            m.Box(place.X, place.Y, place.Z, .13f, .11f, .13f, s_Castle * 1.1f, 0);
        }

        m.Rod(V(0, .6f, 0), V(0, 1.4f, 0), .03f, flora.Trunk, 4);
        int flag = m.Corners.Count;
        m.Sheet(V(0, 1, 0), V(.55f, 1.18f, 0), V(.55f, 1.2f, 0), V(0, 1.38f, 0), s_Ball);
        m.SwayFrom(flag, static p => p.X);
        using (m.At(1.1f, 0, .3f))
            m.Lathe([(.13f, 0), (.2f, .3f), (.16f, .28f), (0, .22f)], 8, s_Ball * .85f, s_Cloth, s_Castle);
    }

    /// <summary>What a bucket leaves when it is turned over: wide below, with a flat top.</summary>
    private static void Turn(MeshBuilder m, Vector3 foot, float radius, float height)
    {
        using (m.At(foot))
            m.Lathe([(radius * 1.1f, 0), (radius * .85f, height), (0, height)], 8, s_Castle, s_Castle * 1.1f);
    }

    /// <summary>A parasol over a striped towel with a book. Whose it is had to leave in a hurry.</summary>
    public static void Picnic(MeshBuilder m, Flora flora)
    {
        const int STRIPES = 6, PANELS = 8;
        const float WIDTH = .26f, LENGTH = .5f;
        for (int i = 0; i < STRIPES; i++)
        {
            float from = (i - STRIPES / 2f) * WIDTH;
            m.Box(from + WIDTH / 2, .01f, 0, WIDTH, .03f, 2 * LENGTH, i % 2 == 0 ? flora.Cask : s_Cloth, 0);
        }

        m.Box(.36f, .04f, .16f, .24f, .05f, .18f, flora.Crate, 0);
        Vector3 top = V(-.3f, 1.3f, -.62f);
        m.Rod(V(-.5f, 0, -.7f), top, .035f, flora.Trunk, 5);
        for (int i = 0; i < PANELS; i++)
        {
            Vector3 one = top + Around(i * 45, .78f, -.3f), next = top + Around(i * 45 + 45, .78f, -.3f);
            m.Sheet(top, top, next, one, i % 2 == 0 ? flora.Cask : s_Cloth, flora.Cask * .5f);
        }
    }

    /// <summary>A seal that has found somebody's ball.</summary>
    public static void Seal(MeshBuilder m)
    {
        m.Pebble(V(-.1f, .2f, 0), V(.72f, .24f, .34f), s_Fur, 2.2f, 8, 4, s_Fur * 1.3f);
        m.Pebble(V(-.86f, .1f, .14f), V(.2f, .05f, .1f), s_Fur * .9f, 2, 5, 3);
        m.Pebble(V(-.86f, .1f, -.14f), V(.2f, .05f, .1f), s_Fur * .9f, 2, 5, 3);
        m.Pebble(V(.2f, .06f, .4f), V(.12f, .05f, .2f), s_Fur * .85f, 2, 5, 3);
        m.Pebble(V(.2f, .06f, -.4f), V(.12f, .05f, .2f), s_Fur * .85f, 2, 5, 3);
        int head = m.Corners.Count;
        m.Rod(V(.3f, .24f, 0), V(.56f, .56f, 0), .22f, s_Fur * 1.1f, 7, .18f);
        m.Pebble(V(.62f, .62f, 0), V(.22f, .19f, .2f), s_Fur * 1.25f, 2.2f, 7, 4);
        m.Pebble(V(.8f, .57f, 0), V(.1f, .08f, .12f), s_Cloth, 2, 6, 4);
        m.Ball(V(.88f, .61f, 0), .04f, s_Dark, 5, 3);
        m.Ball(V(.75f, .69f, .12f), .04f, s_Dark, 5, 3);
        m.Ball(V(.75f, .69f, -.12f), .04f, s_Dark, 5, 3);
        m.Ball(V(.92f, .86f, 0), .2f, s_Ball, 7, 5);
        m.Drum(.92f, .83f, 0, .21f, .07f, s_Cloth, 8, 0);
        m.SwayFrom(head, static p => MathF.Max(p.Y - .3f, 0));
    }
}
