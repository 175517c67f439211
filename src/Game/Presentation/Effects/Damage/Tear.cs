using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>A jagged hole in a fallen roof, on one of the sides that the camera sees, so that it can't be taken for a whole one.</summary>
internal sealed class Tear(Bounds piece, int seed) : IBreak
{
    /// <summary>Degrees from the x axis towards the camera, and from there to the middle of the hole.</summary>
    private const float CAMERA = 270 - GameView.HEADING, ASIDE = 40;

    /// <summary>Shares of half the piece: what is left between the middle and the hole, at least and at most.</summary>
    private const float SHORTEST = .05f, LONGEST = .6f;

    /// <summary>Metres between two notches.</summary>
    private const float NOTCH = .3f;

    private readonly float m_Half = MathF.Max(piece.Size.X, piece.Size.Z) / 2, m_Turn = CAMERA + (Chance(seed, 5) < .5f ? -ASIDE : ASIDE);

    public float GetDistance(Vector3 place)
    {
        Vector3 offset = place - piece.Center;
        float notch = Chance((int)MathF.Round(place.X / NOTCH), (int)MathF.Round(place.Z / NOTCH) + seed);
        return offset.X * Cos(m_Turn) + offset.Z * Sin(m_Turn) - m_Half * float.Lerp(SHORTEST, LONGEST, notch);
    }
}
