namespace Ironvale.Game;

/// <summary>Gives the particles below its object the colours of the unit or building that is hit; those of other effects keep their own.</summary>
public sealed class FXDebris : FXInterface
{
    private (ParticleSystem System, Color Color, Color Other)[] m_Bits = [];

    public override void OnInitialize() =>
        m_Bits = [.. Object.GetAllBelow<ParticleSystem>().Select(static bits => (bits, bits.Main.Color, bits.Main.OtherColor))];

    protected override void OnPlay(EngineObject? owner)
    {
        (Color Main, Color Other)? colors = owner is Unit unit && GetModel(unit) is { } model ? ModelColors.Find(model) : null;
        foreach ((ParticleSystem bits, Color main, Color other) in m_Bits)
            (bits.Main.Color, bits.Main.OtherColor) = colors ?? (main, other);
    }

    private static Model? GetModel(Unit unit) =>
        unit.Get<BuildingDamageEffects>() is { } building ? building.GetIntactModel() : unit.Object.GetBelow<SkinnedRenderer>()?.Model;
}
