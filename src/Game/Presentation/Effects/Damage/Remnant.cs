using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What stands of a building until its rubble sinks: the broken feet of the few forms that make it what it is, such as its tank, hall and
/// tower. Large buildings leave more, and only the far corner is high, where it hides nobody.
/// </summary>
internal sealed class Remnant
{
    /// <summary>Shares of the building's width: the least width of a form that is left, and how much of two forms may overlap.</summary>
    private const float LEAST = .14f, SHARED = .35f;

    /// <summary>Metres. What begins higher than the one has fallen, too; what is lower than the other is only a step.</summary>
    private const float FOOT = .8f, STEP = .08f;

    private readonly Model m_Intact;
    private readonly ModelPieces m_Pieces;
    private readonly int m_Seed;
    private readonly float m_Width;

    /// <param name="plate">What the building stands on.</param>
    public Remnant(Model intact, ModelPieces pieces, Bounds plate, int seed)
    {
        (m_Intact, m_Pieces, m_Seed) = (intact, pieces, seed);
        m_Width = MathF.Min(plate.Size.X, plate.Size.Z);
    }

    /// <param name="without">Solids that don't stand on the ground, such as guns.</param>
    /// <param name="most">How many forms are left.</param>
    /// <param name="hasRoof">Whether a piece of the roof lies in the largest one.</param>
    public List<RuinCorner[]> Build(ICollection<int> without, int most, bool hasRoof)
    {
        List<int> forms = [];
        IEnumerable<int> solids = Enumerable.Range(0, m_Intact.Whole.Vertices.Length).Select(m_Pieces.Of).Distinct()
            .Where(solid => !without.Contains(solid) && IsFoot(m_Pieces.BoundsOf(solid)));
        foreach (int solid in solids.OrderByDescending(solid => GetWeight(m_Pieces.BoundsOf(solid))))
        {
            if (forms.Count < most && forms.TrueForAll(other => GetShared(m_Pieces.BoundsOf(solid), m_Pieces.BoundsOf(other)) < SHARED))
                forms.Add(solid);
        }

        return [.. forms.SelectMany((form, i) => new BrokenForm(m_Intact.Whole, m_Pieces, form, m_Seed + i, hasRoof && i == 0).Faces)];
    }

    private bool IsFoot(Bounds solid) =>
        solid.Min.Y < FOOT && solid.Max.Y > BrokenFloor.DECK + STEP && MathF.Min(solid.Size.X, solid.Size.Z) > m_Width * LEAST;

    private static float GetWeight(Bounds solid) => solid.Size.X * solid.Size.Z * MathF.Min(solid.Size.Y, 1);

    private static float GetShared(Bounds one, Bounds other)
    {
        Vector3 shared = Vector3.Max(Vector3.Min(one.Max, other.Max) - Vector3.Max(one.Min, other.Min), Vector3.Zero);
        return shared.X * shared.Z / MathF.Min(one.Size.X * one.Size.Z, other.Size.X * other.Size.Z);
    }
}
