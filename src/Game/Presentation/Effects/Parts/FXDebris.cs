namespace Ironvale.Game;

/// <summary>
/// Gives the particles below its object the dusty colours of the unit or building that is hit, so that they look like neither shots nor loot.
/// Those of other effects keep their own. If there are several kinds of pieces, every other one has the second colour, such as that of the roof.
/// </summary>
public sealed class FXDebris : FXInterface
{
    private const float DUSTY = .25f;

    /// <summary>Degrees by which their way leans away from people, and how many metres around them are looked at, in so many directions.</summary>
    private const float LEAN = 34, NEAR = 2.5f;
    private const int DIRECTIONS = 8;

    /// <summary>Whether they fly up, and off to the side where nobody stands, however the effect was turned.</summary>
    public bool m_Leans = true;

    /// <summary>What their colours are mixed with.</summary>
    public Color m_Dust = Color.Parse("#8E7A64");

    private (ParticleSystem System, Color Color, Color Other)[] m_Bits = [];

    /// <summary>After its parents stand upright.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    public override void OnInitialize() =>
        m_Bits = [.. Object.GetAllBelow<ParticleSystem>().Select(static bits => (bits, bits.Main.Color, bits.Main.OtherColor))];

    protected override void OnPlay(EngineObject? owner)
    {
        (Color Main, Color Other)? colors = owner is Unit unit && GetModel(unit) is { } model ? ModelColors.Find(model) : null;
        for (int i = 0; i < m_Bits.Length; i++)
        {
            (ParticleSystem bits, Color main, Color other) = m_Bits[i];
            if (colors is var (first, second))
                (main, other) = (Dim(i % 2 == 0 ? first : second), Dim(i % 2 == 0 && m_Bits.Length > 1 ? first : second));
            (bits.Main.Color, bits.Main.OtherColor) = (main, other);
        }

        if (m_Leans)
            Transform.Rotation = LeanFromPeople(Transform.Position);
    }

    private static Quaternion LeanFromPeople(Vector3 place)
    {
        Vector3 people = Vector3.Zero;
        for (int i = 0; i < DIRECTIONS; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / DIRECTIONS);
            var way = new Vector3(cosine, 0, sine);
            people += way * FigureSpace.At(place + way * NEAR);
        }

        float crowd = people.Length();
        return crowd < .1f ? Quaternion.Identity : Maths.AngleAxis(LEAN * MathF.Min(crowd, 1), Vector3.Cross(people, Vector3.UnitY) / crowd);
    }

    private Color Dim(Color color) => Color.Lerp(color, m_Dust, DUSTY);

    private static Model? GetModel(Unit unit) =>
        unit.Get<BuildingDamageEffects>() is { } building ? building.GetIntactModel() : unit.Object.GetBelow<SkinnedRenderer>()?.Model;
}
