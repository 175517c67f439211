/*
 * Builds a ring of streaks for each cutaway, turned towards the viewer and rebuilt from the view
 * given to Fill. Pieces are left out where Cutaways.Shows is true for their midpoint.
 */
namespace Ironvale.Engine;

/// <summary>Draws a thin circle around the holes of <see cref="Cutaways"/>, also where they reach beyond what they are in.</summary>
public sealed class CutawayRims : DynamicRenderer
{
    private const int PIECES = 40;

    /// <summary>Fractions of the radius.</summary>
    private const float WIDTH = .045f, INSET = .97f;

    [Authored]
    public Color Color { get; set; } = Color.White;

    public override Bounds Bounds => Cutaways.Bounds;

    internal override void Fill(in View view)
    {
        foreach ((Vector3 middle, float radius) in Cutaways.All)
        {
            Vector3 way = Vector3.Normalize(middle - view.Position), right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)), up = Vector3.Cross(way, right);
            for (int i = 0; i < PIECES; i++)
            {
                // Piece 40 is a full turn and meets piece 0, which closes the ring.
                Vector3 from = At(i), to = At(i + 1);
                if (!Cutaways.Shows(view, (from + to) / 2, middle))
                    Quads.AddStreak(view, from, to, radius * WIDTH, Color, Stamp.Ribbon);
            }

            Vector3 At(int piece)
            {
                (float sin, float cos) = MathF.SinCos(piece * MathF.Tau / PIECES);
                // Moves the ring one radius towards the viewer: with radius 2 and the middle 10
                // away, its plane is 8 away and its own radius 1.94.
                return middle + (right * cos + up * sin) * (radius * INSET) - way * radius;
            }
        }
    }
}
