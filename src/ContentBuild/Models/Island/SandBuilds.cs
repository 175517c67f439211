/*
 * Models a castle, a tower and a turtle of sand by appending simple solids to the MeshBuilder that
 * the caller passes in. All three shade one sand colour by scaling it, and take only poles and the
 * tower's flag from the Flora. Parts are stacked by hand-matched heights, so a change to one
 * height usually means changing what stands on it.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What somebody has built of sand.</summary>
internal static class SandBuilds
{
    private static readonly Vector3 s_Sand = Hex(0xFFD68C), s_Shell = Hex(0xFFF2E0), s_Red = Hex(0xE8503C);

    /// <summary>Four towers turned out of a bucket, smooth walls, and a keep with battlements and a flag. The bucket is still there.</summary>
    public static void Castle(MeshBuilder m, Flora flora)
    {
        // WALL is half the length of a side, so it is also the distance from the middle to each
        // wall and corner tower. COURT is the thickness of the yard.
        const float WALL = .5f, COURT = .14f;
        m.Drum(0, 0, 0, .95f, .04f, s_Sand * .86f, 10, 0, s_Sand * .92f);
        m.Box(0, .04f, 0, 2 * WALL, COURT, 2 * WALL, s_Sand * .95f, 0);
        for (int side = 0; side < 4; side++)
        {
            // Each quarter turn adds one wall and the tower at one of its ends, so four turns
            // close the square without doubling a corner.
            using (m.At(0, .04f, 0, side * 90))
            {
                m.Box(0, 0, WALL, 2 * WALL, COURT + .08f, .13f, s_Sand, 0);
                Turn(m, V(WALL, 0, WALL), .22f, .42f);
            }
        }

        Turn(m, V(0, COURT, 0), .29f, .5f);
        for (int tooth = 0; tooth < 4; tooth++)
        {
            // .5 is the keep's height from the call above and puts the teeth on its top; change
            // both together.
            Vector3 place = Around(tooth * 90 + 45, .2f, COURT + .5f);
            m.Box(place.X, place.Y, place.Z, .13f, .11f, .13f, s_Sand * 1.1f, 0);
        }

        m.Rod(V(0, .6f, 0), V(0, 1.4f, 0), .03f, flora.Trunk, 4);
        int flag = m.Corners.Count;
        m.Sheet(V(0, 1, 0), V(.55f, 1.18f, 0), V(.55f, 1.2f, 0), V(0, 1.38f, 0), s_Red);
        // The pole stands at x = 0, so the weight is 0 where the cloth is tied and .55 at its free
        // end.
        m.SwayFrom(flag, static p => p.X);
        using (m.At(1.1f, 0, .3f))
            m.Lathe([(.13f, 0), (.2f, .3f), (.16f, .28f), (0, .22f)], 8, s_Red * .85f, s_Shell, s_Sand);
    }

    /// <summary>What a bucket leaves when it is turned over: wide below, with a flat top.</summary>
    private static void Turn(MeshBuilder m, Vector3 foot, float radius, float height)
    {
        // The profile ends on the axis, which closes the top. The underside stays open, as it
        // rests on something.
        using (m.At(foot))
            m.Lathe([(radius * 1.1f, 0), (radius * .85f, height), (0, height)], 8, s_Sand, s_Sand * 1.1f);
    }

    /// <summary>A round tower with a road that winds up to its top, in a moat.</summary>
    public static void Tower(MeshBuilder m, Flora flora)
    {
        const int FLOORS = 4;
        m.Drum(0, 0, 0, .98f, .05f, s_Sand * .74f, 12, 0, s_Sand * .7f);
        for (int i = 0; i < FLOORS; i++)
        {
            // The step of .3 equals the height of a floor, so they stack without gaps: the first
            // starts at .05 with radius .74, the last at .95 with radius .23 and ends at 1.25. The
            // pole below starts at 1.2 and has to follow if FLOORS changes.
            float radius = .74f - .17f * i, foot = .05f + .3f * i;
            m.Drum(.05f * (i % 2), foot, 0, radius, .3f, s_Sand * (.9f + .05f * i), 11, .05f, s_Sand * 1.08f);
            for (int door = 0; door < 5 - i; door++)
            {
                // Five doors on the lowest floor and two on the highest, turned by 30 degrees per
                // floor. At .97 of the radius they are half sunk in the wall.
                Vector3 place = Around(door * 360f / (5 - i) + 30 * i, radius * .97f, foot + .06f);
                m.Drum(place.X, place.Y, place.Z, .07f, .13f, s_Sand * .5f, 5, 0);
            }
        }

        m.Rod(V(0, 1.2f, 0), V(0, 1.75f, 0), .03f, flora.Trunk, 4);
        m.Sheet(V(0, 1.48f, 0), V(.4f, 1.6f, 0), V(.4f, 1.62f, 0), V(0, 1.74f, 0), flora.Post);
    }

    /// <summary>A large turtle with shells on its back.</summary>
    public static void Turtle(MeshBuilder m)
    {
        const int SHELLS = 6;
        m.Dome(V(0, 0, 0), .8f, .5f, 10, s_Sand * .84f, s_Sand * .94f, s_Sand * 1.04f, s_Sand * 1.1f);
        m.Pebble(V(1, .16f, 0), V(.3f, .24f, .24f), s_Sand, 2.2f, 8, 5);
        foreach (float side in (float[])[-1, 1])
        {
            m.Pebble(V(.5f, .06f, .8f * side), V(.2f, .12f, .36f), s_Sand * .94f, 2, 7, 4);
            m.Pebble(V(-.55f, .05f, .66f * side), V(.2f, .1f, .26f), s_Sand * .9f, 2, 7, 4);
            m.Ball(V(1.18f, .28f, .13f * side), .05f, s_Sand * .25f, 5, 3);
        }

        for (int i = 0; i <= SHELLS; i++)
        {
            // Six shells form a ring and the extra pass, where i equals SHELLS, puts a seventh on
            // top. The 60 degrees are 360 / SHELLS.
            Vector3 place = i == SHELLS ? V(0, .5f, 0) : Around(i * 60, .46f, .41f);
            m.Pebble(place, V(.13f, .06f, .13f), i % 2 == 0 ? s_Shell : s_Red * 1.1f, 2, 6, 3);
        }
    }
}
