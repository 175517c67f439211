/*
 * Dresses the torso and lays an apron over it. Body calls Tailoring inside the torso's joint,
 * which builds either a jersey with pockets or a jacket with shirt and lapels; Broaden then widens
 * the shoulders of the result, so sizes here are those before that. MarkCoat runs last, after the
 * arms, and finds the coat by its colour. Apron opens its own scope and reads s_Jersey again,
 * through JerseyRadius, to lie on the same surface that RoundJersey turns.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>Jerseys, jackets and aprons, with pockets, buttons and collars.</content>
internal sealed partial class Figure
{
    private void Tailoring()
    {
        mesh.Soften();
        // Only suits have a separate close-up form here; jerseys take the path at the end at any
        // level of detail.
        if (Suit && !IsForBattle)
        {
            CloseJacket();
            return;
        }

        if (Suit)
        {
            RoundJacket();
            ShirtFront();
            Lapels();
            return;
        }

        RoundJersey();
        Pockets();
    }

    /// <summary>Marks the coat, whose buttons and belts have other colours, so that enemies can wear their own.</summary>
    private void MarkCoat(int from)
    {
        // Runs to the last corner, so sleeves are included. Legs were built before the torso and
        // stay out.
        for (int i = from; i < mesh.Corners.Count; i++)
        {
            // Cuffs and collars are shades of the coat too, so their livery is checked first, or
            // they would be marked over. With Stripes, Trim doesn't set that livery, and colour
            // alone decides.
            if (mesh.Corners[i].Livery != TRIM_LIVERY && SideColours.IsAlike(mesh.Corners[i].Colour, Coat))
                mesh.Corners[i] = mesh.Corners[i] with { Livery = SIDE_LIVERY };
        }
    }

    /// <summary>The jersey of <see cref="Jersey"/> with a hem below the belt and a rolled collar.</summary>
    private void RoundJersey()
    {
        const int sides = 18;
        Vector3 other = Stripes ?? Coat;
        // Makes the round jersey an ellipse, .84 times as deep as wide. LayOnJersey repeats this
        // factor, so both must change together.
        using (mesh.At(Matrix4x4.CreateScale(Girth, 1, .84f * Girth)))
        {
            // Seven colours for the seven bands between the eight rings of s_Jersey. Without
            // Stripes, other is the coat itself and the bands merge.
            mesh.Lathe(s_Jersey, sides, Trousers, Coat, other, Coat, other, Coat, other * 1.03f);
            mesh.Lathe([(.15f, .292f), (.198f, .288f), (.205f, .298f), (.190f, .345f)], sides, Coat * .7f, Coat * 1.1f, Coat * .92f);
            using (Trim(Fabric.Leather))
                mesh.Lathe([(.19f, .334f), (.208f, .336f), (.212f, .355f), (.209f, .376f), (.19f, .378f)], sides, Leather * 1.1f);
            using (Trim(Fabric.Wool))
                mesh.Lathe([(.11f, .650f), (.150f, .655f), (.160f, .678f), (.150f, .702f), (.125f, .716f), (.09f, .712f)], sides,
                    Coat * .84f, Coat * 1.05f, Coat * 1.12f, Coat * 1.1f, Coat * .9f);
        }

        Buckle();
    }

    private void Buckle()
    {
        // The belt's front is at .212 * .84 = .178 times Girth, so the buckle sits on it. It is
        // built outside the jersey's scale, which would apply girth twice.
        float front = .176f * Girth;
        using MeshBuilder.Scope metal = Made(Fabric.Metal);
        mesh.Box(0, .326f, front, .080f, .060f, .018f, Brass * 1.08f, .008f);
        mesh.Box(0, .340f, front + .006f, .050f, .032f, .016f, Leather * .8f, 0);
        mesh.Box(.012f, .351f, front + .010f, .040f, .010f, .018f, Brass * 1.2f, 0);
    }

    /// <summary>Pockets with flaps and buttons.</summary>
    private void Pockets()
    {
        foreach (int side in BothSides)
        {
            // Turned first and moved last, so each pocket turns around its own middle. 36° is the
            // direction of its place seen from the body's axis, as .108 / .148 is the tangent of
            // 36°, so it faces straight outwards.
            using (mesh.At(TurnX(-4) * TurnY(side * 36) * Move(side * .108f * Girth, .405f, .148f * Girth)))
            {
                mesh.Box(0, 0, 0, .092f, .080f, .024f, Coat * .88f, .010f);
                mesh.Box(0, .058f, .004f, .106f, .034f, .030f, Coat * 1.12f, .010f);
                using (Made(Fabric.Metal))
                    mesh.Ball(V(0, .070f, .024f), .012f, Brass, 8, 5);
            }
        }
    }

    /// <summary>The jacket of <see cref="Jacket"/>: pressed, but made of cloth.</summary>
    private void RoundJacket()
    {
        float w = Girth;
        // The trousers reach up to .42, inside the jacket that begins at .35, so no gap shows at
        // its hem.
        mesh.Loft([Ring(.125f, .100f, .30f), Ring(.145f, .116f, .32f), Ring(.140f, .112f, .42f)], Trousers);
        mesh.Loft([Ring(.140f, .108f, .352f), Ring(.158f, .126f, .350f), Ring(.160f, .128f, .362f), Ring(.142f, .117f, .455f), Ring(.152f, .121f, .56f),
            Ring(.158f, .118f, .625f), Ring(.135f, .102f, .675f), Ring(.085f, .078f, .705f), Ring(.05f, .05f, .71f)], Coat);

        Vector3[] Ring(float halfWidth, float halfDepth, float y) => [.. Enumerable.Range(0, 24).Select(i =>
        {
            // Pushes a circle out to a rounded rectangle: size makes the powers of x and z add up
            // to 1. At 45° both are .707, size is 1.153, and the point lies at .815 of the half
            // width and depth; at 0° nothing changes.
            float x = Cos(i * 15), z = Sin(i * 15), size = MathF.Pow(MathF.Pow(MathF.Abs(x), 3.4f) + MathF.Pow(MathF.Abs(z), 3.4f), -1 / 3.4f);
            return V(x * size * halfWidth * w, y, z * size * halfDepth * w);
        })];
    }

    /// <summary>The lapels, buttons and pockets of a jacket.</summary>
    private void Lapels()
    {
        float w = Girth;
        foreach (int side in BothSides)
        {
            // From above, lapels that stand off would be boards.
            using (mesh.At(TurnX(-8) * TurnZ(side * -16) * Move(side * .070f * w, .52f, .124f * w)))
                mesh.Box(0, 0, 0, .046f, .165f, .026f, Coat * 1.3f, .008f);
            using (mesh.At(TurnX(6) * Move(side * .096f * w, .418f, .116f * w)))
            {
                mesh.Box(0, 0, 0, .078f, .030f, .024f, Coat * 1.18f, .008f);
                mesh.Box(0, -.010f, 0, .078f, .010f, .016f, Coat * .55f, 0);
            }
        }

        foreach (float y in (ReadOnlySpan<float>)[.470f, .405f])
            mesh.Ball(V(.012f, y, .126f * w), .013f, Brass, 8, 5);
        // On one side only: +x is the figure's left.
        using (mesh.At(TurnX(10) * Move(.118f * w, .575f, .126f * w)))
            mesh.Box(0, 0, 0, .046f, .026f, .020f, Paper, .004f);
    }

    /// <summary>A bib on two straps above a short skirt. It is larger in battles, where arms and chin hide most of it.</summary>
    public void Apron(Vector3 colour)
    {
        (float front, float halfWidth, float top) = IsForBattle ? (.195f, .125f, .665f) : (.208f, .095f, .59f);
        using MeshBuilder.Scope upper = Upper(), cloth = Made(Fabric.Cloth);
        mesh.Loft([Outline.Section(.12f, (0, .265f), (.13f, .265f), (.115f, .35f), (0, .35f)),
            Outline.Section(front, (0, .265f), (.12f, .265f), (.105f, .35f), (0, .35f))], colour);
        // In close-ups the bib ends at .59 and the straps start at .58, so they overlap.
        LayOnJersey(0, halfWidth, .36f, top, colour);
        foreach (int side in BothSides)
            LayOnJersey(side * .075f, .016f, .58f, .67f, colour);
    }

    /// <summary>A strip of cloth that follows the front of the jersey.</summary>
    private void LayOnJersey(float middle, float halfWidth, float bottom, float top, Vector3 colour)
    {
        int steps = IsSquad ? 2 : 4;
        using MeshBuilder.Scope essential = mesh.Essential(MOOD_RESOLUTION);
        float thick = IsForBattle ? .024f : .010f;
        Vector3 Point(int column, float y, float above)
        {
            // Columns run from -1 to 1 times halfWidth. The root below solves the jersey's ellipse
            // for its front, so across must not exceed the radius there, or it gives NaN. At Girth
            // 1, the battle bib's upper corner has .125 against a radius of .139.
            float x = middle + halfWidth * (column * 2f / steps - 1), radius = JerseyRadius(y), across = x / Girth;
            return V(x, y, .84f * Girth * MathF.Sqrt(radius * radius - across * across) + above);
        }

        // Each row is a closed outline: along the front, then back in reverse order .02 below the
        // jersey's surface, which hides the rear and leaves no gap at the edges.
        mesh.Loft([.. Enumerable.Range(0, steps + 1).Select(row => float.Lerp(bottom, top, (float)row / steps)).Select(y => (Vector3[])
        [
            .. Enumerable.Range(0, steps + 1).Select(column => Point(column, y, thick)),
            .. Enumerable.Range(0, steps + 1).Select(column => Point(steps - column, y, -.02f)),
        ])], colour);
    }

    private float JerseyRadius(float height)
    {
        // Finds the first ring at or above the height; the clamp leaves it a lower neighbour.
        // Heights must lie between .30 and .72: above the top ring FindIndex gives -1, which
        // becomes the lowest pair.
        int next = Math.Clamp(Array.FindIndex(s_Jersey, ring => ring.Y >= height), 1, s_Jersey.Length - 1);
        ((float from, float low), (float to, float high)) = (s_Jersey[next - 1], s_Jersey[next]);
        // At .36, between the rings at .33 and .40, the share is .43 and the radius .182.
        return float.Lerp(from, to, (height - low) / (high - low));
    }
}
