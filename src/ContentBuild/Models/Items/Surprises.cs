/*
 * Models a question-mark box and a fan of card backs out of boxes, a pipe and balls, added to the
 * caller's builder; nested At scopes place the parts.
 */
using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Items;

/// <summary>Stand in for an item or card that is still to be drawn.</summary>
internal static class Surprises
{
    /// <summary>A closed box with a question mark.</summary>
    public static void Box(MeshBuilder m, Vector3 colour)
    {
        m.Box(0, 0, 0, 1.2f, 1, 1.1f, colour * .9f, .04f);
        // The lid starts at .88, below the body's top at 1, and is wider all round, so no gap
        // shows at the rim.
        m.Box(0, .88f, 0, 1.28f, .26f, 1.18f, colour * 1.05f, .05f, closed: true);
        using (m.At(0, .1f, .57f, 0, .92f))
        {
            m.Pipe(.085f, White, V(-.22f, .5f, 0), V(-.13f, .64f, 0), V(.1f, .65f, 0), V(.2f, .5f, 0), V(.02f, .33f, 0), V(0, .24f, 0));
            m.Ball(V(0, .04f, 0), .1f, White);
        }
    }

    /// <summary>A fan of cards, seen from the back.</summary>
    public static void Cards(MeshBuilder m, Vector3 colour, int count)
    {
        using MeshBuilder.Scope varnish = m.Made(Fabric.Paint);
        for (int i = 0; i < count; i++)
        {
            // Counted from the middle of the fan: three cards give -1, 0 and 1, four give -1.5 to
            // 1.5, and a count of 0 draws nothing.
            float place = i - (count - 1) / 2f;
            using (m.At(TurnZ(place * -20) * TurnX(-14) * Move(place * .22f, .15f, i * .07f)))
            {
                m.Box(0, 0, 0, .9f, 1.3f, .05f, White, .02f, closed: true);
                m.Box(0, .07f, .02f, .76f, 1.16f, .04f, colour, 0, closed: true);
                Diamond(m, .65f, .03f, .44f, White);
                Diamond(m, .65f, .04f, .32f, colour * .8f);
                Diamond(m, .65f, .05f, .15f, White);
                Diamond(m, .2f, .03f, .09f, White);
                Diamond(m, 1.1f, .03f, .09f, White);
            }
        }
    }

    /// <summary>
    /// The box is centred on the origin before the turn, so it turns in place. Cards raises z by
    /// .01 for each smaller layer, or their faces would coincide.
    /// </summary>
    private static void Diamond(MeshBuilder m, float y, float z, float size, Vector3 colour)
    {
        using (m.At(TurnZ(45) * Move(0, y, z)))
            m.Box(0, -size / 2, 0, size, size, .03f, colour, 0, closed: true);
    }
}
