namespace Ironvale.Game;

/// <summary>
/// Gives the particles below its object the dusty colours of the unit or building that is hit, so that they look like neither shots nor loot.
/// Those of other effects keep their own.
/// </summary>
public sealed class FXDebris : FXInterface
{
    private const float DUSTY = .5f;

    private static readonly Color s_Dust = Color.Parse("#8E7A64");

    private (ParticleSystem System, Color Color, Color Other)[] m_Bits = [];

    public override void OnInitialize() =>
        m_Bits = [.. Object.GetAllBelow<ParticleSystem>().Select(static bits => (bits, bits.Main.Color, bits.Main.OtherColor))];

    protected override void OnPlay(EngineObject? owner)
    {
        (Color Main, Color Other)? colors = owner is Unit unit && GetModel(unit) is { } model ? ModelColors.Find(model) : null;
        foreach ((ParticleSystem bits, Color main, Color other) in m_Bits)
            (bits.Main.Color, bits.Main.OtherColor) = colors is var (first, second) ? (Dim(first), Dim(second)) : (main, other);
    }

    private static Color Dim(Color color) => Color.Lerp(color, s_Dust, DUSTY);

    private static Model? GetModel(Unit unit) =>
        unit.Get<BuildingDamageEffects>() is { } building ? building.GetIntactModel() : unit.Object.GetBelow<SkinnedRenderer>()?.Model;
}
